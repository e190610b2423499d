#include "App/Client/Widgets/StaysOnScreen.h"

#include <algorithm>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(StaysOnScreen, _gap);

void StaysOnScreen::OnFrame() {
  const Engine::Screen& screen = Engine::Application::Current().GetScreen();
  const float gap = _gap * screen.Size.x;
  Engine::Rect& rect = Engine::Rect::Of(Object());
  const Engine::Bounds area = rect.OnScreen();
  const float outLeft = std::max(screen.SafeMin.x + gap - area.Min.x, 0.0f),
              outRight = std::max(area.Max.x - (screen.SafeMax.x - gap), 0.0f);
  const float way = std::clamp((outLeft - outRight) / std::max(area.Size().x, 1.0f), -0.5f, 0.5f);
  rect.ShiftChildren({way * rect.Size().x, 0});
}

}  // namespace Varnholt::Client
