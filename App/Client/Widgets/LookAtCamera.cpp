/*
 * Turns _obj to the camera each frame, or its own object if _obj is not set.
 */
#include "App/Client/Widgets/LookAtCamera.h"

#include "App/Client/Widgets/FaceCamera.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(LookAtCamera, .Optional("_obj"), _obj);

void LookAtCamera::OnFrame() {
  FaceCamera(_obj ? *_obj : Object());
}

}  // namespace Varnholt::Client
