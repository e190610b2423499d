#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class TimerPanelView;

// The next gift that time brings: how long it takes, and then a button that claims it.
class TimerRewardPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnFrame() override;
  void SetReady(bool isReady);
  void ShowReward();
  void Claim();

  Engine::Ref<Engine::Image> _rewardIcon;
  Engine::Ref<Engine::Text> _rewardText;
  Engine::Ref<TimerPanelView> _timerPanelView;
  Engine::Ref<Engine::SceneObject> _closeButton, _shine;
  Engine::Ref<Engine::Button> _claimButton;

  bool _isReady = false;
  // True until the server has answered.
  bool _isClaiming = false;
};

}  // namespace Varnholt::Client
