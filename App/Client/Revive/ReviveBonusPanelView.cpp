/*
 * Shows the hero's respawn bonus with its icon, its value and the time left. SetWorld fills in the
 * fixed parts and subscribes to the hero's bonuses, and ShowBonus switches the panel on or off
 * when they change. OnFrame rewrites the time while the panel is active. Reset ends this until the
 * next SetWorld.
 */
#include "App/Client/Revive/ReviveBonusPanelView.h"

#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Revive/ReviveBonus.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ReviveBonusPanelView, _panel, _icon, _value, _time);

namespace {

const BonusConfig& ReviveBonus() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().RespawnConfig.RespawnBonus;
}

}  // namespace

void ReviveBonusPanelView::SetWorld(Engine::World& world) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  // Must be set before the subscription below, whose callback reads it.
  _world = world;
  if (const std::optional<BonusSettingsData> bonus = FindReviveBonus()) {
    _icon->SetSprite(bonus->Icon);
    _value->SetText(bonus->ValueString);
  }
  _changes = ManagerFactory::Get<ChangesManager>().Subscribe<CS_Bonuses>(hero, [this] { ShowBonus(); });
}

void ReviveBonusPanelView::Reset() {
  // The subscription goes first, so that ShowBonus cannot run with a null _world.
  _changes = {};
  _world = nullptr;
  _panel->SetActive(false);
}

void ReviveBonusPanelView::ShowBonus() {
  _panel->SetActive(ManagerFactory::Get<ClientBonusManager>().IsFeaturedBonusActivated(
      BonusFeatureType::Respawn, ReviveBonus().BonusType, _world->SingleEntity<C_HeroTag>()));
}

void ReviveBonusPanelView::OnFrame() {
  if (!_world || !_panel->IsActive()) return;
  const PauseStatus& status = ManagerFactory::Get<PauseStatusManager>().GetPauseStatus();
  // During an ad or a pause the text keeps the last time shown.
  if (status.AdsPause || status.GamePause) return;
  const Engine::DateTime end = ManagerFactory::Get<ClientBonusManager>().GetBonusTargetTime(
      BonusFeatureType::Respawn, ReviveBonus().BonusType, _world->SingleEntity<C_HeroTag>());
  // Stops at zero: an end that passed 2 seconds ago would otherwise give -2 until the panel is
  // switched off.
  const double left = std::max((end - _world->GetClock().UtcNow()).Seconds(), 0.0);
  // An end that is not set gives an empty text, not a countdown standing at zero.
  _time->SetText(end.IsSet() ? TimeShowFormatUtil::GetTimeString(static_cast<float>(left), 2) : "");
}

}  // namespace Varnholt::Client
