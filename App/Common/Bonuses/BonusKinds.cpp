/*
 * Turns the start or end of a bonus entity into changes of the world. StartBonus and EndBonus look
 * up the bonus's type in the table Kinds, check the owner, pack the bonus's components into a
 * BonusChange and call the row's function with IsAdded true or false. That function hands target
 * entities to ChangeValues or sets rules, tags and services itself. A bonus must still have its
 * C_BonusData when it ends, because the same data is read again to undo it.
 */
#include "App/Common/Bonuses/BonusKinds.h"

#include <cmath>

#include "App/Common/Bonuses/BonusTargets.h"
#include "App/Common/Bonuses/ChangeValues.h"
#include "App/Common/Bonuses/IHeroBuffIcon.h"
#include "App/Common/Bonuses/IHeroBusyManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Configs/Bonuses/BonusConfig.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Gears/GearType.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Bonus rules enter a prioritized list with this one number, so priority does not order them among
// themselves.
constexpr int BonusPriority = 10;

// Rounds up to whole percent: 0.25 gives 25, and 0.125 gives 12.5 and so 13. A chance above zero
// therefore never becomes 0.
int ChanceInPercent(const BonusChange& bonus) {
  return static_cast<int>(std::ceil(bonus.Value * 100));
}

// The cast also gives null when the bonus has no additional data at all. A missing gear is logged
// but does not stop the bonus, which then works with GearType::None.
GearType GearOf(const BonusChange& bonus) {
  const auto* const gear = dynamic_cast<const GearBonusAdditionalData*>(bonus.AdditionalData);
  // A doubled blow names no gear, because it is shown without one.
  if (!gear && bonus.BonusType != BonusType::HeroDoubleDamage) {
    EngineLoggerUtils::Error("BonusKinds", "A bonus {} must name its gear",
                             Engine::EnumName(bonus.BonusType));
  }
  return gear ? gear->GearType : GearType::None;
}

// Chosen for lists that order their rules by priority. Removal goes by the kind alone, so it does
// not matter which bonus brought the rule.
template <class Kind, bool HighestFirst>
void ChangeRules(PrioritizedKinds<Kind, HighestFirst>& rules, Kind kind, bool isAdded) {
  if (isAdded) {
    rules.AddTypeWithPriority(kind, BonusPriority);
  } else {
    rules.RemoveType(kind);
  }
}
// The same rule may stand in this kind of list several times, and then works as often.
template <class Kind>
void ChangeRules(std::vector<Kind>& rules, Kind kind, bool isAdded) {
  // Removal takes out one entry only. With two bonuses of a kind the list holds the rule twice,
  // and when one of them ends the rule still works once.
  if (isAdded) {
    rules.push_back(kind);
  } else if (const auto found = std::find(rules.begin(), rules.end(), kind); found != rules.end()) {
    rules.erase(found);
  }
}

// Gives the hero's swing one more rule, which comes true by chance.
using Swing = C_HeroInteractionHandlersContainer;
// The template arguments name the list, the rule to put in it and the field for its chance, so
// that each use in the table is a plain function pointer. Rows with this function must be marked
// Of::Hero, because the handlers container is read from the owner without a check.
template <auto Rules, auto Kind, InteractionChance Swing::*Chance>
void HeroRule(const BonusChange& bonus) {
  Swing& swing = bonus.World.At<Swing>(bonus.Owner);
  ChangeRules(swing.*Rules, Kind, bonus.IsAdded);
  // There is one chance field for a rule, and the bonus that starts last writes it. The end leaves
  // it untouched; if another bonus takes over, its start writes its own chance here.
  if (bonus.IsAdded) swing.*Chance = {ChanceInPercent(bonus), GearOf(bonus)};
}

// The rule and its percentage stand in a single component of the world and not with the owner. The
// percentage is written only at a start, as in HeroRule.
void GoldDeposits(const BonusChange& bonus) {
  C_DepositPostProcessors& restoring = bonus.World.Single<C_DepositPostProcessors>();
  ChangeRules(restoring.PostProcessors, DepositRestorePostProcessorType::GoldDeposit, bonus.IsAdded);
  if (bonus.IsAdded) restoring.GoldPercent = ChanceInPercent(bonus);
}

