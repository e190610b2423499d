#pragma once

#include "App/Common/Services/DiContext.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class World;
}
namespace Varnholt::Common {
struct DecorObjectConfig;
struct GrowingAnimationSettings;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Something on the map that only looks good. What moves on it has an Animator.
class DecorView final : public KW::MonoPoolableObject, public Common::IInjectable {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;
  // With `growsIn` the object grows out of the ground, otherwise it is there at once.
  void SetAndBindData(const Common::DecorObjectConfig& config, bool growsIn);

 private:
  void Inject(Common::DiContext& services) override;

  const Common::GrowingAnimationSettings* _settings = nullptr;
  Engine::Tween _growing;
};

struct C_DecorView {
  Engine::Ref<DecorView> View;
};

void AddDecorViewBuilder(Engine::World& world);

}  // namespace Varnholt::Client
