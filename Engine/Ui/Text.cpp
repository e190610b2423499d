#include "Engine/Ui/Text.h"

#include <algorithm>
#include <utility>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Text/LocalizedAsset.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT_WITH(Text, .Inherits<Graphic>().Optional("_font"), _key, _text, _font, _size, _horizontal,
                        _vertical, _margins, _wraps, _hasEvenDigits, _smallestSize, _outline, _outlineColor,
                        _shadow);

// What lies below a text takes the touches.
Text::Text() : Graphic(Color::Hex(0x3B2A4A), false) {}

void Text::SetText(const std::string& text) {
  if (_key.empty() && text == _text) return;
  _key.clear();
  _text = text;
  MarkContentDue();
}

void Text::SetFont(const AssetRef<Font>& font) {
  _font = font;
  FollowLanguage();
}

void Text::SetAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
  _horizontal = horizontal;
  _vertical = vertical;
  MarkPaintDue();
}

void Text::SetMargins(const Margins& margins) {
  _margins = margins;
  MarkContentDue();
}

void Text::FollowLanguage() {
  _isRead = false;
  MarkContentDue();
}

void Text::ReadLanguage() {
  if (std::exchange(_isRead, true)) return;
  Application& application = Application::Current();
  const Localization& localization = application.GetLocalization();
  if (!_key.empty()) {
    const size_t slash = std::min(_key.find('/'), _key.size() - 1);
    _text = localization.Text(_key.substr(0, slash), _key.substr(slash + 1));
  }
  const LocalizedAsset fontOfLanguage{"Fonts", "font"};
  const AssetRef<Font> font =
      _font ? _font : fontOfLanguage.Load<Font>(localization, application.GetAssets());
  if (font) _layout.SetFont(font.Share());
}

TextLayout& Text::Measured() {
  ReadLanguage();
  _layout.SetText(_text);
  _layout.SetFormat({.Size = _size,
                     .Horizontal = _horizontal,
                     .Vertical = _vertical,
                     .Wraps = _wraps,
                     .HasEvenDigits = _hasEvenDigits,
                     .SmallestSize = _smallestSize});
  return _layout;
}

TextLayout& Text::Layout() {
  TextLayout& layout = Measured();
  layout.SetBox(_margins.Within(GetRect().Area()).Size());
  return layout;
}

void Text::MarkContentDue() {
  if (Rect* const rect = Rect::Find(Object())) rect->MarkContentDue();
}

float Text::WishedLength(int axis, float width) {
  const float margins = _margins.Along(axis);
  if (axis == 0) return Measured().PreferredWidth() + margins;
  return Measured().PreferredHeight(width - _margins.Along(0)) + margins;
}

void Text::Paint(const Bounds& area, std::vector<PaintedShape>& shapes) {
  const TextLayout& layout = Layout();
  PaintedText text;
  text.Layout = &layout;
  text.Corner = _margins.Within(area).Min;
  text.Fill = GetColor();
  text.OutlineWidth = _outline;
  text.Outline = _outlineColor;
  if (_outline <= 0) text.Outline.a = 0;
  text.ShadowDrop = _shadow;
  text.Shadow = _outlineColor.WithAlpha(_shadow > 0 ? 0.35f : 0);
  shapes.push_back({.What = text});
}

}  // namespace Engine
