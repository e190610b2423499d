#include "App/Client/Hero/HeroInteractionEffects.h"

#include "App/Client/Deposits/BuildDeposits.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/ResourceAnimations/FlyToHero.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Units.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

glm::vec3 HeroInteractionEffects::PlaceOf(Engine::Entity object) const {
  if (const C_DepositView* const deposit = _world->Get<C_DepositView>(object))
    return deposit->View->WorldPopupPosition().GetTransform().Position();
  if (const C_MonsterViewController* const monster = _world->Get<C_MonsterViewController>(object))
    return monster->ViewController->View().WorldPopupPosition().GetTransform().Position();
  return _world->At<C_Transform>(object).Position;
}

void HeroInteractionEffects::ShowShielded(Engine::Entity monster) {
  Service<WorldPopupsManager>().ShowWorldPopupWithCustomText(
      PlaceOf(monster), Service<LocalizationManager>().GetUIText("shield"));
}
void HeroInteractionEffects::ShowDamage(Engine::Entity monster, int damage) {
  const WorldPopupsSettings& settings = Service<SettingsManager>().GetGameSettings().WorldPopupsSettings;
  const bool isLast = _world->At<C_HealthPoints>(monster).HealthPoints <= 0;
  Service<WorldPopupsManager>().ShowWorldPopupWithDamage(
      PlaceOf(monster), damage, isLast ? settings.LastBlowColor : settings.DefaultColor);
}
void HeroInteractionEffects::ShowKilledByGear(Engine::Entity monster, GearType gear) {
  Service<WorldPopupsManager>().ShowWorldPopupWithGear(PlaceOf(monster), gear);
}
void HeroInteractionEffects::ShowHeroDamage(const glm::vec3& position, int damage) {
  Service<WorldPopupsManager>().ShowWorldPopupWithDamage(
      position + OverHisHead, damage,
      Service<SettingsManager>().GetGameSettings().WorldPopupsSettings.HeroDamageColor);
}
void HeroInteractionEffects::ShowToolTooWeak(Engine::Entity deposit, ToolType tool, int neededLevel) {
  Service<WorldPopupsManager>().ShowWorldPopupForToolLevelTooLow(PlaceOf(deposit), tool, neededLevel);
}

void HeroInteractionEffects::PlayDepositHit(Engine::Entity deposit) {
  if (const C_DepositView* const holder = _world->Get<C_DepositView>(deposit)) holder->View->OnHit();
}

void HeroInteractionEffects::ShowGathered(Engine::Entity deposit, const ItemAmount& gathered,
                                          std::optional<GearType> gear) {
  const C_DepositView* const holder = _world->Get<C_DepositView>(deposit);
  if (!holder) return;
  auto& popups = Service<WorldPopupsManager>();
  const WorldPopupsSettings& settings = Service<SettingsManager>().GetGameSettings().WorldPopupsSettings;
  const bool hasBonus = _world->At<C_ResourceAmountBonusCount>(deposit).Count > 0;
  const Engine::Color color = hasBonus ? settings.WithBonusColor : settings.DefaultColor;
  Engine::SceneObject& from = holder->View->ResourceAnimationPosition();
  if (gear) {
    popups.ShowWorldPopupForGatherResourceWithGear(PlaceOf(deposit), gathered.ItemType, gathered.Amount,
                                                   *gear, color);
  } else {
    popups.ShowWorldPopupForGatherResource(from.GetTransform().Position(), gathered.ItemType, gathered.Amount,
                                           color);
  }
  FlyToHero(*_world, ResourceAnimationType::MineDeposit, from, gathered);
}

void HeroInteractionEffects::PlayImpacts(SoundType sound, const std::vector<Engine::Entity>& struck) {
  const int mostDeposits =
      Service<SettingsManager>().GetGameSettings().SoundSettings.MaxImpactEffectsPerAttack;
  std::vector<Engine::Ref<Engine::SceneObject>> places;
  for (const Engine::Entity object : struck) {
    if (const C_MonsterViewController* const monster = _world->Get<C_MonsterViewController>(object)) {
      places.push_back(monster->ViewController->View().Object());
    } else if (const C_DepositView* const deposit = _world->Get<C_DepositView>(object);
               deposit && static_cast<int>(places.size()) < mostDeposits) {
      places.push_back(deposit->View->Object());
    }
  }
  Service<SoundManager>().PlaySoundCombo(sound, "", places);
}

}  // namespace Varnholt::Client
