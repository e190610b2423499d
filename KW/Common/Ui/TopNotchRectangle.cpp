#include "KW/Common/Ui/TopNotchRectangle.h"

#include <stdexcept>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Rect.h"

namespace KW {

DESCRIBE_COMPONENT(TopNotchRectangle);

void TopNotchRectangle::OnCreated() {
  if (Object().Find<Engine::Canvas>())
    throw std::logic_error("TopNotchRectangle MUST NOT be located at canvas level");
}

void TopNotchRectangle::Follow() {
  const Engine::Screen& screen = Engine::Application::Current().GetScreen();
  if (screen == _screen) return;
  _screen = screen;
  const glm::vec2 strip(screen.Size.x, screen.Size.y - screen.SafeMax.y);
  Engine::Rect& rect = Engine::Rect::Of(Object());
  rect.SetAnchors({0, 1}, {0, 1});
  rect.SetPivot({0, 1});
  rect.SetPosition({0, 0});
  rect.SetSize(strip / Engine::Canvas::Above(Object())->ScaleFactor());
}

}  // namespace KW
