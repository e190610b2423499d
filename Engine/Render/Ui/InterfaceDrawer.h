#pragma once

#include <glm/mat4x4.hpp>
#include <span>

#include "Engine/Render/Ui/IconAtlas.h"
#include "Engine/Render/Ui/PictureBrush.h"
#include "Engine/Render/Ui/SlabBrush.h"
#include "Engine/Render/Ui/TextBrush.h"

namespace Engine {

struct PaintedCanvas;
struct PaintedPicture;
struct PaintedShape;

// Draws what the interface has painted. Icons that are new are drawn into textures of their own, so this
// takes two steps: one before the target is begun, and one at its end.
class InterfaceDrawer {
 public:
  // The palette gives the icons their colours. A frame that draws much from here on has no time for new ones.
  void BeginFrame(std::shared_ptr<const Palette> palette, glm::ivec2 screenSize) {
    _icons.BeginFrame(std::move(palette), screenSize);
  }
  // Canvases come from back to front. `worldToClip` is that of the camera, for canvases that stand in the
  // world.
  void Prepare(std::span<const PaintedCanvas* const> canvases, const glm::mat4& worldToClip,
               glm::ivec2 screenSize);
  // Draws into the target in use. `drawBehind` may fill what the interface does not hide.
  void Draw(glm::ivec2 screenSize, const std::function<void()>& drawBehind = nullptr) {
    _queue.Draw(screenSize, drawBehind);
  }
  // How many calls the last Draw took.
  size_t CallCount() const { return _queue.CallCount(); }
  // Whether icons had to wait for a later frame since this was last asked.
  bool TakeIconsHaveWaited() { return _icons.TakeHasWaited(); }

 private:
  void Paint(const PaintedShape& shape, const Paper& paper);
  void Paint(const PaintedPicture& picture, const Paper& paper);

  SlabBrush _slabs;
  TextBrush _texts;
  PictureBrush _pictures;
  IconAtlas _icons;
  // Icons that are out of sight, each with the width of its image.
  std::vector<std::pair<std::shared_ptr<const Sprite>, float>> _unseenIcons;
  DrawQueue _queue;
};

}  // namespace Engine
