#pragma once

#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class Button;
class CanvasGroup;
class Image;
class Record;
class SceneObject;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_DailyRewardCurrentCycle;
struct C_DayReward;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// A reward of the calendar. When its day has come, a tap collects it. Only a tap on the picture of an outfit
// or a key tells at any time what that is good for.
class DailyRewardItemView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::C_DayReward& day, const Common::C_DailyRewardCurrentCycle& cycle);
  // To be called when the server has granted the reward.
  void PlayCollected();

 private:
  void OnCreated() override;
  void OnDisabled() override { _collecting.CompleteAndKill(); }
  void Collect();
  void ShowInfo() const;

  Engine::Ref<Engine::Button> _collectButton, _infoButton;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _countText;
  // What is seen of a reward that waits, that has been collected, and that only the golden pass brings.
  Engine::Ref<Engine::SceneObject> _collect, _check, _lock;
  Engine::Ref<Engine::CanvasGroup> _reward;

  std::string _id;
  Common::ItemAmount _item;
  // Keeps a second tap from asking for the same reward again.
  bool _isCollecting = false;
  Engine::Tween _collecting;
  Engine::Subscriptions _clicks;
};

}  // namespace Varnholt::Client
