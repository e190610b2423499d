#include "App/Client/Quests/ClientQuestManager.h"

#include <algorithm>
#include <glm/gtx/norm.hpp>

#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Quests/ContentEndPopup.h"
#include "App/Client/Quests/QuestPointerView.h"
#include "App/Client/RateUs/RateUsManager.h"
#include "App/Client/Scene/MapView.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Statistics/ClientStatisticsManager.h"
#include "App/Client/Statistics/FPSTrackerProviderManager.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/WorldCreation/EntityBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Quests/QuestPointers.h"
#include "Engine/App/Application.h"
#include "KW/Pooling/PrefabPool.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/QuestAnalytics.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

const MapConfig& MapOf(Engine::World& world) {
  return *world.Single<C_CurrentMapConfig>().MapConfig;
}

Engine::Entity CreateQuestPointer(Engine::World& world, const MapPointConfig& point) {
  const DiContext& services = ServicesOf(world);
  auto& view = KW::PrefabPool::InstanceGlobal().Spawn<QuestPointerView>(
      *Engine::Application::Current().GetAssets().Get<Engine::Prefab>("QuestPointer"),
      &services.Need<MapView>().ParentOf(MapViewKind::QuestPointers));
  view.SetData(point, services.Need<SettingsManager>().GetGameSettings().QuestPointerSettings);

  EntityBuilder pointer(world, "QuestPointer_" + point.FullIdTag.Id);
  pointer.Add(point.Transform(), C_FullIdTag{point.FullIdTag}, C_QuestPointerView{view});
  // The camera stays for a moment only: the player is about to walk there.
  pointer.AddOff(C_CameraTemporaryTarget{.Duration = -1});
  return pointer;
}

}  // namespace

void ClientQuestManager::SetWorld(Engine::World& world) {
  _world = world;
  _activeQuest = world.TrySingleEntity<C_ActiveQuestTag>();
}

void ClientQuestManager::Reset() {
  DespawnActivePointers();
  _world = nullptr;
  _activeQuest = {};
  _contentEndClosed = {};
}

bool ClientQuestManager::IsActive(const QuestLocator& locator) const {
  return _world && _activeQuest && _world->At<C_QuestLocator>(_activeQuest).Locator == locator;
}

const QuestConfig& ClientQuestManager::ActiveQuest() const {
  return static_cast<const QuestConfig&>(*_world->At<C_QuestConfig>(_activeQuest).Config);
}

void ClientQuestManager::SetActiveQuest(const QuestLocator& locator) {
  if (!IsActive(locator)) {
    _world->At<C_QuestLocator>(_activeQuest).Locator = locator;
    _world->At<C_QuestProgressPoints>(_activeQuest).ProgressPoints = 0;
    _world->At<C_QuestConfig>(_activeQuest).Config =
        _world->Single<C_QuestTreeConfig>().Config->GetQuestConfig(locator);
    SetQuestState(locator, QuestState::InProgress, 0);
  }
  // The server tells anew which of them are hidden.
  _hiddenPointers.clear();
  _risenPointers.clear();
  ShowPointers();
  // Until the start sequence is over, that decides when the camera leaves the hero. It never leaves him while
  // a monster hunts him.
  const bool isPlaying = ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished;
  if (isPlaying && !locator.IsFirst() && !IsHeroHunted(*_world)) LookAtPointer();
}

void ClientQuestManager::SetQuestState(const QuestLocator& locator, QuestState state, float duration) {
  if (!IsActive(locator)) return;
  Report(locator, state, duration);
  _world->At<C_QuestState>(_activeQuest).State = state;
  ServicesOf(*_world).Need<ChangesManager>().FireChanges<C_QuestLocator>(_activeQuest);
  if (state != QuestState::InProgress) DespawnActivePointers();
}

void ClientQuestManager::SetQuestProgress(const QuestLocator& locator, int progress) {
  if (IsActive(locator)) _world->At<C_QuestProgressPoints>(_activeQuest).ProgressPoints = progress;
}

void ClientQuestManager::Report(const QuestLocator& locator, QuestState state, float duration) const {
  const auto& analytics = ManagerFactory::Get<AnalyticsController>();
  auto& sounds = ManagerFactory::Get<SoundManager>();
  const int id = locator.GlobalIdxForAnalytics;
  if (state == QuestState::InProgress) {
    analytics.SendEvent(
        StartQuestEventParamContainer{.QuestIdx = id, .QuestName = ActiveQuest().DescriptionKey});
  } else if (state == QuestState::Completed) {
    auto& totals = ManagerFactory::Get<ClientStatisticsManager>();
    const auto& session = ManagerFactory::Get<LocalStatisticManager>();
    analytics.SendEvent(CompleteQuestEventParamContainer{
        .QuestIdx = id,
        .QuestName = ActiveQuest().DescriptionKey,
        .QuestTime = static_cast<int>(duration),
        .SessionId = session.SessionId(),
        .InGameTime = session.InGameTime(),
        .DeathsCount = totals.GetStatisticAmount(StatisticType::CurrentQuestDeathAmount),
        .AverageFps = ManagerFactory::Get<FPSTrackerProviderManager>().AverageFPS(),
        .TotalRewardedAds = totals.GetStatisticAmount(StatisticType::TotalRewardedAds),
        .TotalInterstitialAds = totals.GetStatisticAmount(StatisticType::TotalInterstitialAds)});
    analytics.SendEvent(CompleteSpecifiedQuestEventParamContainer{.QuestIdx = id});
    totals.ResetStatisticValue(StatisticType::CurrentQuestDeathAmount);
    sounds.PlaySound(SoundType::QuestComplete);
    ManagerFactory::Get<VibrationManager>().PlayVibration(VibrationPlacement::QuestCompleted);
  } else if (state == QuestState::Collected) {
    analytics.SendEvent(CollectQuestRewardEventParamContainer{.QuestIdx = id});
    sounds.PlaySound(SoundType::QuestRewardReceive);
  }
}

