#pragma once

#include "Engine/Assets/AssetRef.h"
#include "KW/Pooling/MonoPoolableObject.h"
#include "Vocabulary/C_Transform.h"

namespace Engine {
class Prefab;
}

namespace Varnholt::Client {

// A projectile as it is seen: a flash where it starts, and a burst where it ends.
class ProjectileView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void Start(const Common::C_Transform& place);
  void Follow(const Common::C_Transform& place);
  // Shows the impact, and gives the view back to its pool.
  void End();

 private:
  Engine::AssetRef<Engine::Prefab> _muzzleFlare, _impact;
};

}  // namespace Varnholt::Client
