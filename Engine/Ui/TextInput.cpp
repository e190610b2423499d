#include "Engine/Ui/TextInput.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Text.h"

namespace Engine {
namespace {

// One character is up to four bytes long; all but the first begin with the bits 10.
void DropLastCharacter(std::string& text) {
  while (!text.empty() && (text.back() & 0xC0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace

DESCRIBE_COMPONENT(TextInput, _label, _text);

void TextInput::SetText(const std::string& text) {
  _text = text;
  ShowText();
}

void TextInput::ShowText() {
  _label->SetText(_isWriting ? _text + "|" : _text);
}

void TextInput::OnClicked(const Pointer&) {
  _isWriting = true;
  ShowText();
}

std::string TextInput::Edited() const {
  Application& application = Application::Current();
  const Keys& keys = application.GetKeys();
  std::string text = _text;
  for (const char letter : keys.Written()) {
    if (letter == '\b') {
      DropLastCharacter(text);
    } else {
      text += letter;
    }
  }
  if (keys.IsPressed("v") && keys.IsHeld("left ctrl")) text += application.GetClipboard().Text();
  return text;
}

void TextInput::OnFrame() {
  if (!_isWriting) return;
  Application& application = Application::Current();
  const std::vector<Touch>& touches = application.GetTouches().Current();
  const bool isTouched = std::any_of(touches.begin(), touches.end(),
                                     [](const Touch& touch) { return touch.Phase == TouchPhase::Began; });
  _isWriting = !isTouched && !application.GetKeys().IsPressed("return");
  SetText(Edited());
  if (_isWriting) application.GetKeys().Edit(_text);
}

}  // namespace Engine
