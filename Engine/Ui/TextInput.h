#pragma once

#include <string>

#include "Engine/Scene/Component.h"
#include "Engine/Ui/TouchHandlers.h"

namespace Engine {

class Record;
class Text;

// A line that can be written with a keyboard, once it has been tapped. Another tap elsewhere or the return
// key ends that. For tools of developers.
class TextInput final : public Component, public PressHandler {
 public:
  static const Engine::Record& Description();

  const std::string& GetText() const { return _text; }
  void SetText(const std::string& text);

 private:
  void OnCreated() override { ShowText(); }
  void OnFrame() override;
  void OnClicked(const Pointer& pointer) override;

  std::string Edited() const;
  void ShowText();

  Ref<Text> _label;
  std::string _text;
  bool _isWriting = false;
};

}  // namespace Engine
