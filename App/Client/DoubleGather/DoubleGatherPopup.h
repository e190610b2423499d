#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Text;
}

namespace Varnholt::Client {

class PurchaseButtonsView;
class TimerPanelView;

// Offers to gather twice as much for a while, for an ad or for a price. Then it tells how long that lasts.
class DoubleGatherPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnFrame() override;

  void StartByCurrency();
  void StartByAds();

  Engine::Ref<Engine::SceneObject> _notActivePanel, _activePanel;
  Engine::Ref<Engine::Text> _factor;
  Engine::Ref<PurchaseButtonsView> _purchaseButtonsView;
  Engine::Ref<TimerPanelView> _timerPanelView;
};

}  // namespace Varnholt::Client
