#include "App/Client/Quests/QuestSystems.h"

#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_ClientQuest final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientQuest::SetActiveQuest);
    On(&S_ClientQuest::SetState);
    On(&S_ClientQuest::SetProgress);
    On(&S_ClientQuest::EndContent);
    On(&S_ClientQuest::HidePointer);
  }

  void OnUpdate() override {
    for (auto [hex, config] : GetWorld().Query<const C_HexConfig>().With<C_LockableLockState_Unlocking>())
      Quests().HidePointersTo(config.HexConfig->Coords);
    // The next quest comes when the rewards of the last one have arrived.
    if (!Quests().IsGettingRewardAnimationPlaying) HandleMessages();
  }

  void SetActiveQuest(const SetActiveQuestNetworkMessage& message) {
    Quests().SetActiveQuest(message.QuestLocator);
  }
  void SetState(const SetQuestStateNetworkMessage& message) {
    Quests().SetQuestState(message.QuestLocator, message.State, message.Duration);
  }
  void SetProgress(const SetQuestProgressNetworkMessage& message) {
    Quests().SetQuestProgress(message.QuestLocator, message.Progress);
  }
  void EndContent(const QuestContentEndNetworkMessage&) { Quests().DoContentEnd(); }
  void HidePointer(const HideQuestPointerNetworkMessage& message) {
    Quests().HidePointers(message.TargetFullIdTag, message.HasLandRisen);
  }

  ClientQuestManager& Quests() { return Service<ClientQuestManager>(); }
};

}  // namespace

void AddQuestSystems(Engine::World& world) {
  const MapProperties& map = world.Single<C_CurrentMapConfig>().MapConfig->MapProperties;
  if (!map.HasMapModifier(MapBehaviorModifierType::WithoutMainQuests))
    AddSystems<CoreLogicGroup, S_ClientQuest>(world);
}

}  // namespace Varnholt::Client
