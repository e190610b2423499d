#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class ScrollView;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_DayReward;
}

namespace Varnholt::Client {

class CellList;
class DailyRewardItemView;

// The calendar: a column for each day of the cycle, in which rewards are collected.
class DailyRewardWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void ShowDays();
  void ShowToday();
  int CountDays() const;
  DailyRewardItemView& ViewOf(const Common::C_DayReward& day) const;

  Engine::Ref<CellList> _days;
  Engine::Ref<Engine::ScrollView> _scrollRect;
  Engine::Ref<Engine::Text> _dayText;
  // Opens the popup that sells the golden pass.
  Engine::Ref<Engine::Button> _activateButton;
  Engine::Ref<Engine::SceneObject> _paidActivated, _paidInactivated;
};

}  // namespace Varnholt::Client
