#pragma once

#include <memory>
#include <optional>
#include <span>

#include "Engine/Render/Gpu/ScreenShader.h"
#include "Engine/Render/Gpu/Texture.h"
#include "Engine/Render/Ui/LargePanel.h"

namespace Engine {

struct PaintedCanvas;

// In the shade around a large window, the world stands still: it is drawn once when the window opens, once
// more when it begins to close, and else shown as a picture. So a phone has time for the window, and rests
// while the player reads.
class Backdrop {
 public:
  // The window's panel, from the moment when it begins to grow. Ask once a frame: a picture that would be out
  // of date is forgotten.
  const LargePanel* FindPanel(std::span<const PaintedCanvas* const> canvases, glm::ivec2 screenSize);

  bool HasPicture() const { return _picture != nullptr; }
  void SetPicture(std::shared_ptr<const Texture> picture) { _picture = std::move(picture); }
  // Into the target in use, around the panel.
  void Draw() const;

 private:
  std::optional<LargePanel> _panel;
  bool _isLeaving = false;
  std::shared_ptr<const Texture> _picture;
  ScreenShader _shader{"backdrop", PlainPicture};
};

}  // namespace Engine
