#include "Main/Play/QuestErrand.h"

#include <fmt/core.h>

#include <algorithm>

#include "App/Client/Quests/RewardQuestView.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Skins/SkinsWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Quests/QuestRules.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Main/Play/Errands.h"
#include "Main/Play/Travel.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;

namespace {

const QuestConfig& ActiveQuest(Engine::World& world) {
  return static_cast<const QuestConfig&>(
      *world.At<C_QuestConfig>(world.SingleEntity<C_ActiveQuestTag>()).Config);
}

// True once the wardrobe is closed again.
bool CloseWardrobe(Worker& worker) {
  const auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  if (!windows.IsOpened<Client::SkinsWindow>()) return true;
  worker.Press(windows.IsOpened<Client::SkinInfoWindow>() ? "SkinInfoWindow/Panel/Close"
                                                          : "SkinsWindow/Panel/Close");
  return false;
}

bool PutOn(Worker& worker, int skinId) {
  Engine::World& world = worker.World();
  if (world.Single<C_Skins>().SelectedId == skinId) return CloseWardrobe(worker);
  worker.Rest();
  const auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  if (windows.IsOpened<Client::SkinInfoWindow>()) {
    worker.Press("SkinInfoWindow/Panel/Buttons/Wear");
  } else if (windows.IsOpened<Client::SkinsWindow>()) {
    const auto skins = Client::FindKnownSkins(world);
    const auto skin =
        std::find_if(skins.begin(), skins.end(), [&](const SkinConfig* one) { return one->Id == skinId; });
    worker.Press(fmt::format("SkinsWindow/Skins/{}/Field", skin - skins.begin() + 1));
  } else {
    worker.Press("MenuPanel/Skins");
  }
  return false;
}

// The object that speaks this dialogue when the hero comes to it, or null.
Engine::Entity FindSpeaker(Engine::World& world, const std::string& dialog) {
  for (auto [obstacle, holder] : world.Query<const C_ObstacleConfig>().With<C_InteractiveAreaShown>()) {
    const auto* const scene =
        dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(holder.Config->AdditionalConfig.get());
    if (scene && scene->Scenario->ShowsDialog(dialog)) return obstacle;
  }
  return {};
}

const FullIdTag* FindObject(const IQuestPhaseConfig& phase) {
  if (const auto* const visit = dynamic_cast<const WaitingMinDistanceToObjectQuestPhaseConfig*>(&phase))
    return &visit->ObjectId;
  if (const auto* const use = dynamic_cast<const WaitingInteractionWithObjectQuestPhaseConfig*>(&phase))
    return &use->ObjectId;
  if (const auto* const deposit = dynamic_cast<const GatherNonRecoverableDepositQuestPhaseConfig*>(&phase))
    return &deposit->FullIdTag;
  return phase.ToOpen();
}

// Whether the quest itself begins this dialogue, wherever the hero is.
bool Begins(const QuestConfig& quest, const std::string& dialog) {
  const auto& scenes = ManagerFactory::Get<ConfigManager>().GetGameConfig().ScenariosConfig;
  return std::ranges::any_of(quest.Phases, [&](const std::shared_ptr<IQuestPhaseConfig>& phase) {
    const auto* const talk = dynamic_cast<const ShowDialogQuestPhaseConfig*>(phase.get());
    const auto* const run = dynamic_cast<const RunScenarioQuestPhaseConfig*>(phase.get());
    return talk ? talk->DialogId == dialog
                : run && scenes.GetScenarioById(run->ScenarioId)->ShowsDialog(dialog);
  });
}

// Goods, monsters and speakers are where the quest's arrows lead. All else that names no object is done
// wherever the hero is.
bool HasPlace(Engine::World& world, const IQuestPhaseConfig& phase) {
  if (const auto* const talk = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(&phase))
    return !Begins(ActiveQuest(world), talk->DialogId);
  return dynamic_cast<const ResourcesQuestPhaseConfig*>(&phase) ||
         dynamic_cast<const KillsQuestPhaseConfig*>(&phase);
}

std::string FindMap(Engine::World& world, const IQuestPhaseConfig& phase) {
  if (const FullIdTag* const object = FindObject(phase)) return object->MapId;
  if (!HasPlace(world, phase)) return CurrentMap(world).Id;
  const std::vector<FullIdTag>& pointers = ActiveQuest(world).Pointers;
  const auto* const kills = dynamic_cast<const KillsQuestPhaseConfig*>(&phase);
  const auto isThere = [&](const FullIdTag& pointer) {
    const MapConfig& map = ManagerFactory::Get<ConfigManager>().GetGameConfig().GetMapConfig(pointer.MapId);
    return kills && FindFirst(map.Monsters, &MonsterConfig::Type, kills->MonsterType);
  };
  const auto den = std::ranges::find_if(pointers, isThere);
  if (den != pointers.end()) return den->MapId;
  return pointers.empty() ? CurrentMap(world).Id : pointers.front().MapId;
}

// Whether the quest has gone on since.
bool IsPassed(const IQuestPhaseConfig& phase) {
  Engine::World* const server = Engine::Application::Current().GetWorlds().Find("ServerWorld");
  if (!server) return false;
  const auto passed = Server::FindPassedPhases(*server, server->SingleEntity<C_ActiveQuestTag>());
  return std::ranges::count(passed, &phase) > 0;
}

// Words that the quest itself begins come a moment after all that is to be done before them.
bool HasToSaySomething(const QuestConfig& quest) {
  return std::ranges::any_of(quest.Phases, [&](const std::shared_ptr<IQuestPhaseConfig>& phase) {
    const auto* const talk = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(phase.get());
    return talk && Begins(quest, talk->DialogId) && !IsPassed(*phase);
  });
}

}  // namespace

