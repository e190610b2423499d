#include "Engine/App/Display.h"

#include "Engine/App/Application.h"

namespace Engine {

void Display::Draw(Application& application) {
  _renderer.BeginFrame(glm::ivec2(application.GetScreen().Size), Color::Hex(0x3DBDB4));
  _renderer.EndFrame(_window.PixelSize());
}

}  // namespace Engine
