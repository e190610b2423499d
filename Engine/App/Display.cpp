#include "Engine/App/Display.h"

#include "Engine/App/Application.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Scene/Camera.h"

namespace Engine {

// What is drawn offscreen is for a picture, and nobody waits for the next one.
Display::Display(const std::string& title, glm::ivec2 size, GraphicsWindow::Place place)
    : _window(title, size, place),
      _renderer(place == GraphicsWindow::Place::Offscreen ? Renderer::Edges::Smooth : Renderer::Edges::Auto) {
}

void Display::Draw(Application& application) {
  const GpuWork before = GpuWork::Total();
  const std::shared_ptr<const Palette> common = application.GetAssets().Get<Palette>("Common").Share();
  const std::shared_ptr<const Palette> palette = Surroundings::PaletteOr(common);
  const Camera* const camera = Camera::Main();
  const glm::mat4 worldToClip = camera ? camera->ProjectionMatrix() * camera->ViewMatrix() : glm::mat4(1);

  _renderer.BeginFrame(glm::ivec2(application.GetScreen().Size), palette->Mix("water"));
  _world.DrawFrame(_renderer.Frame(), palette, application.GetClock().SecondsSinceStart());
  // Icons look the same in every world.
  _interface.Draw(application.GetInterface().Paint(), worldToClip, _renderer.Frame(), common);
  _renderer.EndFrame(_window.PixelSize());
  _work = GpuWork::Total() - before;
}

}  // namespace Engine
