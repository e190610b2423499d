#include "Engine/App/Display.h"

#include "Engine/App/Application.h"
#include "Engine/Render/Palette.h"
#include "Engine/Scene/Camera.h"

namespace Engine {

void Display::Draw(Application& application) {
  _renderer.BeginFrame(glm::ivec2(application.GetScreen().Size), Color::Hex(0x3DBDB4));
  const Camera* const camera = Camera::Main();
  const glm::mat4 worldToClip = camera ? camera->ProjectionMatrix() * camera->ViewMatrix() : glm::mat4(1);
  const AssetRef<Palette> palette = application.GetAssets().Get<Palette>("Meadow");
  _interface.Draw(application.GetInterface().Paint(), worldToClip, _renderer.Frame(), palette.Share());
  _renderer.EndFrame(_window.PixelSize());
}

}  // namespace Engine
