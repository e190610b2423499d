#include "App/Client/Widgets/TintMessage.h"

#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

void ShowTintMessage(Engine::SceneObject& anchor, const std::string& text) {
  CloseTintMessage(anchor);
  Engine::SceneObject& message =
      Engine::Application::Current().GetAssets().Get<Engine::Prefab>("TintMessage")->Instantiate(anchor);
  message.FindInTree<Engine::Text>()->SetText(text);
  Engine::Sequence()
      .Append(Engine::ScaleTo(message, 1, 0.5).From(0))
      .Wait(1)
      .Append(Engine::ScaleTo(message, 0, 0.5))
      .OnCompleted([&message] { message.Destroy(); })
      .TiedTo(message);
}

void CloseTintMessage(Engine::SceneObject& anchor) {
  if (Engine::SceneObject* const message = anchor.FindByPath("TintMessage")) message->DestroyNow();
}

}  // namespace Varnholt::Client
