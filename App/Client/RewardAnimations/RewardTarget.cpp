#include "App/Client/RewardAnimations/RewardTarget.h"

#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "KW/Common/TransformExtensions.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::CanvasGroup;

DESCRIBE_COMPONENT_WITH(RewardTarget, .Optional("_goal").Optional("_standIn"), _items, _takesResources, _goal,
                        _standIn, _fadingTime);

namespace {

// A closing window on top takes no touches and soon covers nothing, so it does not count. Windows behind
// another one take no touches either, but stay.
bool IsWindowInFront() {
  const auto& scene = *ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  int count = 0;
  for (const Engine::SceneObject* const window : KW::EnumerateChildren(*scene.Windows)) {
    if (!window->IsActive()) continue;
    // One window that takes touches is enough. Of those that take none, a single one gives false
    // and a second gives true.
    if (window->Find<CanvasGroup>()->IsInteractable() || ++count > 1) return true;
  }
  return false;
}

}  // namespace

RewardTarget* RewardTarget::Find(ItemType item) {
  const auto* const scene = ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  RewardTarget* uppermost = nullptr;
  if (!scene) return uppermost;
  scene->Object().VisitTree<RewardTarget>([&](RewardTarget& target) {
    // Later matches replace earlier ones, so the last one visited wins.
    if (target.Takes(item) && target.CanBeSeen()) uppermost = &target;
  });
  return uppermost;
}

bool RewardTarget::Takes(ItemType item) const {
  return std::find(_items.begin(), _items.end(), item) != _items.end() ||
         (_takesResources && (StaticCaches::IsItem(StaticCaches::ResourceItems, item) ||
                              StaticCaches::IsItem(StaticCaches::GearItems, item)));
}

bool RewardTarget::CanBeSeen() const {
  return IsActive() && (!_standIn || IsWindowInFront());
}

// With two flights the counter goes 0, 1, 2, 1, 0: it fades in at the first Expect and out at the
// last EndFlight.
void RewardTarget::Expect() {
  if (_flights++ == 0) Fade(1);
}

void RewardTarget::EndFlight() {
  if (--_flights == 0) Fade(0);
}

void RewardTarget::Fade(float alpha) {
  if (!_standIn) return;
  // Otherwise an unfinished fade would pull the alpha the other way.
  _fading.Kill();
  _fading = Engine::Animate(*_standIn, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, _fadingTime);
}

}  // namespace Varnholt::Client
