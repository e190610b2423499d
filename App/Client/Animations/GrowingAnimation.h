#pragma once

#include "Engine/Motion/Tween.h"

namespace Varnholt::Common {
struct GrowingAnimationSettings;
}

namespace Varnholt::Client {

// Lets an object shoot up out of the ground and bounce, until it has the given scale.
Engine::Tween GrowTo(Engine::SceneObject& object, const Common::GrowingAnimationSettings& settings,
                     float scale = 1);

}  // namespace Varnholt::Client
