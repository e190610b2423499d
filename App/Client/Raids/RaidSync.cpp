#include "App/Client/Raids/RaidSync.h"

#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Maps/MapConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_ClientRaids final : public S_MessageBase {
  void OnCreate() override {
    Require<C_RaidTag>();
    On(&S_ClientRaids::UpdateRaidState);
    On(&S_ClientRaids::UpdateDates);
  }

  void UpdateRaidState(const UpdateRaidStateNetworkMessage& message) {
    const Engine::Entity raids = GetWorld().SingleEntity<C_RaidTag>();
    const bool isRevived = message.RaidState == RaidState::Revive;
    if (isRevived) GetWorld().Enable<C_RaidRevived>(raids);
    if (message.RaidState == RaidState::Finished) ForgetRaid(GetWorld(), raids);
    GetWorld().At<C_RaidState>(raids).State = isRevived ? RaidState::InProgress : message.RaidState;
    Service<ChangesManager>().AppendChanges<C_RaidState>(raids);
    // If the game ends now, the next start reports how long the raid took.
    Service<LocalStatisticManager>().Save();
  }

  void UpdateDates(const UpdateRaidDatesNetworkMessage& message) {
    GetWorld().Single<C_RaidsDates>().LastFuelRecovery = message.LastFuelRecovery;
  }
};

class S_RaidsFeature final : public S_MessageBase {
  void OnCreate() override { On(&S_RaidsFeature::Enable); }

  void Enable(const EnableRaidsNetworkMessage&) {
    const Engine::Entity raids = GetWorld().SingleEntity<C_RaidTag>();
    GetWorld().At<C_RaidsFeatureData>(raids).IsEnabled = true;
    Service<ChangesManager>().AppendChanges<C_RaidsFeatureData>(raids);
    Service<UIManager>().Windows.Open<RaidUnlockPopup>();
  }
};

// Tells that the raid is lost, once the player has seen the hero fall.
class S_RaidDefeat final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    if (!IsOnRaid(world)) return;
    const RespawnState state = world.At<C_Respawn>(world.SingleEntity<C_HeroTag>()).CurrentState;
    const bool isGone = state == RespawnState::DespawnJustFinished || state == RespawnState::Despawned;
    const bool isLost = isGone && world.Single<C_RaidState>().State == RaidState::Failed;
    if (isLost && !_isLost) ServicesOf(GetWorld()).Need<UIManager>().Windows.Open<RaidFailPopup>();
    _isLost = isLost;
  }

  bool _isLost = false;
};

}  // namespace

void AddRaidSync(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientRaids, S_RaidsFeature, S_RaidDefeat>(world);
}

}  // namespace Varnholt::Client
