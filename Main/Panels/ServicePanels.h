#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Ui/Rect.h"
#include "Main/Panels/AdPanel.h"
#include "Main/Panels/PurchasePanel.h"

namespace Varnholt {

// What a phone's services put over the game. Here the game's own device does it.
class ServicePanels final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // From now on the player sees ads and confirms purchases. Without this call that happens only where a
  // script wants it.
  static void AskThePlayer(Engine::ServiceCalls& calls);

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

  Engine::Ref<AdPanel> _ad;
  Engine::Ref<PurchasePanel> _purchase;
  Engine::Ref<Engine::Rect> _banner;
};

}  // namespace Varnholt
