#pragma once

#include "App/Client/Shop/ShopBlockBase.h"

namespace Engine {
class Button;
class Image;
}  // namespace Engine

namespace Varnholt::Common {
struct SkinConfig;
}

namespace Varnholt::Client {

class CellList;

// Leads from the shop to the subscription. Only players to whom that is offered see the block.
class VIPCardShopBlock final : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  // Null hides the outfit: not every club has one.
  void ShowSkin(const Common::SkinConfig* skin);

  Engine::Ref<CellList> _rewards;
  Engine::Ref<Engine::Button> _getButton, _skinButton;
  Engine::Ref<Engine::Image> _skinIcon;
};

}  // namespace Varnholt::Client
