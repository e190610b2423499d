#include "App/DebugPages/GameProgressUpdater.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Settings/SettingsPopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Saves/QuestSaves.h"
#include "App/Common/Services/DiContext.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/Server/Lockables/UnlockUtils.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {

using namespace Common;

DESCRIBE(LocationProgressConfig, MapId, HexCoords);
DESCRIBE(ProgressUpdateConfig, Locations, LastCollectedQuest, SwordLevel, AxeLevel, PickaxeLevel);

namespace {

const bool isRegistered = Engine::RegisterAssetKind<ProgressUpdateConfig>(
    "progress", [](Engine::Assets&, const std::filesystem::path& file) {
      auto config = std::make_shared<ProgressUpdateConfig>();
      Engine::ReadJsonFile(file, *config);
      return config;
    });

// In seconds. When nothing has happened for longer than any journey or rising land takes, nothing will.
constexpr double Patience = 60;

double Now() {
  return Engine::Application::Current().GetClock().SecondsSinceStart();
}

const std::string& MapOf(Engine::World& server) {
  return server.Single<C_CurrentMapConfig>().MapConfig->Id;
}

void GoTo(const std::string& mapId) {
  ManagerFactory::Get<Client::ClientGameManager>().RequestToMoveToAnotherMap(mapId, std::nullopt);
}

template <class... Configs>
bool IsOneOf(const IQuestPhaseConfig& phase) {
  return (dynamic_cast<const Configs*>(&phase) || ...);
}

// For an object of another map, the quest asks for the journey by itself.
void Unlock(Engine::World& server, const FullIdTag& lockable) {
  if (lockable.MapId == MapOf(server)) Server::UnlockByFullIdTag(server, lockable);
}

// Phases that give or change something do so without the player.
bool NeedsNoPlayer(const IQuestPhaseConfig& phase) {
  return IsOneOf<GiveTokenQuestPhaseConfig, GiveResourceFromObjectQuestPhaseConfig,
                 HideQuestPointerQuestPhaseConfig, SetInteractionAreaVisibilityOnObjectQuestPhaseConfig,
                 TurnoffMapObjectQuestPhaseConfig>(phase);
}

}  // namespace

QuestLocator FindQuest(const QuestTreeConfig& tree, int globalIdx) {
  QuestLocator quest = QuestLocator::ZeroLocator();
  quest.LineIdx = static_cast<int>(tree.GetLine(QuestTreeConfig::MainLine) - tree.QuestLines.data());
  for (QuestLocator next = quest; next.GlobalIdx != globalIdx;) {
    if (!tree.GetNextQuest(next)) return quest;
    if (next.GlobalIdx == globalIdx) return next;
  }
  return quest;
}

void GameProgressUpdater::UpdateProgress(const ProgressUpdateConfig& config) {
  Engine::World* const client = FindClientWorld();
  if (!client) return;
  for (const auto& [tool, tier] :
       {std::pair(ToolType::Sword, config.SwordLevel), std::pair(ToolType::Axe, config.AxeLevel),
        std::pair(ToolType::Pickaxe, config.PickaxeLevel)}) {
    if (GetHeroInventory(*client).GetLastObtainedItemTier(ToItemType(tool)) < tier) GiveToolTier(tool, tier);
  }
  Run run{.Locations = config.Locations};
  if (const std::string& key = config.LastCollectedQuest; !key.empty()) {
    const QuestTreeConfig& tree = *client->Single<C_QuestTreeConfig>().Config;
    run.LastQuest = ResolveQuestLocator(tree, {.Key = key});
    if (tree.GetQuestConfig(*run.LastQuest)->DescriptionKey != key)
      return EngineLoggerUtils::Warning("GameProgressUpdater", "There is no quest {}", key);
  }
  Begin(std::move(run));
}

void GameProgressUpdater::CompleteQuests(const QuestLocator& last, bool collectsLast) {
  Begin({.LastQuest = last, .CollectsLast = collectsLast});
}

void GameProgressUpdater::Begin(Run run) {
  Engine::World* const server = FindServerWorld();
  if (server && IsOnRaid(*server))
    return EngineLoggerUtils::Warning("GameProgressUpdater", "Quests rest while the hero is on a raid");
  _run = std::move(run);
  _run->LastStep = Now();
  // Dialogues and scenes do not wait for the player.
  ManagerFactory::Get<Client::ClientGameManager>().State.ForcedGameplay = true;
}

void GameProgressUpdater::End() {
  _run.reset();
  ManagerFactory::Get<Client::ClientGameManager>().State.ForcedGameplay = false;
  ManagerFactory::Get<Client::UIManager>().Windows.Close<Client::SignInLoadingWindow>();
}