void ClientQuestManager::DoContentEnd() {
  auto& popup = ManagerFactory::Get<UIManager>().Windows.Open<ContentEndPopup>();
  _contentEndClosed = popup.Closed.Subscribe([this] {
    _contentEndClosed.End();
    // A journey closes the popup, too.
    if (!ManagerFactory::Get<LoadingScreenManager>().IsCovering()) ManagerFactory::Get<RateUsManager>().Ask();
  });
}

std::vector<FullIdTag> ClientQuestManager::GetPointersForCurrentQuest() const {
  const MapConfig& map = MapOf(*_world);
  const PlanetsConfig& planets = ServicesOf(*_world).Need<ConfigManager>().GetGameConfig().PlanetsConfig;
  std::vector<FullIdTag> pointers = ActiveQuest().Pointers;
  std::erase_if(pointers, [&](const FullIdTag& pointer) {
    return _hiddenPointers.contains({pointer.MapId, pointer.Id});
  });
  const auto hasRisen = [&](const FullIdTag& pointer) {
    return _risenPointers.contains({pointer.MapId, pointer.Id});
  };
  const auto isHere = [&](const FullIdTag& pointer) { return pointer.MapId == map.Id; };
  if (!std::ranges::all_of(pointers, hasRisen)) {
    std::erase_if(pointers, hasRisen);
  } else if (std::ranges::any_of(pointers, isHere)) {
    return {};
  }
  return FindQuestPointers(pointers, map, planets.GetPlanetByMap(map.Id));
}

void ClientQuestManager::ShowPointers() {
  std::vector<FullIdTag> wanted;
  if (_world->At<C_QuestState>(_activeQuest).State == QuestState::InProgress)
    wanted = GetPointersForCurrentQuest();
  // The camera may be looking at one that stays.
  std::erase_if(_activePointers, [&](Engine::Entity pointer) {
    if (std::erase(wanted, _world->At<C_FullIdTag>(pointer).FullIdTag) > 0) return false;
    Despawn(pointer);
    return true;
  });
  for (const FullIdTag& pointer : wanted) {
    if (const MapPointConfig* const point = MapOf(*_world).GetMapPointConfigForQuestPointerByFullId(pointer))
      _activePointers.push_back(CreateQuestPointer(*_world, *point));
  }
}

void ClientQuestManager::LookAtPointer() {
  if (_activePointers.empty() || !_world->Query<const C_CameraTemporaryTarget>().IsEmpty()) return;
  const auto position = [this](Engine::Entity entity) { return _world->At<C_Transform>(entity).Position; };
  const glm::vec3 hero = position(_world->SingleEntity<C_HeroTag>());
  const auto isNearer = [&](Engine::Entity a, Engine::Entity b) {
    return glm::distance2(position(a), hero) < glm::distance2(position(b), hero);
  };
  _world->Enable<C_CameraTemporaryTarget>(
      *std::min_element(_activePointers.begin(), _activePointers.end(), isNearer));
}

// What is left may lie on another map, and then the arrow shows the way there.
void ClientQuestManager::HidePointers(const FullIdTag& target, bool hasLandRisen) {
  auto& hidden = hasLandRisen ? _risenPointers : _hiddenPointers;
  if (hidden.emplace(target.MapId, target.Id).second) ShowPointers();
}

void ClientQuestManager::HidePointersTo(const HexCoords& hex) {
  const auto marksIt = [&](Engine::Entity pointer) {
    return _world->At<C_QuestPointerView>(pointer).View->MarksHex() &&
           HexCoords::FromPoint(_world->At<C_Transform>(pointer).Position) == hex;
  };
  const auto pointer = std::ranges::find_if(_activePointers, marksIt);
  if (pointer != _activePointers.end())
    HidePointers(FullIdTag(_world->At<C_FullIdTag>(*pointer).FullIdTag), true);
}

void ClientQuestManager::DespawnActivePointers() {
  for (const Engine::Entity pointer : std::exchange(_activePointers, {})) Despawn(pointer);
}

void ClientQuestManager::Despawn(Engine::Entity pointer) const {
  if (!_world) return;
  KW::PrefabPool::InstanceGlobal().Despawn(_world->At<C_QuestPointerView>(pointer).View);
  _world->Destroy(pointer);
}

int ClientQuestManager::GetCurrentQuestGlobalIndex() const {
  return _world && _activeQuest ? _world->At<C_QuestLocator>(_activeQuest).Locator.GlobalIdx : -1;
}

}  // namespace Varnholt::Client
