#include "KW/Common/TextUtils.h"

#include <algorithm>

#include "Engine/Storage/Files.h"

namespace KW {

std::vector<std::string> SplitWithIgnorableRange(std::string_view line, std::string_view separator,
                                                 char marker) {
  std::vector<std::string> fields;
  if (line.empty()) return fields;
  size_t fieldStart = 0;
  bool isInRange = false;
  for (size_t i = 0; i < line.size();) {
    isInRange ^= line[i] == marker;
    if (!isInRange && line.substr(i).starts_with(separator)) {
      fields.emplace_back(line.substr(fieldStart, i - fieldStart));
      fieldStart = i += separator.size();
    } else {
      ++i;
    }
  }
  fields.emplace_back(line.substr(fieldStart));
  return fields;
}

int LengthWithoutTags(std::string_view text) {
  int length = 0;
  bool isInTag = false;
  for (const char c : text) {
    const bool continuesCharacter = (c & 0xC0) == 0x80;
    if (c == '<') isInTag = true;
    if (!isInTag && !continuesCharacter) ++length;
    if (c == '>') isInTag = false;
  }
  return length;
}

std::vector<std::string> GetLinesFromFile(const std::filesystem::path& file) {
  const std::optional<std::string> text = Engine::ReadFile(file);
  std::vector<std::string> lines;
  for (size_t start = 0; text && start <= text->size(); start += lines.back().size() + 1) {
    lines.push_back(text->substr(start, text->find('\n', start) - start));
  }
  return lines;
}

std::string FillSpacesUntil(std::string text, size_t length) {
  text.resize(std::max(text.size(), length), ' ');
  return text;
}

}  // namespace KW
