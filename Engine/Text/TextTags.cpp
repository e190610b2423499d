#include "Engine/Text/TextTags.h"

#include <charconv>

namespace Engine {
namespace {

constexpr std::string_view ColorTag = "color=";

// "RRGGBB" or "RRGGBBAA", with or without "#".
std::optional<Color> ReadColor(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  uint32_t value = 0;
  const std::from_chars_result result = std::from_chars(text.data(), text.data() + text.size(), value, 16);
  if (result.ec != std::errc() || result.ptr != text.data() + text.size()) return std::nullopt;
  if (text.size() == 6) return Color::Hex(value);
  if (text.size() == 8) return Color::Hex(value >> 8, static_cast<float>(value & 0xFF) / 255.0f);
  return std::nullopt;
}

class TagReader {
 public:
  std::vector<TaggedSpan> Read(std::string_view text) {
    Begin();
    while (!text.empty()) {
      const size_t end = text.find('>');
      if (text.starts_with('<') && end != text.npos && Apply(text.substr(1, end - 1))) {
        Begin();
        text.remove_prefix(end + 1);
      } else {
        const size_t next = std::min(text.find('<', 1), text.size());
        _spans.back().Text += text.substr(0, next);
        text.remove_prefix(next);
      }
    }
    std::erase_if(_spans, [](const TaggedSpan& span) { return span.Text.empty(); });
    return std::move(_spans);
  }

 private:
  bool Apply(std::string_view tag) {
    if (tag == "nobr" || tag == "/nobr") {
      _staysOnOneLine = tag == "nobr";
    } else if (tag == "/color" && !_colors.empty()) {
      _colors.pop_back();
    } else if (const std::optional<Color> color =
                   tag.starts_with(ColorTag) ? ReadColor(tag.substr(ColorTag.size())) : std::nullopt) {
      _colors.push_back(*color);
    } else {
      return false;
    }
    return true;
  }

  void Begin() {
    _spans.push_back({{}, _colors.empty() ? std::nullopt : std::optional(_colors.back()), _staysOnOneLine});
  }

  std::vector<Color> _colors;
  bool _staysOnOneLine = false;
  std::vector<TaggedSpan> _spans;
};

}  // namespace

std::vector<TaggedSpan> ReadTags(std::string_view text) {
  return TagReader().Read(text);
}

}  // namespace Engine
