#include "App/Client/Hud/MenuItem.h"

#include "App/Client/Ui/UIManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(MenuItem, .Optional("_window").Optional("_badge"), _badge, _window);

void MenuItem::SetWorld(Engine::World& world) {
  Reset();
  Subscriptions += Object().Find<Engine::Button>()->Clicked.Subscribe([this] { OnClick(); });
  OnWorldSet(world);
}

void MenuItem::Reset() {
  Subscriptions.Clear();
  SetBadge(false);
  OnWorldReset();
}

void MenuItem::OnClick() {
  if (_window) Common::ManagerFactory::Get<UIManager>().Windows.Open(*_window);
}

void MenuItem::SetShown(bool isShown) {
  Object().SetActive(isShown);
}

void MenuItem::SetBadge(bool isShown) {
  if (_badge) _badge->SetActive(isShown);
}

bool MenuItem::HasBadge() const {
  return _badge && _badge->IsActive();
}

}  // namespace Varnholt::Client
