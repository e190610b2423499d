/*
 * Reports changes of look to the object's rectangle, if it has one, so that its piece of the
 * canvas is painted again.
 */
#include "Engine/Ui/Graphic.h"

#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_WITH(Graphic, .Optional("_material"), _color, _material, _isTouchTarget, _touchMargin);

void Graphic::SetColor(const Color& color) {
  if (color == _color) return;
  _color = color;
  MarkPaintDue();
}

void Graphic::SetMaterial(const AssetRef<Material>& material) {
  _material = material;
  MarkPaintDue();
}

Rect& Graphic::GetRect() const {
  return Rect::Of(Object());
}

Bounds Graphic::TouchArea() const {
  // A margin of 10 turns 0 to 100 into -10 to 110 on both axes.
  const Bounds area = GetRect().Area();
  return {area.Min - _touchMargin, area.Max + _touchMargin};
}

void Graphic::MarkPaintDue() {
  if (Rect* const rect = Rect::Find(Object())) rect->MarkPaintDue();
}

}  // namespace Engine
