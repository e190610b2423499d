#pragma once

#include <optional>
#include <vector>

#include "Engine/Core/Signal.h"
#include "Engine/Records/Enum.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class SceneObject;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_ResourcePurchasing;
}

namespace Varnholt::Client {

class PurchaseButtonsView;

// What stands written over a chest: its reward, or how long it takes to fill again, or the ways to open it.
class ChestUIController final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  enum class Panel { Reward, Cooldown, Purchase };

  // True when the player wants to pay, false when he wants to watch an ad.
  Engine::Signal<bool> OnTookReward{"Chest reward taken"};

  void SetOffer(const Common::C_ResourcePurchasing& offer);
  void SetTimeLeft(float seconds);
  // The ways to open it would cover a hero who stands behind the chest, so they can also lie before it.
  void OfferBelow(bool isBelow);
  // Shrinks the panel that is shown, and then lets this one pop up.
  void Show(std::optional<Panel> panel);
  // Puts everything back at once, because the view may have belonged to another chest.
  void Reset();

 private:
  void OnCreated() override;
  void PopUp();
  Engine::SceneObject& ObjectOf(Panel panel) const;

  Engine::Ref<Engine::SceneObject> _reward, _cooldown;
  Engine::Ref<Engine::Text> _rewardCountText, _rewardCountWithCooldownText;
  Engine::Ref<Engine::Image> _rewardIcon, _rewardWithCooldownIcon;
  Engine::Ref<Engine::Text> _rewardCooldownText;
  Engine::Ref<PurchaseButtonsView> _purchase;
  // How much lower the panel is that lies before the chest, in units of the canvas.
  float _belowChest = 0;

  std::optional<Panel> _shown;
  Engine::Subscription _purchases;
};

}  // namespace Varnholt::Client
