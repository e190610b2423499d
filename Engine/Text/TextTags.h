#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Color.h"

namespace Engine {

// A stretch of a text between two tags.
struct TaggedSpan {
  std::string Text;
  std::optional<Color> TagColor;
  bool StaysOnOneLine = false;
};

// Takes the tags out: <color=F2603C>...</color>, which may be nested, and <nobr>...</nobr>. Other angle
// brackets are text.
std::vector<TaggedSpan> ReadTags(std::string_view text);

}  // namespace Engine
