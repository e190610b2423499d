#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/Routine.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class CellList;

// A button in the HUD for the first of the offers that are running, or for as many as the prefab says. An
// offer that says so also shows its popup when it begins.
class DynamicOfferButtonsPanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

  // Shows the popup of the first offer that wants to be seen when the game starts, and then calls `shown`.
  void ShowOfferAtStart(std::function<void()> shown);

 private:
  void OnFrame() override;
  void OnStatusChanged(Engine::Entity offer);
  void ShowRunningOffers();
  void ShowBegunOffer();
  // An offer that comes again and again leaves the player alone for a moment after each purchase.
  bool HasToWait(Engine::Entity offer) const;
  static bool IsPause();
  Engine::Routine ShowOne(std::function<void()> shown);

  Engine::Ref<CellList> _buttons;
  int _maxOfferIconsAmount = 4;

  Engine::Ref<Engine::World> _world;
  // The offers that have a button.
  std::vector<Engine::Entity> _shownOffers;
  Engine::Subscriptions _subscriptions;
  bool _isPause = false;
  // The id of the newest offer whose popup waits until the player is free, if need be on another map.
  std::string _begun;
  Engine::Routine _start;
};

}  // namespace Varnholt::Client
