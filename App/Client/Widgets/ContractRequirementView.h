#pragma once

#include <map>

#include "Engine/Core/Color.h"
#include "Engine/Scene/Component.h"
#include "Settings/UISettings.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Image;
class Record;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct ItemAmountSerializable;
}

namespace Varnholt::Client {

// One thing that a contract asks for.
class ContractRequirementView final : public Engine::Component {
 public:
  using Style = std::map<Common::ContractRequirementState, Engine::Color>;

  static const Engine::Record& Description();

  // The text's colour tells whether the hero has enough.
  void SetStyle(const Style& style) { _style = &style; }
  void SetData(const Common::ItemAmountSerializable& requirement);
  // Shows what so many contracts take, several in short: "x2.5 K".
  void SetContracts(int count);
  Common::ContractRequirementState CompareAndColor(int owned);

 private:
  Engine::Ref<Engine::Text> _requiredAmountText;
  Engine::Ref<Engine::Image> _icon;
  Common::ItemType _item{};
  int _requiredAmount = 0;
  const Style* _style = nullptr;
};

}  // namespace Varnholt::Client
