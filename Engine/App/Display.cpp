#include "Engine/App/Display.h"

#include "Engine/App/Application.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Scene/Camera.h"

namespace Engine {

Display::Display(const std::string& title, glm::ivec2 size, GraphicsWindow::Place place)
    : _window(title, size, place) {}

void Display::Draw(Application& application) {
  const GpuWork before = GpuWork::Total();
  const std::shared_ptr<const Palette> common = application.GetAssets().Get<Palette>("Common").Share();
  const std::shared_ptr<const Palette> palette = Surroundings::PaletteOr(common);
  const Camera* const camera = Camera::Main();
  const glm::mat4 worldToClip = camera ? camera->ProjectionMatrix() * camera->ViewMatrix() : glm::mat4(1);

  const double time = application.GetClock().SecondsSinceStart();

  const RenderTarget& frame = _renderer.BeginFrame(glm::ivec2(application.GetScreen().Size));
  _world.DrawTextures(palette, time);
  // Icons look the same in every world.
  _interface.Prepare(application.GetInterface().Paint(), worldToClip, frame.Size(), common);
  _world.DrawFrame(frame, palette, time);
  _interface.Draw(frame.Size());
  _renderer.EndFrame();
  _work = GpuWork::Total() - before;
}

}  // namespace Engine
