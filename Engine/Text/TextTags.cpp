#include "Engine/Text/TextTags.h"

namespace Engine {
namespace {

constexpr std::string_view ColorTag = "color=";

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
                   tag.starts_with(ColorTag) ? ParseColor(tag.substr(ColorTag.size())) : std::nullopt) {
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
