#pragma once

#include "App/Client/Shop/ShopBlockBase.h"
#include "Engine/Core/Signal.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct ToolConfig;
}

namespace Varnholt::Client {

class CellList;
class PriceButtonView;

// The next tier of a tool that the shop sells, leaving out one that a workbench is making. None when only the
// last tier is left: that one has to be made.
std::optional<int> GetToolTierForSale(Engine::World& world, const Common::ToolConfig& tool);

// The next tier of a tool, as a card.
class ToolUpgradeShopCellView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The player wants to buy the tool.
  Engine::Signal<> Chosen{"Tool chosen"};

  void SetData(Engine::World& world, const Common::ToolConfig& tool);
  void SetInteractable(bool isInteractable);
  Engine::SceneObject& Icon() const;

 private:
  void OnCreated() override;

  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _level;
  Engine::Ref<PriceButtonView> _buyButton;

  Engine::Subscriptions _clicks;
};

class ToolUpgradeShopBlockView final : public ShopBlockBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void ShowTools();
  void Buy(size_t index);

  Engine::Ref<CellList> _tools;
};

}  // namespace Varnholt::Client
