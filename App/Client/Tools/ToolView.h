#pragma once

#include "Engine/Motion/Trail.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

// A tool in the hero's hand.
class ToolView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetTrailVisibility(bool isVisible) { _trail->SetEmitting(isVisible); }

 private:
  Engine::Ref<Engine::Trail> _trail;
};

struct C_ToolView {
  Engine::Ref<ToolView> View;
};

void AddToolViewBuilder(Engine::World& world);
// The hero's choice of a tool, better tools from the server, and what is seen of them.
void AddToolSystems(Engine::World& world);

}  // namespace Varnholt::Client
