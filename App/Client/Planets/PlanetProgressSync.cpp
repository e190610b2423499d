#include "App/Client/Planets/PlanetProgressSync.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Quests/PlanetProgress.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_ClientPlanetUpdater final : public S_MessageBase {
  void OnCreate() override {
    On(&S_ClientPlanetUpdater::GetOn);
    On(&S_ClientPlanetUpdater::End);
  }

  void GetOn(const SetActiveQuestNetworkMessage& message) { Measure(message.QuestLocator); }
  void End(const QuestContentEndNetworkMessage&) {
    QuestLocator behindLast = GetActiveQuestLocator(GetWorld());
    ++behindLast.QuestIdx;
    Measure(behindLast);
  }

  void Measure(const QuestLocator& active) {
    const DiContext& services = ServicesOf(GetWorld());
    const QuestTreeConfig& tree = services.Need<ConfigManager>().GetGameConfig().QuestTreeConfig;
    const QuestLineConfig* const mainLine = tree.GetLine(QuestTreeConfig::MainLine);
    if (!mainLine) return;
    for (auto [planet, config, progress] : GetWorld().Query<const C_PlanetConfig, C_PlanetProgress>()) {
      const C_PlanetProgress now = MeasurePlanetProgress(*config.Config, *mainLine, active);
      // A way to a planet that was opened once stays open.
      if (!now.IsActive) continue;
      progress = now;
      services.Need<ChangesManager>().AppendChanges<C_PlanetProgress>(planet);
    }
  }
};

}  // namespace

void AddPlanetProgress(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ClientPlanetUpdater>(world);
}

}  // namespace Varnholt::Client
