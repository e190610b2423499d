#pragma once

#include <vector>

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class CanvasGroup;
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt::Client {

// A place of the interface where rewards fly: a counter, or the button of what keeps them. There may be any
// number of them.
class RewardTarget final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The uppermost target that can be seen and takes the item: a window's counter comes before that of the
  // HUD. Null when there is none.
  static RewardTarget* Find(Common::ItemType item);

  // What the pictures land on.
  Engine::SceneObject& Goal() const { return _goal ? *_goal : Object(); }
  // Each flight calls Expect in advance and EndFlight when it is over, once.
  void Expect();
  void EndFlight();
  bool IsExpecting() const { return _flights > 0; }

 private:
  bool Takes(Common::ItemType item) const;
  bool CanBeSeen() const;
  void Fade(float alpha);

  std::vector<Common::ItemType> _items;
  // Whether everything that is gathered and made flies here, too, and all gear.
  bool _takesResources = false;
  Engine::Ref<Engine::SceneObject> _goal;
  // Only for targets above the windows: they are invisible until something flies there.
  Engine::Ref<Engine::CanvasGroup> _standIn;
  float _fadingTime = 0.3f;

  int _flights = 0;
  Engine::Tween _fading;
};

}  // namespace Varnholt::Client