// Only the tag's presence counts here, and the bonus's value is not used. Since one tag stands for
// any number of bonuses, the kind is marked LastWorks, and a bonus that remains puts the tag back.
void HealthRegeneration(const BonusChange& bonus) {
  if (bonus.IsAdded) {
    bonus.World.Add<C_HealthRegenerationTag>(bonus.Owner);
  } else {
    bonus.World.Remove<C_HealthRegenerationTag>(bonus.Owner);
  }
}

// The end writes 0 and disables the component instead of removing it. If another bonus of this
// kind remains, EndBonus calls this again with that bonus's value and enables it.
void MonsterKillGather(const BonusChange& bonus) {
  bonus.World.Add<C_HeroKillMonsterBonusValue>(bonus.Owner, {bonus.IsAdded ? bonus.Value : 0});
  bonus.World.Enable<C_HeroKillMonsterBonusValue>(bonus.Owner, bonus.IsAdded);
}

// Does nothing in a world without the service, or for an owner that has no C_IsBusy.
void BusyTime(const BonusChange& bonus) {
  auto* const busy = ServicesOf(bonus.World).Get<IHeroBusyManager>();
  if (busy && bonus.World.Has<C_IsBusy>(bonus.Owner)) busy->SetBusy(bonus.IsAdded);
}

// The loot of deposits and monsters changes for any feature that gives this bonus. Only the bonus
// of the feature DoubleGather itself goes on to mark that feature as active.
void DoubleGather(const BonusChange& bonus) {
  ChangeValues<BonusTargets::Deposits, C_LootMultiplier>(bonus);
  ChangeValues<BonusTargets::Monsters, C_LootMultiplier>(bonus);
  // An outfit may give the same bonus. Then the player can still start double gathering.
  if (bonus.BonusFeatureType != BonusFeatureType::DoubleGather) return;
  C_DoubleGatherFeature& feature = bonus.World.Single<C_DoubleGatherFeature>();
  feature.IsActive = bonus.IsAdded;
  // Stays set when the bonus ends, unlike IsActive.
  if (bonus.IsAdded) feature.IsUsedOnce = true;
}

// The deposits change first and in any case; the icon is an optional service, and without it only
// the picture is left out.
void MonsterKillGatherAdditional(const BonusChange& bonus) {
  ChangeValues<BonusTargets::OrdinaryDeposits, C_MaxResourceAmount>(bonus);
  auto* const icon = ServicesOf(bonus.World).Get<IHeroBuffIcon>();
  if (!icon) return;
  if (bonus.IsAdded) {
    icon->ShowBuffIcon(GearOf(bonus));
  } else {
    icon->HideBuffIcon();
  }
}

// Raises what chests give, and at once what the offer to buy the same for an ad or hard currency promises.
void ChestRewards(const BonusChange& bonus) {
  ChangesManager* const changes = ServicesOf(bonus.World).Get<ChangesManager>();
  for (auto [chest, reward, purchase] :
       bonus.World.Query<const C_RewardAmount, C_ResourcePurchasing>().With<C_ChestTag>()) {
    // For items that are not counted, such as outfits and tools, the amount says which one it is.
    if (!HasCount(purchase.PurchaseByAds.ItemType)) continue;
    // The order matters: the bonus first changes the chest's amount, the recalculation then brings
    // its value up to date, and only after that is the value copied into the two offers. Copied
    // earlier, the offers would promise the old amount.
    ChangeValue<C_RewardAmount>(bonus, chest);
    RecalculateValues(bonus.World, chest, changes, HealthFollows::Yes);
    purchase.PurchaseByHardCurrency.Amount = reward.Value;
    purchase.PurchaseByAds.Amount = reward.Value;
    if (changes) changes->FireChanges<C_ResourcePurchasing>(chest);
  }
}

// Checked in FindKind before the bonus's function is called, so functions of Hero rows can rely on
// an owner with C_HeroTag.
enum class Of { Anybody, Hero };
// Most bonuses add up. Of the others only one can work, and the one that was there before takes over again.
enum class Several { AddUp, LastWorks };

