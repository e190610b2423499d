#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace KW {

// Splits at the separator, but not between two markers, which stay in the fields: with '"' as the marker,
// `a,"b,c"` has two fields. An empty line has none.
std::vector<std::string> SplitWithIgnorableRange(std::string_view line, std::string_view separator,
                                                 char marker);

// How many characters are seen of a text with tags such as "<nobr>".
int LengthWithoutTags(std::string_view text);

// The file's lines, empty ones included. None when it cannot be read.
std::vector<std::string> GetLinesFromFile(const std::filesystem::path& file);

std::string FillSpacesUntil(std::string text, size_t length);

}  // namespace KW
