#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

struct ChestKeyInfoData {
  Common::ItemType KeyType{};
};

// Tells which chest a key opens.
class ChestKeyInfoPopup final : public WindowWith<ChestKeyInfoData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<Engine::Button> _okButton;
  Engine::Ref<Engine::Image> _keyIcon, _chestIcon;
  Engine::Ref<Engine::Text> _title, _description;
};

}  // namespace Varnholt::Client
