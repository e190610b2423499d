#pragma once

#include <string>
#include <string_view>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class CanvasGroup;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// A finger that taps on what the player shall touch. It lies in the prefab of that thing, unseen until a
// tutorial calls for it by its id. If the player does not follow it for a while, he knows already, and the
// finger rests until it is called again. One that only comes daily is seen once a day, however often it is
// called.
class TutorialFingerView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Shows the first finger with this id whose surroundings are active. Gives whether there is one.
  static bool ShowFinger(std::string_view id);
  static void HideAllFingers();

  void SetId(const std::string& id) { _id = id; }
  const std::string& Id() const { return _id; }
  void Show();
  void Hide();

 private:
  void OnEnabled() override { Hide(); }
  void OnFrame() override;
  void SetSeen(bool isSeen);

  std::string _id;
  bool _onlyDaily = false;
  Engine::Ref<Engine::SceneObject> _handler, _finger;
  // Spreads from the tip with each tap.
  Engine::Ref<Engine::CanvasGroup> _ring;
  Engine::Tween _fingerSequence;
  // Whether it could be seen at the last look.
  bool _isFree = false;
  double _secondsToNextLook = 0;
  double _secondsSeen = 0;
};

}  // namespace Varnholt::Client
