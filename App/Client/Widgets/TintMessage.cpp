#include "App/Client/Widgets/TintMessage.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

void ShowTintMessage(Engine::SceneObject& anchor, const std::string& text) {
  CloseTintMessage(anchor);
  Engine::SceneObject& message =
      Engine::Application::Current().GetAssets().Get<Engine::Prefab>("TintMessage")->Instantiate(anchor);
  message.FindInTree<Engine::Text>()->SetText(text);
  Engine::Sequence()
      .Append(Engine::ScaleTo(message, 1, 0.2).From(0.5f).Ease(Engine::Ease::OutBack))
      .Wait(1.65)
      .Append(Engine::ScaleTo(message, 0, 0.15).Ease(Engine::Ease::InQuad))
      .OnCompleted([&message] { message.Destroy(); })
      .TiedTo(message);
}

void CloseTintMessage(Engine::SceneObject& anchor) {
  if (Engine::SceneObject* const message = anchor.FindByPath("TintMessage")) message->DestroyNow();
}

void ShowNotice(std::string_view textKey) {
  if (const auto* const scene = ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>())
    ShowTintMessage(*scene->Notices, ManagerFactory::Get<LocalizationManager>().GetUIText(textKey));
}

}  // namespace Varnholt::Client
