#pragma once

#include "App/Client/Hud/MenuItem.h"

namespace Varnholt::Client {

// The way into the shop. It asks for attention while there is something for free that the player has not
// seen.
class ShopMenuItem final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override;
  void OnWorldReset() override { _world = nullptr; }
  void OnClick() override;
  void ShowWhatIsFree();
  bool IsSomethingFree();

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
