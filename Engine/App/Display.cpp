#include "Engine/App/Display.h"

#include "Engine/App/Application.h"
#include "Engine/Render/Palette.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/Paint.h"

namespace Engine {

// What the game wants to be seen in one frame.
struct Display::Contents {
  explicit Contents(Application& application)
      : Common(application.GetAssets().Get<Palette>("Common").Share()),
        Colors(Surroundings::PaletteOr(Common)),
        Time(application.GetClock().SecondsSinceStart()),
        Canvases(application.GetInterface().Paint()) {
    if (const Camera* const camera = Camera::Main())
      ToClip = camera->ProjectionMatrix() * camera->ViewMatrix();
    while (InWorldCount < Canvases.size() && Canvases[InWorldCount]->IsInWorld) ++InWorldCount;
  }

  std::span<const PaintedCanvas* const> InWorld() const { return std::span(Canvases).first(InWorldCount); }
  std::span<const PaintedCanvas* const> OnScreen() const { return std::span(Canvases).subspan(InWorldCount); }

  // Icons look the same in every world.
  std::shared_ptr<const Palette> Common;
  std::shared_ptr<const Palette> Colors;
  double Time;
  // Those in the world come first, but for the few that lie over the HUD and are drawn with it.
  std::vector<const PaintedCanvas*> Canvases;
  size_t InWorldCount = 0;
  glm::mat4 ToClip{1};
};

Display::Display(const std::string& title, glm::ivec2 size, GraphicsWindow::Place place)
    : _window(title, size, place) {}

void Display::Draw(Application& application) {
  const GpuWork before = GpuWork::Total();
  const Contents contents(application);
  const RenderTarget& frame = _renderer.BeginFrame(glm::ivec2(application.GetScreen().Size));
  _world.DrawTextures(contents.Colors, contents.Time);
  _interface.BeginFrame(contents.Common, frame.Size());
  if (_backdrop.IsNeeded(contents.OnScreen(), frame.Size())) {
    DrawWindow(contents, frame);
  } else {
    DrawWorld(contents, contents.Canvases, frame);
  }
  _renderer.EndFrame();
  _work = GpuWork::Total() - before;
}

void Display::DrawMissingIcons(Application& application) {
  while (_interface.TakeIconsHaveWaited()) Draw(application);
}

void Display::DrawWorld(const Contents& contents, std::span<const PaintedCanvas* const> canvases,
                        const RenderTarget& target) {
  _interface.Prepare(canvases, contents.ToClip, target.Size());
  _world.DrawFrame(target, contents.Colors, contents.Time);
  _interface.Draw(target.Size());
}

void Display::DrawWindow(const Contents& contents, const RenderTarget& target) {
  const bool needsPicture = !_backdrop.HasPicture();
  if (needsPicture) {
    DrawWorld(contents, contents.InWorld(), target);
    target.Finish();
    _backdrop.TakePicture(target);
  }
  _interface.Prepare(contents.OnScreen(), contents.ToClip, target.Size());
  target.Use();
  needsPicture ? RenderTarget::ClearAgain(Color()) : RenderTarget::Clear(Color());
  _interface.Draw(target.Size(), [this] { _backdrop.Draw(); });
}

}  // namespace Engine
