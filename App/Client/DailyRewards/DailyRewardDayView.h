#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class SceneObject;
class Slab;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class DailyRewardItemView;

// A day of the calendar: its place on the way through the cycle, with the reward for everyone above and that
// of the golden pass below.
class DailyRewardDayView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Days count from 0.
  void SetDay(int day, int currentDay, int count);
  DailyRewardItemView& Free() const { return *_free; }
  DailyRewardItemView& Paid() const { return *_paid; }

 private:
  Engine::Ref<DailyRewardItemView> _free, _paid;
  Engine::Ref<Engine::Text> _dayNumberText;
  Engine::Ref<Engine::SceneObject> _currentDay, _passedDay, _futureDay;
  // The way from the day before, and to the next one: where the player has come along it is lit.
  Engine::Ref<Engine::SceneObject> _wayHere, _wayOn, _litWayHere, _litWayOn;
};

}  // namespace Varnholt::Client
