#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// What a popup says, and what the player may answer.
struct Message {
  struct Answer {
    std::string Text;
    std::function<void()> Chosen = {};
    // It can be chosen again.
    bool LeavesPopupOpen = false;
  };

  std::string Title, Text;
  // The key of a sprite, or empty.
  std::string Icon = {};
  // The first is the one that the popup suggests. Two at most; without any there is an "OK".
  std::vector<Answer> Answers = {};
  // By the close button or a tap beside the popup, without an answer.
  bool CanBeDismissed = true;
  std::function<void()> Dismissed = {};
};

// What all popups that only say something have in common. They need no world. Each class may be open beside
// the others.
class MessagePopup : public WindowWith<Message> {
 public:
  static const Engine::Record& Description();

 protected:
  void OnOpened() override;

 private:
  void OnCloseClicked() override;
  void ShowAnswer(Engine::Button& button, const Message::Answer& answer);

  Engine::Ref<Engine::Text> _title, _text;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Button> _closeButton;
  std::vector<Engine::Ref<Engine::Button>> _answers;
};

// Something has failed, and the game goes on.
class ErrorPopup final : public MessagePopup {
 public:
  static const Engine::Record& Description();
};

// A question before something that cannot be taken back.
class ConfirmationPopup final : public MessagePopup {
 public:
  static const Engine::Record& Description();

  // "Are you sure?"
  static Message Question(std::function<void()> confirmed);
};

class TextInfoPopup final : public MessagePopup {
 public:
  static const Engine::Record& Description();
};

}  // namespace Varnholt::Client
