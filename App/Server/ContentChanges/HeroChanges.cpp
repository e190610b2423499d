#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/ExperienceInventoryHandler.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// What the hero's quests up to now give today.
struct Past {
  std::vector<const IQuestPhaseConfig*> Phases;
  int Experience = 0;
};

Past FindPast(const QuestTreeConfig& tree, const QuestSerializable& active) {
  Past past;
  const QuestLocator now = ResolveQuestLocator(tree, active.QuestLocator);
  for (const QuestConfig* const quest : FindDoneQuests(tree, now, active.State)) {
    AddPhases(past.Phases, quest->Phases, quest->Phases.size());
    for (const ItemAmountSerializable& reward : quest->Rewards)
      past.Experience += reward.ItemType == ItemType::Experience ? reward.Amount : 0;
  }
  const QuestConfig* const running =
      active.State == QuestState::Collected ? nullptr : tree.GetQuestConfig(now);
  if (running) AddPhases(past.Phases, running->Phases, static_cast<size_t>(active.Phase.Idx));
  return past;
}

std::vector<std::string> FindTokens(const Past& past, const ScenariosConfig& scenarios) {
  std::vector<std::string> tokens;
  for (const IQuestPhaseConfig* const phase : past.Phases) {
    if (const auto* const gift = dynamic_cast<const GiveTokenQuestPhaseConfig*>(phase))
      tokens.push_back(gift->Token);
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(phase);
    const ScenarioConfig* const scenario = run ? scenarios.GetScenarioById(run->ScenarioId) : nullptr;
    if (!scenario) continue;
    for (const std::shared_ptr<IScenarioPhaseConfig>& part : scenario->Phases) {
      if (const auto* const gift = dynamic_cast<const GiveToken_ScenarioPhaseConfig*>(part.get()))
        tokens.push_back(gift->Token);
    }
  }
  return tokens;
}

// What lies ahead may need the tools that the quests behind ask for. Returns whether he lacked one.
bool BringTools(InventorySerializable& hero, const Past& past) {
  bool isChanged = false;
  for (const IQuestPhaseConfig* const phase : past.Phases) {
    const auto* const owned = dynamic_cast<const HasResourceQuestPhaseConfig*>(phase);
    if (!owned) continue;
    for (auto& [type, tiers] : hero.TieredItems) {
      if (type != owned->Resource.ItemType || tiers.empty()) continue;
      while (tiers.back() < owned->Resource.Amount) {
        tiers.push_back(tiers.back() + 1);
        isChanged = true;
      }
    }
  }
  return isChanged;
}

// Returns whether it was too low. Experience comes from quests alone, so nobody could catch up by himself.
bool RaiseLevel(InventorySerializable& hero, int experience, const std::vector<int>& levels) {
  Inventory due;
  due.RegisterHandler(ItemType::Experience, std::make_unique<ExperienceInventoryHandler>(levels, 0, nullptr));
  due.SetItemAmount(ItemType::HeroLevel, 1);
  due.AddItem(ItemType::Experience, experience);
  const int level = due.GetItemAmount(ItemType::HeroLevel);
  const int rest = due.GetItemAmount(ItemType::Experience);
  if (std::pair(level, rest) <=
      std::pair(hero.GetStackableItemBy(ItemType::HeroLevel), hero.GetStackableItemBy(ItemType::Experience)))
    return false;
  hero.SetStackableItem(ItemType::HeroLevel, level);
  hero.SetStackableItem(ItemType::Experience, rest);
  return true;
}

}  // namespace

void SettleHero(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  if (!save.ActiveQuest) return;
  HeroSerializable& hero = save.GameWorld.Hero;
  const Past past = FindPast(config.QuestTreeConfig, *save.ActiveQuest);
  bool isChanged = RaiseLevel(hero.Inventory, past.Experience, config.HeroConfig.ExperienceLevels);
  isChanged |= BringTools(hero.Inventory, past);
  for (const std::string& token : FindTokens(past, config.ScenariosConfig)) {
    const int id = TokenRegistry::GetIntToken(token);
    if (hero.Inventory.HasToken(id)) continue;
    hero.Inventory.AddToken(id);
    isChanged = true;
  }
  if (isChanged) storage.Save(hero);
}

}  // namespace Varnholt::Server
