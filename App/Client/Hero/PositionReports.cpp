/*
 * Each time the system runs, it sends the server one message with the current position of each
 * entity that carries the synchronized-position tag.
 */
#include "App/Client/Hero/PositionReports.h"

#include "App/Adapter/IClientAdapter.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

class S_SendSynchronizedPositionsToServer final : public Engine::System {
  void OnUpdate() override {
    auto& server = *ServicesOf(GetWorld()).Get<IClientAdapter>();
    // The tag only filters and is not read. A position is sent even when it has not changed since
    // the last run.
    for (auto [object, id, transform] :
         GetWorld().Query<const C_EntityId, const C_Transform>().With<C_SynchronizedPositionTag>()) {
      server.ClientSendMessage(
          ChangeObjectPositionNetworkMessage{.EntityId = id.EntityId, .Position = transform.Position});
    }
  }
};

}  // namespace

void AddPositionReports(Engine::World& world) {
  AddSystems<PostLogicGroup, S_SendSynchronizedPositionsToServer>(world);
}

}  // namespace Varnholt::Client
