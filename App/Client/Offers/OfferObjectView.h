#pragma once

#include "App/Client/InteractionAreas/InteractionAreaView.h"
#include "Engine/Motion/Routine.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// Something on the map that stands for an offer of the shop, and is there while the offer runs. The hero
// opens the offer by walking up to it, but not in passing.
class OfferObjectView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity object);
  // Show and Hide may be called again while the view is still growing or shrinking.
  void Show();
  void Hide();
  void OnDespawned() override;

 private:
  void ShowLabel(const std::string& offerId);
  void OnInteraction();
  Engine::Routine OpenIfHeStays();
  // The hero can touch and use the object exactly while it can be seen.
  void SetInUse(bool isInUse);

  Engine::Ref<Engine::SceneObject> _tooltip;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Image> _icon;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _object;
  InteractionAreaMark _area;
  Engine::Tween _growing;
  Engine::Subscription _interaction;
  Engine::Routine _opening;
};

void AddOfferObjectViewBuilder(Engine::World& world);
// Shows and hides these objects with their offers, but never on top of the hero.
void AddOfferObjectVisibility(Engine::World& world);

}  // namespace Varnholt::Client
