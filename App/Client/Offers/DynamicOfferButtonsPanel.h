#pragma once

#include <functional>
#include <vector>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/Routine.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

class CellList;

// A button in the HUD for each of the offers that are running, as many as there is room for. An offer that
// says so also shows its popup when it begins.
class DynamicOfferButtonsPanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

  // Shows the popups of the offers that want to be seen when the game starts, one after the other, and then
  // calls `shown`.
  void ShowOffersAtStart(std::function<void()> shown);

 private:
  void OnStatusChanged(Engine::Entity offer);
  void ShowRunningOffers();
  // An offer that comes again and again leaves the player alone for a moment after each purchase.
  bool HasToWait(Engine::Entity offer) const;
  Engine::DateTime EndOfPause() const;
  Engine::Routine ShowAfterPause(Engine::Entity offer);
  void ShowAtItsStart(Engine::Entity offer);
  Engine::Routine ShowOneByOne(std::function<void()> shown);

  Engine::Ref<CellList> _buttons;
  int _maxOfferIconsAmount = 4;

  Engine::Ref<Engine::World> _world;
  // The offers that have a button.
  std::vector<Engine::Entity> _shownOffers;
  Engine::Subscriptions _subscriptions;
  Engine::Routine _pause, _start;
};

}  // namespace Varnholt::Client
