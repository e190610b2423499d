#include "App/Client/Widgets/StaysOnScreen.h"

#include <algorithm>

#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(StaysOnScreen);

void StaysOnScreen::OnFrame() {
  const Engine::Camera* const camera = Engine::Camera::Main();
  if (!camera) return;
  Engine::Rect& rect = Engine::Rect::Of(Object());
  const Engine::Bounds area = rect.OnScreen();
  const float outLeft = std::max(-area.Min.x, 0.0f),
              outRight = std::max(area.Max.x - camera->PixelSize().x, 0.0f);
  rect.ShiftChildren({(outLeft - outRight) / area.Size().x * rect.Size().x, 0});
}

}  // namespace Varnholt::Client