// One row of the table. Change must be able to undo with IsAdded false what it did with true,
// given the same bonus.
struct BonusKind {
  Common::BonusType Type;
  void (*Change)(const BonusChange& bonus);
  Of Owner = Of::Anybody;
  Common::Several Several = Several::AddUp;
};

namespace To = BonusTargets;
// Each type stands here once, since the search takes the first match and the order of rows has no
// other meaning. A new kind needs only a row, with LastWorks if its function sets something that
// cannot be held twice, such as a tag or a single value. Rows may share a component and differ in
// targets: GatherSpeed and AttackSpeed both change C_InteractionSpeed, one for axes and pickaxes,
// the other for swords.
constexpr BonusKind Kinds[] = {
    {BonusType::GatherRewardMultiplier, DoubleGather},
    {BonusType::SwordDamage, ChangeValues<To::Sword, C_ToolDamage>},
    {BonusType::MaxHP_Absolute, ChangeValues<To::Owner, C_MaxHP>},
    {BonusType::ResourceGather, ChangeValues<To::DepositsOfItem, C_MaxResourceAmount>},
    {BonusType::MoveSpeed, ChangeValues<To::Owner, C_MoveSpeed, C_MoveAnimationSpeed>},
    {BonusType::GatherSpeed, ChangeValues<To::GatherTools, C_InteractionSpeed>},
    {BonusType::AttackSpeed, ChangeValues<To::Sword, C_InteractionSpeed>},
    {BonusType::HPRegeneration, HealthRegeneration, Of::Anybody, Several::LastWorks},
    {BonusType::DoubleGatherTime, ChangeValues<To::DoubleGatherFeature, C_Duration>},
    {BonusType::AdvertisingChestResourceGather, ChestRewards},
    {BonusType::BusyTime, BusyTime},
    {BonusType::HeroDeadlyAttack,
     HeroRule<&Swing::PrioritizedListOfHeroAttackTypes, HeroAttackHandlerType::DeathBonus,
              &Swing::DeathBonus>,
     Of::Hero, Several::LastWorks},
    {BonusType::DoubleGatherPunch,
     HeroRule<&Swing::HeroGatherPostProcessorTypesList, HeroGatherPostProcessorType::DoubleGatherPerPunch,
              &Swing::DoubleGatherPerPunch>,
     Of::Hero},
    {BonusType::InstantDepositRespawn,
     HeroRule<&Swing::HeroGatherPostProcessorTypesList, HeroGatherPostProcessorType::InstantDepositRespawn,
              &Swing::InstantDepositRespawn>,
     Of::Hero},
    {BonusType::MonsterRespawnTime, ChangeValues<To::Monsters, C_RespawnTime>},
    {BonusType::MonsterAttackSpeed, ChangeValues<To::Monsters, C_InteractionSpeed>},
    {BonusType::MonsterAttentionRange, ChangeValues<To::Monsters, C_AttentionRange>},
    {BonusType::MonsterKillLootGather, ChangeValues<To::Monsters, C_LootMultiplier>},
    {BonusType::AxeGather, ChangeValues<To::AxeDeposits, C_MaxResourceAmount>},
    {BonusType::PickaxeGather, ChangeValues<To::PickaxeDeposits, C_MaxResourceAmount>},
    {BonusType::GatherDistance, ChangeValues<To::Owner, C_GatherDistance>},
    {BonusType::DepositRespawnTime, ChangeValues<To::DepositsThatRespawn, C_RespawnTime>},
    {BonusType::MonsterKillGather, MonsterKillGather, Of::Anybody, Several::LastWorks},
    {BonusType::MonsterKillGatherAdditional, MonsterKillGatherAdditional, Of::Hero},
    {BonusType::GoldDeposit, GoldDeposits, Of::Anybody, Several::LastWorks},
    {BonusType::HeroInstantGather,
     HeroRule<&Swing::PrioritizedListOfHeroGatherTypes, HeroGatherHandlerType::InstantGather,
              &Swing::InstantGather>,
     Of::Hero, Several::LastWorks},
    {BonusType::HeroDoubleDamage,
     HeroRule<&Swing::HeroAttackPreProcessorTypesList, HeroAttackPreProcessorType::DoubleDamage,
              &Swing::DoubleDamage>,
     Of::Hero},
    {BonusType::EvasionChance, ChangeValues<To::OwnerWhoEvades, C_EvasionChance>},
    {BonusType::AllDepositsMaxResourceAmount, ChangeValues<To::OrdinaryDeposits, C_MaxResourceAmount>,
     Of::Hero},
};

