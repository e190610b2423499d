#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "Engine/Core/Color.h"

namespace Engine {

// Colours by the part they play: "leafLight", "ink". Each planet has a palette of its own on top of the
// common one; whatever names colours instead of stating them changes with it. The common palette is the asset
// "Common".
class Palette {
 public:
  static constexpr std::string_view AssetKind = "Palette";

  using Colors = std::map<std::string, Color, std::less<>>;

  explicit Palette(Colors colors, std::shared_ptr<const Palette> base = nullptr)
      : _colors(std::move(colors)), _base(std::move(base)) {}

  // A name or "RRGGBB", with changes in order: "leafLight+7%white" mixes in, "bark*.9" darkens. Throws in
  // words when it makes no sense.
  Color Mix(std::string_view text) const;

 private:
  const Color* Find(std::string_view name) const;
  Color Plain(std::string_view name) const;

  Colors _colors;
  std::shared_ptr<const Palette> _base;
};

}  // namespace Engine
