#include "App/Server/Saves/WorthKeeping.h"

#include <gtest/gtest.h>

#include "App/Common/Saves/FeatureSaves.h"
#include "App/Common/Saves/MapObjectSaves.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/QuestSaves.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

template <class T>
Engine::StoredDocument Store(T record) {
  static const Engine::Clock clock;
  return Engine::DocumentStore(clock).ToDocument(CollectionOf(T::Description()), T::Description(), &record);
}
template <class T>
RecordChange Change(T record, void (*change)(T& record)) {
  const Engine::StoredDocument before = Store(record);
  change(record);
  return {before, Store(record)};
}

RecordChange HeroGets(ItemType type, int amount) {
  HeroSerializable hero;
  hero.Inventory.SetStackableItem(type, 5);
  const Engine::StoredDocument before = Store(hero);
  hero.Inventory.SetStackableItem(type, 5 + amount);
  return {before, Store(hero)};
}
RecordChange HeroGetsAxe() {
  return Change<HeroSerializable>({}, [](auto& hero) { hero.Inventory.TieredItems[1].v.push_back(1); });
}
template <class T>
RecordChange Delivers() {
  T workshop;
  workshop.CurrentContractStartTime = Engine::DateTime::FromDate(2025, 3, 7);
  return Change<T>(workshop, [](auto& record) { record.CurrentContractStartTime = {}; });
}
template <class T>
RecordChange Opens() {
  return Change<T>({}, [](auto& record) { record.IsUnlocked = true; });
}

TEST(WorthKeeping, IsWhatDoesNotComeByItself) {
  using enum ItemType;
  const struct {
    const char* What;
    std::vector<RecordChange> Changes;
    bool IsMissed;
    int Gathered = 0;
  } cases[] = {
      {"nothing", {}, false},
      {"wood that the hero gathers", {HeroGets(Wood, 3)}, false, 3},
      {"fuel, which comes back", {HeroGets(Fuel, 3)}, false},
      {"planks of the saw", {HeroGets(Plank, 3), Delivers<ConverterSerializable>()}, false},
      {"coins of the trader", {HeroGets(HardCurrency, 3), Delivers<ContractProviderSerializable>()}, false},
      {"an axe that was ordered", {HeroGetsAxe(), Delivers<WorkbenchSerializable>()}, false},
      {"trees that he has seen fall",
       {Change<QuestSerializable>({}, [](auto& quest) { quest.ProgressPoints = 3; })},
       false},
      {"a token that he had twice, which a start forgets",
       {Change<HeroSerializable>({.Inventory = {.DataItems = {{Token, {7, 7}}}}},
                                 [](auto& hero) { hero.Inventory.DataItems[0].v.pop_back(); })},
       false},
      {"coins", {HeroGets(HardCurrency, 3)}, true},
      {"a key", {HeroGets(MineKey, 1)}, true},
      {"a key to a chest of gear", {HeroGets(RareChestKey, 1)}, true},
      {"a token for clothes", {HeroGets(StyleToken, 1)}, true},
      {"an axe", {HeroGetsAxe()}, true},
      {"the outfit that everybody has",
       {Change<SkinsSerializable>({}, [](auto& outfits) { outfits.Skins = {0}; })},
       false},
      {"an outfit",
       {Change<SkinsSerializable>({.Skins = {0}},
                                  [](auto& outfits) {
                                    outfits.Skins = {0, 5};
                                  })},
       true},
      {"wood that he gives away", {HeroGets(Wood, -1)}, true},
      {"wood that he gives away while the trader brings coins",
       {Delivers<ContractProviderSerializable>(), HeroGets(Wood, -1)},
       true},
      {"what he has paid with wood of the same moment",
       {Change<UnlockerSerializable>({},
                                     [](auto& platform) { platform.Inventory.SetStackableItem(Wood, 1); })},
       true},
      {"coins while the saw brings planks",
       {HeroGets(HardCurrency, 3), Delivers<ConverterSerializable>()},
       true},
      {"coins while the workbench brings an axe",
       {HeroGets(HardCurrency, 3), Delivers<WorkbenchSerializable>()},
       true},
      {"what he has bought, which comes along with either save",
       {Change<PurchasesSerializable>({}, [](auto& all) { all.Purchases = {{.Payments = {"a"}}}; })},
       false},
      {"a pack of coins for money",
       {Change<PurchasesSerializable>({}, [](auto& all) { all.Purchases = {{.Payments = {"a"}}}; }),
        HeroGets(HardCurrency, 100)},
       false},
      {"a crate of wood for money",
       {Change<PurchasesSerializable>({}, [](auto& all) { all.Purchases = {{.Payments = {"a"}}}; }),
        HeroGets(Wood, 300)},
       false},
      {"the reward of a raid that waits for him",
       {Change<RaidsSerializable>({},
                                  [](auto& raid) {
                                    raid.DueRewards = {{Wood, 3}};
                                  })},
       true},
      {"land", {Opens<HexSerializable>()}, true},
      {"a gate", {Opens<TeleportSerializable>()}, true},
      {"a machine", {Opens<LockableObjectSerializable>()}, true},
      {"a chest", {Change<ChestSerializable>({}, [](auto& chest) { chest.IsDissolved = true; })}, true},
      {"a chest that fills again",
       {Change<ChestSerializable>({}, [](auto& chest) { chest.CooldownStartTime = {1}; })},
       true},
  };
  for (const auto& [what, changes, isMissed, gathered] : cases) {
    EXPECT_EQ(IsWorthKeeping(changes), isMissed) << what;
    if (!isMissed) {
      EXPECT_EQ(CountGathered(changes), gathered) << what;
    }
  }
}

}  // namespace
}  // namespace Varnholt::Server
