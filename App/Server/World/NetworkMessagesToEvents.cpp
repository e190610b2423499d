/*
 * Passes what a client reports on to the server's rules as events. One system takes four kinds of
 * network message; each handler copies the fields it needs into an event and publishes it through
 * the world's EventManager. The values go through unchanged, so whoever takes the event gets them
 * as the client sent them.
 */
#include "App/Server/World/NetworkMessagesToEvents.h"

#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/LockableEvents.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

class S_NetworkMessagesToEvents final : public S_MessageBase {
  using This = S_NetworkMessagesToEvents;

  void OnCreate() override {
    // The parameter type of a handler tells which message it is for; a new handler needs its line
    // here as well.
    On(&This::Interact);
    On(&This::FinishDialog);
    On(&This::Gather);
    On(&This::SeeHexRise);
  }

  void Interact(const InteractionWithObjectRequestNetworkMessage& message) {
    Publish(InteractionWithObjectEvent{message.ObjectFullIdTag});
  }
  void FinishDialog(const DialogFinishedNetworkMessage& message) {
    Publish(DialogFinishEvent{message.DialogId});
  }
  void Gather(const GatherDepositRequestNetworkMessage& message) {
    Publish(GatherResourceEvent{message.DepositEntityId, message.ItemAmount});
  }
  void SeeHexRise(const UnlockHexWithAnimationCompleteNetworkMessage& message) {
    Publish(UnlockHexWithAnimationEvent{message.EntityId});
  }

  template <class Event>
  void Publish(const Event& event) {
    Service<EventManager>().Publish(event);
  }
};

}  // namespace

void AddNetworkMessagesToEvents(Engine::World& world) {
  AddSystems<PreLogicGroup, S_NetworkMessagesToEvents>(world);
}

}  // namespace Varnholt::Server
