#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Button;
class CanvasGroup;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// The rewards of each day of a subscription, to be claimed here. Missed days add up.
class SubscriptionDailyRewardPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void OnClosed() override { _collecting.CompleteAndKill(); }
  void Claim();
  Engine::Tween PlayClaimed();

  Engine::Ref<Engine::Text> _descriptionText;
  Engine::Ref<CellList> _cells;
  Engine::Ref<Engine::Button> _claimButton;
  Engine::Ref<Engine::CanvasGroup> _collectedText;

  Engine::Tween _collecting;
};

}  // namespace Varnholt::Client
