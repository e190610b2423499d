#include "Engine/Ui/SafeArea.h"

#include <stdexcept>

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Services/AdMediation.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/Rect.h"

namespace Engine {

DESCRIBE_COMPONENT(SafeArea);

void SafeArea::OnCreated() {
  if (Object().Find<Canvas>()) throw std::logic_error("A canvas fills the screen: its safe area is a child");
}

Screen SafeArea::FreeScreen() {
  Application& application = Application::Current();
  Screen screen = application.GetScreen();
  screen.SafeMin.y += application.GetServices().AdMediation->BannerHeight();
  return screen;
}

void SafeArea::Follow() {
  const Screen screen = FreeScreen();
  if (screen == _screen) return;
  _screen = screen;
  const float scale = Canvas::Above(Object())->ScaleFactor();
  Rect& rect = Rect::Of(Object());
  rect.SetAnchors({0, 0}, {1, 1});
  rect.SetOffsets(screen.SafeMin / scale, (screen.SafeMax - screen.Size) / scale);
}

}  // namespace Engine
