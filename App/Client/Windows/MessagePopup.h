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
    // The popup stays open, and the answer can be chosen again.
    bool LeavesPopupOpen = false;
  };

  std::string Title, Text;
  // The key of a sprite, or empty.
  std::string Icon = {};
  // The first is the one that the popup suggests. Two at most; without any there is an "OK".
  std::vector<Answer> Answers = {};
  // Whether the close button, or a tap beside the popup, closes it without an answer.
  bool CanBeDismissed = true;
  std::function<void()> Dismissed = {};
};

// The base of all popups that only say something. They need no world. Popups of different classes may be open
// at once.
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
