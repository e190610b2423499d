#include "App/Client/Hud/MenuItem.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(MenuItem, .Optional("_window").Optional("_badge"), _badge, _window, _staysInRaids);

void MenuItem::SetWorld(Engine::World& world) {
  Reset();
  Subscriptions += Object().Find<Engine::Button>()->Clicked.Subscribe([this] { OnClick(); });
  _isOnRaid = Common::IsOnRaid(world);
  SetShown(_isShown.value_or(Object().IsActive()));
  OnWorldSet(world);
}

void MenuItem::Reset() {
  Subscriptions.Clear();
  SetBadge(0);
  SetShaking(false);
  OnWorldReset();
}

void MenuItem::OnClick() {
  if (_window) Common::ManagerFactory::Get<UIManager>().Windows.Open(*_window);
}

void MenuItem::SetShown(bool isShown) {
  _isShown = isShown;
  Object().SetActive(isShown && (_staysInRaids || !_isOnRaid));
}

void MenuItem::SetBadge(int count) {
  ShowBadge(count > 0, ValueShowFormatUtil::FormatCount(count));
}

void MenuItem::SetBadge(bool isSomethingWaiting) {
  ShowBadge(isSomethingWaiting, "!");
}

void MenuItem::ShowBadge(bool isShown, const std::string& text) {
  if (!_badge) return;
  _badge->SetActive(isShown);
  if (isShown) _badge->FindInTree<Engine::Text>()->SetText(text);
}

bool MenuItem::HasBadge() const {
  return _badge && _badge->IsActive();
}

void MenuItem::SetShaking(bool isShaking) {
  if (isShaking == _shaking.IsAlive()) return;
  if (!isShaking) {
    _shaking.Kill();
    return Object().GetTransform().SetLocalRotation({1, 0, 0, 0});
  }
  const Shake shake = GetShake();
  const auto count = static_cast<float>(shake.Rotations.size());
  _shaking = Engine::Sequence().Wait(shake.Frequency);
  for (const glm::vec3& angles : shake.Rotations) {
    _shaking.Append(Engine::TurnLocalTo(Object(), Engine::AnglesToRotation(angles), shake.Duration / count));
  }
  _shaking.Loops(-1).TiedTo(Object());
}

MenuItem::Shake MenuItem::GetShake() const {
  const Common::StandardAnimationTypesConfig& config =
      Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig().StandardAnimationTypesConfig;
  return {config.ShakeAnimationFrequency, config.ShakeAnimationDuration, config.ShakeAnimationRotations};
}

}  // namespace Varnholt::Client
