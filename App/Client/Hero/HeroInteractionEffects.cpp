#include "App/Client/Hero/HeroInteractionEffects.h"

#include "App/Client/Deposits/DepositViews.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/ResourceAnimations/FlyToHero.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

constexpr glm::vec3 OverHisHead{0, 2.6f, 0};

}  // namespace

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
  Service<WorldPopupsManager>().ShowWorldPopupWithDamage(PlaceOf(monster), damage);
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
  auto& popups = Service<WorldPopupsManager>();
  if (gear) {
    popups.ShowWorldPopupForGatherResourceWithGear(PlaceOf(deposit), gathered.ItemType, gathered.Amount,
                                                   *gear);
  } else {
    popups.ShowWorldPopupForGatherResource(PlaceOf(deposit), gathered.ItemType, gathered.Amount);
  }
  if (const C_DepositView* const from = _world->Get<C_DepositView>(deposit)) {
    FlyToHero(*_world, ResourceAnimationType::MineDeposit, from->View->ResourceAnimationPosition(), gathered);
  }
}

void HeroInteractionEffects::PlayImpacts(SoundType sound, const std::vector<Engine::Entity>& struck) {
  const int most = Service<SettingsManager>().GetGameSettings().SoundSettings.MaxImpactEffectsPerAttack;
  Service<SoundManager>().PlaySoundCombo(sound, "", std::min(most, static_cast<int>(struck.size())));
}

}  // namespace Varnholt::Client
