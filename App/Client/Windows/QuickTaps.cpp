#include "App/Client/Windows/QuickTaps.h"

#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/Ui/ButtonDelay.h"
#include "Engine/Ui/CanvasGroup.h"

namespace Varnholt::Client {

void IgnoreQuickTaps() {
  const auto* const scene = Common::ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  Engine::CanvasGroup* const windows = scene ? scene->Windows->Find<Engine::CanvasGroup>() : nullptr;
  if (!windows) return;
  const auto takeTaps = [windows](bool isOn) { return [windows, isOn] { windows->SetInteractable(isOn); }; };
  Engine::StartRoutine(windows->Object(), Engine::WaitCommonButtonDelay(takeTaps(false), takeTaps(true)));
}

}  // namespace Varnholt::Client
