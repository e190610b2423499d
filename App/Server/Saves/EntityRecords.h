#pragma once

#include "App/Common/Saves/GameSerializable.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Server {

// An entity that is to be saved. Nothing about it may be changed.
struct SavedEntity {
  Engine::World& World;
  Engine::Entity Entity;

  // A component that the entity must have. If it is missing, an error names both, and the entity is not
  // saved.
  template <class C>
  const Engine::Content<C>& At() const {
    return World.At<C>(Entity);
  }
  template <class C>
  const Engine::Content<C>* Get() const {
    return World.Get<C>(Entity);
  }
  template <class C>
  bool Has() const {
    return World.Has<C>(Entity);
  }
  template <class C>
  bool IsOn() const {
    return World.IsEnabled<C>(Entity);
  }
};

// Each of these functions fills the record of an entity from its components. The document's id and the
// entity's number are there already.

void Fill(Common::HexSerializable& record, const SavedEntity& entity);
void Fill(Common::UnlockerSerializable& record, const SavedEntity& entity);
void Fill(Common::ConverterSerializable& record, const SavedEntity& entity);
void Fill(Common::ContractProviderSerializable& record, const SavedEntity& entity);
void Fill(Common::WorkbenchSerializable& record, const SavedEntity& entity);
void Fill(Common::ChestSerializable& record, const SavedEntity& entity);
void Fill(Common::ObstacleSerializable& record, const SavedEntity& entity);
void Fill(Common::StateableObstacleSerializable& record, const SavedEntity& entity);
void Fill(Common::DepositSerializable& record, const SavedEntity& entity);
void Fill(Common::NonRecoverableDepositSerializable& record, const SavedEntity& entity);
void Fill(Common::LockableObjectSerializable& record, const SavedEntity& entity);
void Fill(Common::TeleportSerializable& record, const SavedEntity& entity);
void Fill(Common::MonsterSerializable& record, const SavedEntity& entity);
void Fill(Common::InteractionButtonSerializable& record, const SavedEntity& entity);

void Fill(Common::HeroSerializable& record, const SavedEntity& entity);
void Fill(Common::QuestSerializable& record, const SavedEntity& entity);
void Fill(Common::TutorialSerializable& record, const SavedEntity& entity);
void Fill(Common::StartedScenariosSerializable& record, const SavedEntity& entity);
void Fill(Common::StatisticSerializable& record, const SavedEntity& entity);

void Fill(Common::AdsSerializable& record, const SavedEntity& entity);
void Fill(Common::InterstitialSerializable& record, const SavedEntity& entity);
void Fill(Common::BonusSerializable& record, const SavedEntity& entity);
void Fill(Common::DoubleGatherSerializable& record, const SavedEntity& entity);
void Fill(Common::TimerRewardSerializable& record, const SavedEntity& entity);
void Fill(Common::DailyRewardSerializable& record, const SavedEntity& entity);
void Fill(Common::DayRewardSerializable& record, const SavedEntity& entity);
void Fill(Common::RaidsSerializable& record, const SavedEntity& entity);
void Fill(Common::TimeRiftSerializable& record, const SavedEntity& entity);

void Fill(Common::HardCurrencyShopSerializable& record, const SavedEntity& entity);
void Fill(Common::StyleTokensShopSerializable& record, const SavedEntity& entity);
void Fill(Common::ShopDailyDealsSerializable& record, const SavedEntity& entity);
void Fill(Common::GearChestShopSerializable& record, const SavedEntity& entity);
void Fill(Common::OfferSerializable& record, const SavedEntity& entity);
void Fill(Common::PurchasesSerializable& record, const SavedEntity& entity);
void Fill(Common::SubscriptionSerializable& record, const SavedEntity& entity);
void Fill(Common::SkinsSerializable& record, const SavedEntity& entity);
void Fill(Common::GearGeneralSerializable& record, const SavedEntity& entity);

// Saves a quest's place by the names around it, which stay the same when quests are added.
Common::QuestLocatorSerializable ToSavedLocator(const Common::QuestTreeConfig& tree,
                                                const Common::QuestLocator& locator);

}  // namespace Varnholt::Server
