#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class World;
}  // namespace Engine

namespace Varnholt::Client {

// What a caster has left on the ground. Its prefab has the name of the effect and shows one of radius 1.
class CastedEffectView final : public Engine::Component {
 public:
  static const Engine::Record& Description();
};

struct C_CastedEffectView {
  static constexpr auto Kind = Engine::Cleanup;
  Engine::Ref<CastedEffectView> View;
};

void AddCastedEffectViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client
