#include "App/Client/Windows/MessagePopup.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {
namespace {

std::string UIText(std::string_view key) {
  return Common::ManagerFactory::Get<LocalizationManager>().GetUIText(key);
}

}  // namespace

DESCRIBE_WITH(MessagePopup, .Inherits<WindowBase>(), _title, _text, _icon, _closeButton, _answers);
DESCRIBE_COMPONENT_WITH(ErrorPopup, .Inherits<MessagePopup>());
DESCRIBE_COMPONENT_WITH(ConfirmationPopup, .Inherits<MessagePopup>());
DESCRIBE_COMPONENT_WITH(TextInfoPopup, .Inherits<MessagePopup>());

Message ConfirmationPopup::Question(std::function<void()> confirmed) {
  return {.Title = UIText("warning"),
          .Text = UIText("confirmation_dialog_text"),
          .Answers = {{UIText("yes"), std::move(confirmed)}, {UIText("no")}}};
}

void MessagePopup::OnOpened() {
  const Message& message = GetData();
  _title->SetText(message.Title);
  _text->SetText(message.Text);
  _icon->Object().SetActive(!message.Icon.empty());
  if (!message.Icon.empty()) {
    _icon->SetSprite(Engine::Application::Current().GetAssets().Get<Engine::Sprite>(message.Icon));
  }
  _closeButton->Object().SetActive(message.CanBeDismissed);

  std::vector<Message::Answer> answers = message.Answers;
  if (answers.empty()) answers.push_back({UIText("ok")});
  for (size_t i = 0; i < _answers.size(); ++i) {
    _answers[i]->Object().SetActive(i < answers.size());
    // One of two answers gives something up. A single one is as quick as closing.
    _answers[i]->SetWeighty(answers.size() > 1);
    if (i < answers.size()) ShowAnswer(*_answers[i], answers[i]);
  }
}

void MessagePopup::ShowAnswer(Engine::Button& button, const Message::Answer& answer) {
  button.Object().FindInTree<Engine::Text>()->SetText(answer.Text);
  Subscriptions += button.Clicked.Subscribe([this, answer] {
    if (!answer.LeavesPopupOpen) Close();
    if (answer.Chosen) answer.Chosen();
  });
}

void MessagePopup::OnCloseClicked() {
  if (!GetData().CanBeDismissed) return;
  // The callback is copied, because it may open this popup with another message.
  const std::function<void()> dismissed = GetData().Dismissed;
  Close();
  if (dismissed) dismissed();
}

}  // namespace Varnholt::Client