void GameProgressUpdater::RunFrame() {
  if (!_run) return;
  if (Now() > _run->LastStep + Patience) {
    EngineLoggerUtils::Warning("GameProgressUpdater", "Nothing has happened for {} s", Patience);
    return End();
  }
  Engine::World* const server = FindServerWorld();
  if (!server || !FindClientWorld()) return;
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  if (!windows.IsOpened<Client::SignInLoadingWindow>()) windows.Open<Client::SignInLoadingWindow>();
  if (_run->Map != server) FollowQuests(*server);
  if (OpenHex(*server) && CompleteQuest(*server) && Travel()) End();
}

void GameProgressUpdater::FollowQuests(Engine::World& server) {
  _run->Map = server;
  _run->Journeys = ServicesOf(server).Need<EventManager>().Subscribe<NeedMoveToMapForCompleteQuestEvent>(
      [this](const NeedMoveToMapForCompleteQuestEvent& event) {
        // The quest asks until the hero has left.
        if (!FindClientWorld() || ManagerFactory::Get<Client::ClientGameManager>().IsMoveRequested()) return;
        _run->LastStep = Now();
        GoTo(event.MapId);
      });
}

bool GameProgressUpdater::IsFirstTime(Engine::World& server, const QuestLocator& quest, int phase) {
  const bool isFirst = _run->Done.emplace(MapOf(server), quest.GlobalIdx, quest.SubQuestIdx, phase).second;
  if (isFirst) _run->LastStep = Now();
  return isFirst;
}

bool GameProgressUpdater::OpenHex(Engine::World& server) {
  const auto location = std::ranges::find(_run->Locations, MapOf(server), &LocationProgressConfig::MapId);
  if (location == _run->Locations.end()) return true;
  const Engine::Entity hex = server.Single<C_HexesCache>().Find(location->HexCoords.ToId());
  if (!hex || server.Has<C_LockableLockState_Unlocked>(hex)) {
    _run->Locations.erase(location);
    _run->LastStep = Now();
    return true;
  }
  if (IsFirstTime(server, {}, location->HexCoords.ToId())) Server::UnlockHex(server, location->HexCoords);
  return false;
}

bool GameProgressUpdater::CompleteQuest(Engine::World& server) {
  if (!_run->LastQuest) return true;
  const Engine::Entity quest = server.SingleEntity<C_ActiveQuestTag>();
  const QuestLocator& locator = server.At<C_QuestLocator>(quest).Locator;
  const QuestState state = server.At<C_QuestState>(quest).State;
  const bool isLast = locator.GlobalIdx == _run->LastQuest->GlobalIdx;
  if (locator > *_run->LastQuest || state == QuestState::Collected ||
      (isLast && state == QuestState::Completed && !_run->CollectsLast)) {
    _run->LastQuest.reset();
    return true;
  }
  if (state == QuestState::InProgress) {
    ForcePhase(server, quest);
  } else if (IsFirstTime(server, locator, -1)) {
    ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
        CollectQuestRewardRequestNetworkMessage{locator.GlobalIdx});
  }
  return false;
}

void GameProgressUpdater::ForcePhase(Engine::World& server, Engine::Entity quest) {
  C_ActiveQuestPhase& phase = server.At<C_ActiveQuestPhase>(quest);
  const auto& phases = server.At<C_QuestConfig>(quest).Config->Phases;
  if (phase.IsFinished || phase.Idx >= static_cast<int>(phases.size())) return;
  const IQuestPhaseConfig& config = *phases[static_cast<size_t>(phase.Idx)];
  if (IsOneOf<ParallelSubQuestPhaseConfig>(config)) {
    for (const CS_SubQuest& part : server.At<CS_SubQuest>(quest)) {
      if (server.At<C_QuestState>(part.SubQuest).State == QuestState::InProgress)
        ForcePhase(server, part.SubQuest);
    }
    return;
  }
  if (NeedsNoPlayer(config) || !IsFirstTime(server, server.At<C_QuestLocator>(quest).Locator, phase.Idx))
    return;
  // Later quests build on what is open.
  if (const FullIdTag* const lockable = config.ToOpen()) return Unlock(server, *lockable);
  if (const auto* const resources = dynamic_cast<const ResourcesQuestPhaseConfig*>(&config))
    GiveResources(resources->Resource.ToItemAmount());
  server.At<C_QuestProgressPoints>(quest).ProgressPoints += config.FullProgress() - phase.ProgressPoints;
  phase.ProgressPoints = config.FullProgress();
  phase.IsFinished = true;
}

bool GameProgressUpdater::Travel() {
  if (_run->Locations.empty()) return true;
  const std::string& next = _run->Locations.front().MapId;
  if (IsFirstTime(*FindServerWorld(), {}, -2)) GoTo(next);
  return false;
}

}  // namespace Varnholt
