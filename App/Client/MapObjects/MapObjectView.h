#pragma once

#include "App/Client/InteractionAreas/InteractionAreaView.h"
#include "Engine/Motion/Tween.h"

namespace Varnholt::Client {

// The view of something that the hero uses. It stands where the object does, marks the place from which it is
// used, and hears when he comes and goes.
class MapObjectView : public KW::MonoPoolableObject {
 public:
  void OnDespawned() override;
  // Lets the view shoot up out of the ground.
  Engine::Tween Appear();

 protected:
  // To be called last when a view is set up, because the hero may be there already.
  void Bind(Engine::World& world, Engine::Entity object);
  void Bind(Engine::World& world, Engine::Entity object, const Common::InteractionAreaConfig& area);

  virtual void OnHeroCame() {}
  virtual void OnHeroLeft() {}

  // Null while the view belongs to no object.
  Engine::World* GetWorld() const { return _world.Get(); }
  Engine::Entity MapObject() const { return _object; }

  // What the view listens to until it goes back to the pool.
  Engine::Subscriptions Subscriptions;

 private:
  void OnInteractionChanged();
  void FollowObject();

  Engine::Ref<Engine::World> _world;
  Engine::Entity _object;
  bool _isHeroHere = false;
  Engine::Tween _way;
  InteractionAreaMark _area;
};

}  // namespace Varnholt::Client