const BonusKind* FindKind(BonusType type) {
  const auto* const kind =
      std::find_if(std::begin(Kinds), std::end(Kinds), [&](const BonusKind& k) { return k.Type == type; });
  return kind != std::end(Kinds) ? kind : nullptr;
}

// Start and end both pass through here, so a type without a row, or a hero's bonus on another
// owner, is logged and changes nothing on either occasion.
const BonusKind* FindKind(Engine::World& world, Engine::Entity bonus, Engine::Entity owner) {
  const BonusType type = world.At<C_BonusData>(bonus).BonusType;
  const BonusKind* const kind = FindKind(type);
  if (!kind) {
    EngineLoggerUtils::Error("BonusKinds", "not find bonus handler for type {}", Engine::EnumName(type));
    return nullptr;
  }
  if (kind->Owner == Of::Hero && !world.Has<C_HeroTag>(owner)) {
    EngineLoggerUtils::Error("BonusKinds", "Only the hero can have a bonus {}", Engine::EnumName(type));
    return nullptr;
  }
  return kind;
}

// The additional data is passed as a bare pointer that the bonus's component owns, so a function
// may use it during the call but must not keep it. It is null for bonuses that have none.
void Change(const BonusKind& kind, Engine::World& world, Engine::Entity bonus, Engine::Entity owner,
            bool isAdded) {
  const auto* const additional = world.Get<C_BonusAdditionalData>(bonus);
  const C_BonusData& data = world.At<C_BonusData>(bonus);
  kind.Change({world, owner, kind.Type, data.BonusFeatureType, data.Value,
               additional ? additional->AdditionalData.get() : nullptr, isAdded});
}

// The ending bonus must be skipped by hand, because it still has its data and still stands in the
// owner's list. The list runs from oldest to newest, so the last match is the newest of those that
// remain.
Engine::Entity FindOther(Engine::World& world, Engine::Entity bonus, Engine::Entity owner, BonusType type) {
  Engine::Entity last;
  for (const Engine::Entity other : BonusesOf(world, owner)) {
    if (other != bonus && world.At<C_BonusData>(other).BonusType == type) last = other;
  }
  return last;
}

}  // namespace

// Gives a copy, so callers may change the owner's list while they walk through the result. Entries
// without C_BonusData are left out, because a destroyed bonus stays listed until the cleanup. An
// owner without a list has no bonuses.
std::vector<Engine::Entity> BonusesOf(Engine::World& world, Engine::Entity owner) {
  std::vector<Engine::Entity> working;
  if (!owner) {
    for (auto [bonus] : world.Query<>().With<C_BonusData>()) working.push_back(bonus);
  } else if (const std::vector<CS_Bonuses>* const bonuses = world.Get<CS_Bonuses>(owner)) {
    for (const auto& [bonus] : *bonuses) {
      if (world.Has<C_BonusData>(bonus)) working.push_back(bonus);
    }
  }
  return working;
}

void StartBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner) {
  if (const BonusKind* const kind = FindKind(world, bonus, owner)) Change(*kind, world, bonus, owner, true);
}

// For LastWorks kinds the end wipes the shared rule, tag or value, even if an older or newer bonus
// still needs it. So with bonuses A and B of such a kind, the end of B clears B's effect and then
// starts A's again, and the end of A likewise puts B's back.
void EndBonus(Engine::World& world, Engine::Entity bonus, Engine::Entity owner) {
  const BonusKind* const kind = FindKind(world, bonus, owner);
  if (!kind) return;
  Change(*kind, world, bonus, owner, false);
  if (kind->Several == Several::AddUp) return;
  const Engine::Entity other = FindOther(world, bonus, owner, kind->Type);
  if (other) Change(*kind, world, other, owner, true);
}

}  // namespace Varnholt::Common
