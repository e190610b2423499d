#pragma once

#include <glm/mat4x4.hpp>
#include <span>

#include "Engine/Render/Ui/IconAtlas.h"
#include "Engine/Render/Ui/PictureBrush.h"
#include "Engine/Render/Ui/SlabBrush.h"
#include "Engine/Render/Ui/TextBrush.h"

namespace Engine {

class RenderTarget;
struct PaintedCanvas;
struct PaintedPicture;
struct PaintedShape;

// Draws what the interface has painted.
class InterfaceDrawer {
 public:
  // Canvases come from back to front. `worldToClip` is that of the camera, for canvases that stand in the
  // world. The palette gives the icons their colours.
  void Draw(std::span<const PaintedCanvas* const> canvases, const glm::mat4& worldToClip,
            const RenderTarget& target, std::shared_ptr<const Palette> palette);
  // How many calls the last Draw took.
  size_t CallCount() const { return _queue.CallCount(); }

 private:
  void Paint(const PaintedShape& shape, const Paper& paper);
  void Paint(const PaintedPicture& picture, const Paper& paper);

  SlabBrush _slabs;
  TextBrush _texts;
  PictureBrush _pictures;
  IconAtlas _icons;
  DrawQueue _queue;
};

}  // namespace Engine
