#pragma once

#include "App/Client/Teleports/TeleportView.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

// A gate that opens with other objects of the map, and has a lamp for each share of them that is open. One
// that costs goods has all lamps on once it is paid.
class TeleportWithUnlockProgressView final : public TeleportView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity teleport) override;

 private:
  void ShowLockState(bool isUnlocked) override;
  void ShowProgress(Engine::World& world, const std::vector<Common::ItemAmount>& requirements);
  void ShowShare(size_t open, size_t all);

  // The lamps, in the order in which they go on.
  std::vector<Engine::Ref<Engine::Model>> _indicators;
  Engine::AssetRef<Engine::Material> _accessDeniedMaterial, _accessGrantedMaterial;

  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
