#pragma once

#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Common {
struct MapPointConfig;
struct QuestPointerSettings;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// The arrow that bobs over a place where the quest leads.
class QuestPointerView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

  void SetData(const Common::MapPointConfig& point, const Common::QuestPointerSettings& settings);
  // Whether the arrow leads to a whole hex, and not to something on it.
  bool MarksHex() const { return _hexPointerView->IsActive(); }
  // The arrow goes while it would hide a fight.
  void MakeRoomForFight(bool isNear);

 private:
  Engine::Ref<Engine::SceneObject> _mesh;
  // Marks a whole hex.
  Engine::Ref<Engine::SceneObject> _hexPointerView;
  bool _isOverFight = false;
  Engine::Tween _idleAnimation, _shrinking;
};

struct C_QuestPointerView {
  Engine::Ref<QuestPointerView> View;
};

}  // namespace Varnholt::Client
