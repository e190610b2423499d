#pragma once

#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {
struct C_CurrentContract;
}

namespace Varnholt::Client {

class ContractProgressView;
class ContractUIPanelView;

// What stands written over a workshop: a tag with its product and the progress, and the panel with what it
// offers in its place while the hero is there.
class ContractUIController final : public Engine::ListedComponent<ContractUIController> {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity workshop);
  void Reset();

 private:
  void OnFrame() override;

  void OnStateChanged();
  void ShowContract(const Common::C_CurrentContract& contract);
  void OnPurchasingChanged();
  void OnResourcePurchased();
  void OnInteractionChanged();
  void ShowPanel(bool isShown);
  void PlacePanel();
  void ShowProgress();
  void ShowQueue();
  void RequestStart(int count);
  void RequestPurchase(bool isPaid);

  bool HasAttention() const;
  // Whether the hero is there, and something can be ordered.
  bool CanOrder() const;
  float DistanceToHero() const;
  bool IsWorking() const;
  bool TakesOrders() const;
  // Whether the hero has what is made here, or a better tool.
  bool HasNothingBetter() const;
  // Whether this is a trader who has done his one trade, or has only an outfit that the hero has, too.
  bool IsClosed() const;
  // Whether the player is being told of a tool that this workbench has just made.
  bool IsNoticeShown() const;

  Engine::Ref<ContractUIPanelView> _panel;
  Engine::Ref<Engine::SceneObject> _panelPlace;
  Engine::Ref<ContractProgressView> _tag;
  // The progress within the panel. Only workshops that take orders while they work have it.
  Engine::Ref<ContractProgressView> _panelProgress;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _workshop;
  int _shownContract = -1;
  bool _hasRoomForContract = true;
  bool _isPanelShown = false;
  bool _hasAttention = true;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
