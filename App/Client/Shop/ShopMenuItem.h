#pragma once

#include "App/Client/Hud/MenuItem.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Image;
}

namespace Varnholt::Client {

// The way into the shop. It asks for attention while there is something for free that the player has not
// seen, and shows the best key that he has for a chest of gear.
class ShopMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override;
  void OnWorldReset() override;
  void OnClick() override;
  void ShowWhatWaits();
  bool IsSomethingFree() const;
  // None when the hero has no key.
  Common::ItemType FindBestKey() const;

  Engine::Ref<Engine::SceneObject> _keyBadge;
  Engine::Ref<Engine::Image> _keyIcon;

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
