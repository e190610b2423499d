#pragma once

#include <functional>
#include <vector>

#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"
#include "Settings/AnimationSettings.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

class ResourceManager;

// Resources that fly through the world: from what was gathered to the hero, and from him to what he pays for.
// What flies is the prefab with the name of the item type, such as "Wood".
class ResourceAnimationManager final : public Common::IManager,
                                       public Common::IClientResettableModule,
                                       public Common::IInjectable {
 public:
  // Of many resources only some are seen to fly. When they are there, `arrived` is called once, with the
  // number of those.
  void PlayResourceAnimation(Common::ResourceAnimationType type, Engine::SceneObject& start,
                             Engine::SceneObject& end, const Common::ItemAmount& resource,
                             std::function<void(int count)> arrived = {});
  // Everything that flies arrives at once.
  void StopAllAnimations();
  void Reset() override { StopAllAnimations(); }

 private:
  void Inject(Common::DiContext& services) override;

  Engine::Tween Fly(Common::ResourceAnimationType type, Engine::SceneObject& piece, Engine::SceneObject& end);

  const Common::ResourceAnimationSettings* _settings = nullptr;
  ResourceManager* _resources = nullptr;
  std::vector<Engine::Tween> _flights;
};

}  // namespace Varnholt::Client
