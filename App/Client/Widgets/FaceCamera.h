#pragma once

namespace Engine {
class SceneObject;
}

namespace Varnholt::Client {

// Turns a label on the map so that the player sees it from the front. A label that hangs on something that
// turns needs this call each time after that has turned.
void FaceCamera(Engine::SceneObject& label);

}  // namespace Varnholt::Client
