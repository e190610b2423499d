#pragma once

#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Color.h"
#include "Engine/Render/Models/Material.h"
#include "Engine/Scene/Component.h"
#include "Engine/Ui/Paint.h"

namespace Engine {

class Record;
class Rect;

// Something that is seen in its object's rectangle, and may be touched there.
class Graphic : public Component {
 public:
  static const Engine::Record& Description();

  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color);
  float Alpha() const { return _color.a; }
  void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

  // The interface shows only the material's greyness. None at first.
  const AssetRef<Material>& GetMaterial() const { return _material; }
  void SetMaterial(const AssetRef<Material>& material);
  float Greyness() const { return _material ? _material->Greyness : 0; }

  // Whether it takes touches, for itself or for a button above it in the tree.
  bool IsTouchTarget() const { return _isTouchTarget; }
  // Where a finger hits it, in its own space: also a little beyond the edges, if it has a margin.
  Bounds TouchArea() const;

  Rect& GetRect() const;

  // Appends its shapes, in its own space.
  virtual void Paint(const Bounds& area, std::vector<PaintedShape>& shapes) = 0;
  // How long the graphic would like to be on an axis; the height may depend on the width.
  virtual float WishedLength(int /*axis*/, float /*width*/) { return 0; }

 protected:
  explicit Graphic(const Color& color = {}, bool isTouchTarget = true)
      : _color(color), _isTouchTarget(isTouchTarget) {}

  void OnAdded() override { MarkPaintDue(); }
  void OnSwitched() override { MarkPaintDue(); }
  void MarkPaintDue();

 private:
  Color _color;
  AssetRef<Material> _material;
  bool _isTouchTarget;
  float _touchMargin = 0;
};

}  // namespace Engine
