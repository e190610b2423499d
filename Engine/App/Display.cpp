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
  // Canvases in the world come first, but for the few that lie over the HUD and are drawn with it.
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
  const Backdrop::Stage stage = _backdrop.Follow(contents.OnScreen(), frame.Size());
  if (stage == Backdrop::Stage::None) {
    DrawWorld(contents, contents.Canvases, frame);
  } else {
    DrawWindow(contents, stage, frame);
  }
  _renderer.EndFrame();
  _work = GpuWork::Total() - before;
}

void Display::DrawWhatIsMissing(Application& application) {
  while (_interface.TakeIconsHaveWaited() || _backdrop.IsWindowMissing()) Draw(application);
}

void Display::DrawWorld(const Contents& contents, std::span<const PaintedCanvas* const> canvases,
                        const RenderTarget& target) {
  _interface.Prepare(canvases, contents.ToClip, target.Size());
  _world.DrawFrame(target, contents.Colors, contents.Time);
  _interface.Draw(target.Size());
}

void Display::DrawWindow(const Contents& contents, Backdrop::Stage stage, const RenderTarget& target) {
  const bool needsWorld = !_backdrop.HasWorld();
  if (needsWorld) {
    DrawWorld(contents, contents.InWorld(), target);
    target.Store();
    _backdrop.TakeWorld(target);
  }
  if (stage != Backdrop::Stage::Covering) {
    _interface.Prepare(_backdrop.Choose(contents.OnScreen()), contents.ToClip, target.Size());
  }
  target.Use();
  if (stage == Backdrop::Stage::Covering) return _backdrop.DrawWindow();
  if (needsWorld) return _interface.Draw(target.Size());
  RenderTarget::Clear(Color());
  _interface.Draw(target.Size(), [this] { _backdrop.DrawWorld(); });
  if (stage == Backdrop::Stage::Fading) _backdrop.DrawWindow();
  if (stage == Backdrop::Stage::Closing) {
    target.Store();
    _backdrop.TakeWindow(target);
  }
}

}  // namespace Engine
