#pragma once

#include "Engine/Motion/Trail.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class ParticleEmitter;
class World;
}  // namespace Engine
namespace Varnholt::Common {
struct ToolViewSettings;
}

namespace Varnholt::Client {

// A tool in the hero's hand.
class ToolView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void PrepareView(const Common::ToolViewSettings& colors);
  // Shows or hides the trail and the sparks of a swing.
  void SetTrailVisibility(bool isVisible);

 private:
  void OnDisabled() override { _isTrailVisible = false; }

  Engine::Ref<Engine::Trail> _trail;
  // Sparks of the whole tool, and of its edge.
  Engine::Ref<Engine::ParticleEmitter> _full, _border;
  bool _isTrailVisible = false;
};

// Stands on the entity of each of the hero's tools, but for the universal one, which belongs to the double
// gathering.
struct C_ToolView {
  Engine::Ref<ToolView> View;
};

void AddToolViewBuilder(Engine::World& world);
// The hero's choice of a tool, better tools from the server, and what is seen of them.
void AddToolSystems(Engine::World& world);

}  // namespace Varnholt::Client
