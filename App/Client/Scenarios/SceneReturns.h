#pragma once

#include <memory>

namespace Varnholt::Common {
struct ScenarioConfig;
}

namespace Varnholt::Client {

// A scene may take from the player the picture, the camera, the hero, the HUD and the touches. This one also
// gives back whatever `scene` forgets.
std::shared_ptr<const Common::ScenarioConfig> GiveAllBackAtEnd(const Common::ScenarioConfig& scene);

}  // namespace Varnholt::Client
