#pragma once

#include "App/Common/Services/DiContext.h"
#include "Configs/Colliders/ColliderConfig.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Varnholt::Client {

// Marks on the ground where the hero uses an object. Each type of area has its prefab in the MapSettings.
class InteractionAreaView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::InteractionAreaConfig& config);

 private:
  Engine::Ref<Engine::SceneObject> _areaTransform;
};

// The mark of one object, for as long as the object can be used. It belongs to the object's view.
class InteractionAreaMark {
 public:
  ~InteractionAreaMark() { Clear(); }

  void Bind(Engine::World& world, Engine::Entity object, Engine::SceneObject& parent,
            const Common::InteractionAreaConfig& config);
  void Clear();

 private:
  Engine::Subscription _areaChanged;
  Engine::Ref<InteractionAreaView> _view;
};

}  // namespace Varnholt::Client
