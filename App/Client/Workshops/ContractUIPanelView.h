#pragma once

#include <vector>

#include "Engine/Core/Signal.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class Record;
class SceneObject;
class Slider;
class Text;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct ContractConfig;
struct C_ResourcePurchasing;
struct C_ResourcePurchasingAnimation;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class ContractRequirementView;
class PurchaseButtonsView;

// How many contracts the slider suggests at first: this share of what the hero can afford.
int SuggestContracts(int affordable, float share);

// What a workshop makes, what that takes, and a button to begin. With a slider, several can be ordered at
// once. What is missing can be bought.
class ContractUIPanelView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // How many contracts the player wants; 0 when the hero lacks something even for one.
  Engine::Signal<int> OnContractRequest{"Contract request"};
  // True when the player wants to pay, false when he wants to watch an ad.
  Engine::Signal<bool> OnPurchase{"Contract purchase"};

  // The world must stay for as long as the panel is used. False when the contract asks for more than there is
  // room for: nobody shall pay what he does not see.
  bool SetData(Engine::World& world, const Common::ContractConfig& contract);
  void DisplayResourcePurchasingData(const Common::C_ResourcePurchasing& offer);
  // What was bought flies from the button that was pressed to its counter.
  void ShowPurchase(const Common::C_ResourcePurchasingAnimation& purchase);
  // The slider follows what the hero has again, until the player moves it.
  void ForgetChoice() { _hasChosen = false; }
  // To be called when the hero has more or less than before.
  void OnAvailableAmountChanged();

  // Notices pop up over this button.
  Engine::SceneObject& StartButton() const;

 private:
  void OnCreated() override;
  void OnSliderMoved();
  int ChosenCount() const;
  void ShowAmounts();

  Engine::Ref<Engine::Image> _rewardIcon;
  Engine::Ref<Engine::Text> _rewardText;
  std::vector<Engine::Ref<ContractRequirementView>> _requirements;
  Engine::Ref<Engine::Button> _startButton;
  Engine::Ref<Engine::Slider> _contractAmountSlider;
  // Each arrow is seen while the slider can move in its direction.
  Engine::Ref<Engine::SceneObject> _sliderLeftArrow, _sliderRightArrow;
  Engine::Ref<PurchaseButtonsView> _purchaseButtons;

  const Common::ContractConfig* _contract = nullptr;
  Engine::World* _world = nullptr;
  int _possible = 0;
  // The player has moved the slider, so the panel no longer moves it by itself.
  bool _hasChosen = false;
  int _shownCount = 1;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
