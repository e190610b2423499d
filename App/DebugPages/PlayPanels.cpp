/*
 * Builds the panels for changing a running game: actions, kills, quests and ready-made progress
 * steps. The buttons are made once, but their handlers look up the world, the tracker or the
 * manager at each press, because these can come and go while the page stays. Typed text passes
 * through small adapters, which turn it into a hex, a tool tier or a quest before the real action
 * runs. Quest and progress buttons share one GameProgressUpdater held by reference, so the caller
 * must keep it alive as long as the page.
 */
#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Statistics/FPSTrackerProviderManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "App/DebugPages/GameProgressUpdater.h"
#include "App/Server/Lockables/UnlockUtils.h"
#include "App/Server/Quests/ActiveQuest.h"
#include "Configs/GameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {

using namespace Common;

namespace {

using TextAction = std::function<void(const std::string&)>;

// What is written is a hex of this map, like "3_-2".
TextAction WithHex(Engine::World* (*find)(), std::function<void(Engine::World&, HexCoords)> action) {
  // The finder is kept, not the world it finds, so a press after a change of map reaches the
  // present world. With no world the press does nothing.
  return [find, action = std::move(action)](const std::string& text) {
    Engine::World* const world = find();
    if (!world) return;
    const std::optional<HexCoords> hex = HexCoords::Parse(text);
    // Text that cannot be read and a well-formed hex that is not on this map end the same way,
    // with a log line. The action can therefore count on a hex that is in the cache.
    if (!hex || !world->Single<C_HexesCache>().Find(hex->ToId()))
      return EngineLoggerUtils::Error("Actions", "There is no hex {}", text);
    action(*world, *hex);
  };
}

// Levels count from 1.
TextAction GiveToolLevel(ToolType tool) {
  // The typed 1 becomes tier 0, and 3 becomes tier 2.
  return WithNumber([tool](int level) { GiveToolTier(tool, level - 1); });
}

void LogFrameRate() {
  const Client::FPSTracker* const tracker =
      ManagerFactory::Get<Client::FPSTrackerProviderManager>().Tracker();
  // Without a tracker there is nothing to measure, and the press passes silently.
  if (!tracker) return;
  EngineLoggerUtils::Error("FPS",
                           "CurrentFPS - [{}]\n\rAverageFPS - [{}]\n\rOnePercentFPS - [{}]\n\r"
                           "Zero1PercentFps - [{}]\n\r",
                           tracker->CurrentFPS(), tracker->AverageFPS(), tracker->OnePercentFPS(),
                           tracker->Zero1PercentFps());
}

// Takes a pointer to a tracker method so that start and stop can share one lookup. The tracker is
// sought at each press and may be missing.
std::function<void()> WithTracker(void (Client::FPSTracker::*action)()) {
  return [action] {
    if (auto* const tracker = ManagerFactory::Get<Client::FPSTrackerProviderManager>().Tracker())
      (tracker->*action)();
  };
}

void AddActions(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("Actions")
      .SetFolded(true)
      .AddInputButton("Teleport to",
                      WithHex(FindClientWorld,
                              [](Engine::World& client, HexCoords hex) {
                                // Only the transform in the client world is written here; the
                                // server's hero is not touched by this handler.
                                client.At<C_Transform>(client.SingleEntity<C_HeroTag>()).Position =
                                    hex.ToFloat3();
                              }))
      .AddInputButton("Unlock hex by ID", WithHex(FindServerWorld, Server::UnlockHex))
      .AddInputButton("Give token", GiveToken)
      .AddInputButton("Sword", GiveToolLevel(ToolType::Sword))
      .AddInputButton("Pickaxe", GiveToolLevel(ToolType::Pickaxe))
      .AddInputButton("Axe", GiveToolLevel(ToolType::Axe))
      .AddInputButton("Run Scenario",
                      [](const std::string& scenario) {
                        // The message is handed to the client adapter as if it had just been
                        // received, so the scenario runs through the usual message handling
                        // without a server sending it.
                        ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientReceiveMessage(
                            RunScenarioNetworkMessage{scenario});
                      })
      .AddButton("LOG FPS", LogFrameRate)
      .AddButton("FPS start track", WithTracker(&Client::FPSTracker::StartTrack))
      .AddButton("FPS stop track", WithTracker(&Client::FPSTracker::StopTrack));
}

// Adds to the count of kills, for quests and raids.
void AddKills(const KW::DebugElementsHandler& page) {
  const KW::DebugElementsHandler panel = page.AddPanelGrid("Kill monsters").SetFolded(true);
  for (const MonsterTypeConfig& monster :
       ManagerFactory::Get<ConfigManager>().GetGameConfig().UnitsTypeConfigs.Monsters) {
    panel.AddButton("Kill " + Engine::EnumName(monster.Type),
                    OnServer([type = monster.Type](Engine::World& server) {
                      // Only the event is published, with the type of the monster and nothing
                      // else. No monster has to exist on the map, and none is removed from it
                      // here.
                      ServicesOf(server).Need<EventManager>().Publish(MonsterKillEvent{.MonsterType = type});
                    }));
  }
}

const QuestTreeConfig& Tree(Engine::World& world) {
  return *world.Single<C_QuestTreeConfig>().Config;
}

// Walks the whole chain from the quest with global index 0 and remembers the latest one whose
// group bears the id of the current planet. If quests 0 to 9 belong to this planet and 10 to 14 to
// the next, the walk goes on to 14 but the answer is 9. When the map has no planet, or no later
// quest matches, the answer is the first quest.
QuestLocator FindLastQuestOfPlanet(Engine::World& server) {
  const PlanetConfig* const planet =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().PlanetsConfig.GetPlanetByMap(
          server.Single<C_CurrentMapConfig>().MapConfig->Id);
  QuestLocator last = FindQuest(Tree(server), 0);
  // The groups are taken once, from the line of the first quest, so group indices met on the walk
  // are read against that line.
  const auto& groups = Tree(server).QuestLines.at(static_cast<size_t>(last.LineIdx)).QuestGroups;
  // GetNextQuest moves the locator forward in place and ends the loop by returning false, which is
  // why the loop has no step of its own.
  for (QuestLocator quest = last; Tree(server).GetNextQuest(quest);) {
    if (planet && groups.at(static_cast<size_t>(quest.GroupIdx)).EventOrPlanetName == planet->Id)
      last = quest;
  }
  return last;
}

// The number is used as typed, without the shift that tool levels get: 0 is the first quest.
// Without a server world it is ignored.
TextAction WithQuest(std::function<void(Engine::World&, int)> action) {
  return WithNumber([action = std::move(action)](int globalIdx) {
    if (Engine::World* const server = FindServerWorld()) action(*server, globalIdx);
  });
}

void AddQuests(const KW::DebugElementsHandler& page, GameProgressUpdater& progress) {
  // Makes a handler for either button; the flag says whether the rewards are collected too. The
  // active quest is read at the press, so pressing again works on whatever quest is active by
  // then.
  const auto complete = [&progress](bool collects) {
    return OnServer([&progress, collects](Engine::World& server) {
      progress.CompleteQuests(GetActiveQuestLocator(server), collects);
    });
  };
  page.AddPanelVertical("Quests")
      .SetFolded(true)
      .AddButton("Complete currentQuest", complete(false))
      .AddButton("Complete and collect current quest", complete(true))
      .AddInputButton("Complete and collect quests",
                      WithQuest([&progress](Engine::World& server, int globalIdx) {
                        progress.CompleteQuests(FindQuest(Tree(server), globalIdx), true);
                      }))
      .AddButton("Complete all quests for current planet", OnServer([&progress](Engine::World& server) {
                   // The last quest is worked out at the press, because the current map decides
                   // which planet is meant.
                   progress.CompleteQuests(FindLastQuestOfPlanet(server), true);
                 }))
      .AddInputButton("Set active quest", WithQuest([](Engine::World& server, int globalIdx) {
                        Server::SetActiveQuest(server, FindQuest(Tree(server), globalIdx));
                      }));
}

void AddProgress(const KW::DebugElementsHandler& page, GameProgressUpdater& progress) {
  const KW::DebugElementsHandler panel = page.AddPanelGrid("Update Progress").SetFolded(true);
  Engine::Assets& assets = Engine::Application::Current().GetAssets();
  // The keys are listed once, when the panel is built, while the config behind a key is fetched
  // only when its button is pressed.
  for (const std::string& key : assets.Keys(ProgressUpdateConfig::AssetKind)) {
    panel.AddButton(
        key, [&assets, &progress, key] { progress.UpdateProgress(*assets.Get<ProgressUpdateConfig>(key)); });
  }
}

}  // namespace

// The handlers keep a reference to progress long after this call has returned.
void AddPlayPanels(const KW::DebugElementsHandler& page, GameProgressUpdater& progress) {
  AddActions(page);
  AddKills(page);
  AddQuests(page, progress);
  AddProgress(page, progress);
}

}  // namespace Varnholt
