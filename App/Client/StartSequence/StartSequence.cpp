#include "App/Client/StartSequence/StartSequence.h"

#include "App/Client/Quests/ClientQuestManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class S_StartSequence final : public Engine::System {
  void OnUpdate() override {
    SwitchOn(false);
    bool& isFinished = ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished;
    if (std::exchange(isFinished, true)) return;
    // A new player first has to find out how to walk.
    auto& quests = ManagerFactory::Get<ClientQuestManager>();
    if (quests.GetCurrentQuestGlobalIndex() > 0) quests.LookAtPointer();
  }
};

}  // namespace

void AddStartSequence(Engine::World& world) {
  AddSystems<PostLogicGroup, S_StartSequence>(world);
}

}  // namespace Varnholt::Client
