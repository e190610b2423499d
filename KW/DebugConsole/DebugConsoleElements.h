#pragma once

#include <functional>
#include <string>

#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Record;
class SceneObject;
class Text;
class TextInput;
}  // namespace Engine

namespace KW {

// A row of the debug console. Rows that show a value read it again each time they come into view, and never
// in between.
class DebugConsoleElement : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetLabel(const std::string& text);

 private:
  Engine::Ref<Engine::Text> _label;
};

class DebugConsoleButton final : public DebugConsoleElement {
 public:
  static const Engine::Record& Description();

  void SetAction(std::function<void()> action);
  // Marks the button as that of the open tab.
  void SetFocused(bool isFocused);

 private:
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::SceneObject> _focusElement;
  Engine::Subscription _clicks;
};

// A text to be written, and a button that hands it over.
class DebugConsoleInputButton final : public DebugConsoleElement {
 public:
  static const Engine::Record& Description();

  void SetAction(std::function<void(const std::string& text)> action);
  void SetInputField(const std::string& text);

 private:
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::TextInput> _inputField;
  Engine::Subscription _clicks;
};

class DebugConsoleToggleButton final : public DebugConsoleElement {
 public:
  static const Engine::Record& Description();

  // The action gets the new state.
  void SetAction(std::function<void(bool isOn)> action);
  void SetFunc(std::function<bool()> read);
  bool State() const { return _state; }
  void SetState(bool isOn);

 private:
  void OnEnabled() override;

  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::SceneObject> _toggleIndicator;
  bool _state = false;
  std::function<bool()> _read;
  Engine::Subscription _clicks;
};

class DebugConsoleInfo final : public DebugConsoleElement {
 public:
  static const Engine::Record& Description();

  void SetFunc(std::function<std::string()> read);

 private:
  void OnEnabled() override;

  std::function<std::string()> _read;
};

// A value that a button puts on the clipboard.
class DebugConsoleCopy final : public DebugConsoleElement {
 public:
  static const Engine::Record& Description();

  void SetFunc(std::function<std::string()> read) { _read = std::move(read); }

 private:
  void OnCreated() override;
  void OnEnabled() override;

  Engine::Ref<Engine::Text> _text;
  Engine::Ref<Engine::Button> _button;
  std::function<std::string()> _read;
  Engine::Subscription _clicks;
};

}  // namespace KW
