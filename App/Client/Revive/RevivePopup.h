#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class PurchaseButtonsView;
class TimerPanelView;

// The hero has fallen. He goes on at the map's base for nothing, or gets up where he lies, for a price or an
// ad, and is stronger for a while. The popup stays until the player has chosen.
class RevivePopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnCloseClicked() override {}
  void ShowBonus();

  void RespawnOnBase();
  void RespawnHereByCurrency();
  void RespawnHereByAds();

  Engine::Ref<Engine::Button> _spawnOnBaseButton;
  Engine::Ref<PurchaseButtonsView> _spawnHereButtons;
  // All that is there only if he gets a bonus.
  std::vector<Engine::Ref<Engine::SceneObject>> _bonus;
  Engine::Ref<Engine::Text> _bonusDescriptionText;
  Engine::Ref<Engine::Image> _bonusIcon;
  Engine::Ref<TimerPanelView> _bonusTime;
};

}  // namespace Varnholt::Client
