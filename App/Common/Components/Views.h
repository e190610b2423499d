#pragma once

#include <functional>
#include <glm/vec3.hpp>

#include "Engine/Ecs/ComponentKind.h"
#include "Engine/Motion/Tween.h"

// What the client needs on an object to show it. Both worlds are built alike, so the server's objects have
// these too; it leaves them alone.
namespace Varnholt::Common {

// On while the object's view is being loaded.
struct C_WaitViewTag {
  static constexpr auto Kind = Engine::Enableable;
};
// On while the object waits for its turn to appear, or to open.
struct C_ClientShowTrackTag {
  static constexpr auto Kind = Engine::Enableable;
};
struct C_ClientUnlockTrackTag {
  static constexpr auto Kind = Engine::Enableable;
};
// A platform that is never seen, because nothing can be paid into it.
struct C_HiddenUnlocker {};

// While one of these is on, the camera looks at the entity. A temporary target comes before a static one.
struct C_CameraStaticTarget {
  static constexpr auto Kind = Engine::Enableable;
  glm::vec3 Offset{0};
};
struct C_CameraTemporaryTarget {
  static constexpr auto Kind = Engine::Class | Engine::Enableable;
  glm::vec3 Offset{0};
  // Seconds.
  float Duration = 0;
  std::function<void()> OnFinishLook;
  Engine::Tween Sequence;
};

}  // namespace Varnholt::Common
