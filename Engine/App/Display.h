#pragma once

#include <filesystem>
#include <span>

#include "Engine/Render/Gpu/GpuWork.h"
#include "Engine/Render/Gpu/GraphicsWindow.h"
#include "Engine/Render/Renderer.h"
#include "Engine/Render/Ui/Backdrop.h"
#include "Engine/Render/Ui/InterfaceDrawer.h"
#include "Engine/Render/World/WorldRenderer.h"

namespace Engine {

class Application;

// What the player sees. A game runs without one too, only nobody sees it.
class Display {
 public:
  // Throws with a message for the user when there is nothing to show the game on.
  Display(const std::string& title, glm::ivec2 size, GraphicsWindow::Place place);

  const GraphicsWindow& Window() const { return _window; }

  // Draws the frame; Present() shows it.
  void Draw(Application& application);
  // Draws the frame again until it has what a player sees a few frames later: new icons, and a window that
  // has just opened.
  void DrawWhatIsMissing(Application& application);
  void Present() { _window.Present(); }
  void SaveFrame(const std::filesystem::path& pngFile) const { _renderer.SaveFrame(pngFile); }

  // What the last frame asked of the graphics card.
  const GpuWork& Work() const { return _work; }
  // How often its pixels were written is only known while they are counted.
  void CountWrites(bool isCounted) { _renderer.CountWrites(isCounted); }
  float WritesPerPixel() const { return _renderer.WritesPerPixel(); }

 private:
  struct Contents;

  // Draws the world, and the canvases upon it.
  void DrawWorld(const Contents& contents, std::span<const PaintedCanvas* const> canvases,
                 const RenderTarget& target);
  // Draws the interface, and around a large window the world as it was when that opened.
  void DrawWindow(const Contents& contents, Backdrop::Stage stage, const RenderTarget& target);

  GraphicsWindow _window;
  Renderer _renderer{_window};
  InterfaceDrawer _interface;
  Backdrop _backdrop;
  WorldRenderer _world;
  GpuWork _work;
};

}  // namespace Engine
