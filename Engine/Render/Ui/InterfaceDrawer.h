#pragma once

#include <glm/mat4x4.hpp>

#include "Engine/Render/Ui/PictureBrush.h"
#include "Engine/Render/Ui/SlabBrush.h"
#include "Engine/Render/Ui/TextBrush.h"

namespace Engine {

struct PaintedCanvas;
struct PaintedPicture;
struct PaintedShape;

// Draws what the interface has painted.
class InterfaceDrawer {
 public:
  // Canvases come from back to front. `worldToClip` is that of the camera, for canvases that stand in the
  // world.
  void Add(const PaintedCanvas& canvas, const glm::mat4& worldToClip, glm::ivec2 targetSize);
  // Draws all that was added into the target in use.
  void Draw(glm::ivec2 targetSize) { _queue.Draw(targetSize); }
  // How many calls the last Draw took.
  size_t CallCount() const { return _queue.CallCount(); }

 private:
  void Paint(const PaintedShape& shape, const Paper& paper);
  void Paint(const PaintedPicture& picture, const Paper& paper);

  SlabBrush _slabs;
  TextBrush _texts;
  PictureBrush _pictures;
  DrawQueue _queue;
};

}  // namespace Engine