std::string NameOfQuest(Engine::World& world) {
  return ActiveQuest(world).DescriptionKey;
}

// When all quests are done, the last one stays the active one.
bool HasDoneAllQuests(Engine::World& world) {
  return world.At<C_QuestState>(world.SingleEntity<C_ActiveQuestTag>()).State == QuestState::Collected;
}

bool QuestErrand::Do(Worker& worker) {
  Engine::World& world = worker.World();
  const Engine::Entity quest = world.SingleEntity<C_ActiveQuestTag>();
  const QuestLocator& locator = world.At<C_QuestLocator>(quest).Locator;
  const QuestState state = world.At<C_QuestState>(quest).State;
  if (!_quest) _quest = locator;
  if (locator != *_quest || state == QuestState::Collected) return worker.Rest();

  if (state == QuestState::Completed) {
    if (!CloseWardrobe(worker)) return false;
    worker.Rest();
    const auto& ui = ManagerFactory::Get<Client::UIManager>();
    const bool isSeen = ui.Find<Client::RewardQuestView>()->Object().IsActiveInTree();
    if (isSeen && ui.Windows.OpenedCount() == 0) worker.Press("Reward/Collect");
    return false;
  }
  // When nothing is left to do and the quest still goes on, all is done again: what the hero had before may
  // not have counted.
  if (DoPhases(worker, ActiveQuest(world)) && !HasToSaySomething(ActiveQuest(world))) {
    _goals.clear();
    _done.clear();
  }
  return false;
}

bool QuestErrand::DoPhases(Worker& worker, const QuestConfigBase& quest) {
  return std::ranges::all_of(quest.Phases, [&](const auto& phase) {
    if (!_done.contains(phase.get()) &&
        !(TravelTo(worker, FindMap(worker.World(), *phase)) && DoPhase(worker, *phase)))
      return false;
    _done.insert(phase.get());
    return true;
  });
}

bool QuestErrand::DoPhase(Worker& worker, const IQuestPhaseConfig& phase) {
  if (const FullIdTag* const lockable = phase.ToOpen()) return Open(worker, lockable->ToString());
  if (const auto* const several = dynamic_cast<const ParallelSubQuestPhaseConfig*>(&phase)) {
    return std::ranges::all_of(several->Quests,
                               [&](const QuestConfigBase& quest) { return DoPhases(worker, quest); });
  }
  if (const auto* const kills = dynamic_cast<const KillsQuestPhaseConfig*>(&phase)) {
    if (IsPassed(phase)) return worker.Rest();
    worker.Fight(kills->MonsterType);
    return false;
  }
  if (const auto* const outfit = dynamic_cast<const EquipSkinQuestPhaseConfig*>(&phase))
    return PutOn(worker, outfit->SkinId);
  if (const auto* const visit = dynamic_cast<const WaitingMinDistanceToObjectQuestPhaseConfig*>(&phase)) {
    const Engine::Entity goal = FindObjectByFullIdTag(worker.World(), visit->ObjectId);
    // An emptied chest counts as visited.
    if (!goal || IsPassed(phase)) return worker.Rest();
    const glm::vec2 place = Ground(worker.World().At<C_Transform>(goal).Position);
    return worker.GoTo(place, visit->MinDistanceToObject / 2);
  }
  if (const auto* const use = dynamic_cast<const WaitingInteractionWithObjectQuestPhaseConfig*>(&phase)) {
    const Engine::Entity goal = FindObjectByFullIdTag(worker.World(), use->ObjectId);
    return !goal || worker.StepInto(goal);
  }
  if (const auto* const talk = dynamic_cast<const WaitingFinishDialogQuestPhaseConfig*>(&phase)) {
    const Engine::Entity speaker = FindSpeaker(worker.World(), talk->DialogId);
    return !speaker || worker.StepInto(speaker);
  }
  if (const auto* const deposit = dynamic_cast<const GatherNonRecoverableDepositQuestPhaseConfig*>(&phase))
    return worker.UseUp(std::stoi(deposit->FullIdTag.Id));
  const auto* const wanted = dynamic_cast<const ResourcesQuestPhaseConfig*>(&phase);
  if (!wanted) return true;
  const ItemType type = wanted->Resource.ItemType;
  const int amount = wanted->Resource.Amount;
  if (const auto tool = Engine::EnumValue<ToolType>(Engine::EnumName(type)))
    return ImproveTool(worker, *tool, amount);
  // He may have had the outfit or token before.
  if (HasAlready(worker.World(), ToRewardItem(wanted->Resource))) return worker.Rest();
  const int goal = _goals.try_emplace(&phase, worker.Owned().GetItemAmount(type) + amount).first->second;
  return worker.Fetch({{type, goal}});
}

}  // namespace Varnholt
