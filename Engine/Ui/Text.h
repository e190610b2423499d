#pragma once

#include <string>

#include "Engine/Text/Font.h"
#include "Engine/Text/TextLayout.h"
#include "Engine/Ui/Graphic.h"
#include "Engine/Ui/LayoutGroup.h"

namespace Engine {

// A text in its rectangle. In prefabs it names an entry of the text tables, which follows the language:
//
//   {"Key": "UI/ok", "Size": 38, "Color": "cream", "Outline": 4}
//
// It is measured as soon as it is set. TextLayout tells which tags it knows.
class Text final : public Graphic {
 public:
  static const Engine::Record& Description();

  Text();

  // The entry of the text tables, such as "UI/ok". Empty when it shows a text of its own.
  const std::string& GetKey() const { return _key; }
  const std::string& GetText() { return Layout().Text(); }
  // Replaces the entry of the text tables that a prefab names.
  void SetText(const std::string& text);

  // The language's own font, unless another one is set.
  void SetFont(const AssetRef<Font>& font);
  void SetAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical);
  const Margins& GetMargins() const { return _margins; }
  void SetMargins(const Margins& margins);

  float PreferredWidth() { return WishedLength(0, 0); }
  int LineCount() { return Layout().LineCount(); }
  // To be called after a change of language.
  void FollowLanguage();

  void Paint(const Bounds& area, std::vector<PaintedShape>& shapes) override;
  float WishedLength(int axis, float width) override;

 private:
  void ReadLanguage();
  // The layout, up to date except for its box.
  TextLayout& Measured();
  TextLayout& Layout();
  void MarkContentDue();

  std::string _key, _text;
  AssetRef<Font> _font;
  float _size = 38;
  HorizontalAlignment _horizontal = HorizontalAlignment::Center;
  VerticalAlignment _vertical = VerticalAlignment::Middle;
  Margins _margins;
  bool _wraps = true;
  bool _hasEvenDigits = false;
  // The size down to which the text shrinks before it leaves its box. 0: it never shrinks.
  float _smallestSize = 0;
  float _outline = 0;
  Color _outlineColor = Color::Hex(0x3B2A4A);
  // How far below the text a copy of it in ink lies.
  float _shadow = 0;

  bool _isRead = false;
  TextLayout _layout;
};

}  // namespace Engine
