#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
class Image;
class LayoutElement;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// A language, with its flag and in its own words.
class LanguageButtonView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(int localeIdx);
  void SetInteractable(bool isInteractable);
  Engine::Signal<>& Clicked() const;

 private:
  Engine::Ref<Engine::Button> _button;
  // `_nameImage` is a picture of the name, for languages whose letters no font has.
  Engine::Ref<Engine::Image> _flag, _nameImage;
  Engine::Ref<Engine::Text> _name;
};

// Another language loads the map anew, so the player is asked first.
class LanguageSelectionPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<Engine::LayoutElement> _list;
  Engine::Ref<CellList> _languages;
};

}  // namespace Varnholt::Client
