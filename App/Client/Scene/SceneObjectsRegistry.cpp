/*
 * Describes the reference fields of SceneObjectsRegistry to the engine. The list names all ten of
 * them, so a new field has to be added here as well to be described.
 */
#include "App/Client/Scene/SceneObjectsRegistry.h"

#include "App/Client/Input/Joystick.h"
#include "App/Client/LoadingScreen/FaderView.h"
#include "App/Client/LoadingScreen/LoadingScreenView.h"
#include "App/Client/Scene/MapView.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "KW/Pooling/PrefabPoolInstaller.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(SceneObjectsRegistry, MapView, PrefabPoolInstaller, HUD, Windows, FlyingRewards, Notices,
                   LockPanel, Joystick, LoadingScreen, FaderView);

}  // namespace Varnholt::Client
