#pragma once

#include <memory>
#include <optional>
#include <span>

#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/Gpu/Texture.h"

namespace Engine {

struct PaintedCanvas;
class RenderTarget;

// In the shade around a large window, the world stands still: it is drawn once when the window opens, once
// more when it begins to close, and else shown as a picture. So a phone has time for the window, and rests
// while the player reads.
class Backdrop {
 public:
  // Whether there is such a window, from the moment when it begins to grow. Ask once a frame: a picture that
  // would be out of date is forgotten.
  bool IsNeeded(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize);

  bool HasPicture() const { return _hasPicture; }
  // Of a finished target that shows the world alone.
  void TakePicture(const RenderTarget& world);
  // Into the target in use, behind all that is there.
  void Draw() const;

 private:
  // How much of the window's shade is there.
  std::optional<float> _shade;
  bool _isLeaving = false;
  // Kept while there is a window, also when it is out of date.
  std::unique_ptr<Texture> _picture;
  bool _hasPicture = false;
  ScreenShader _shader{"backdrop", PlainPicture};
};

}  // namespace Engine
