#pragma once

#include "Engine/Core/Color.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Image;
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// An item of a price. Its amount is coloured when the hero has less.
class ToolRequirementView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(Common::ItemType item, const std::string& amount, bool isAvailable);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _amount;
  Engine::Color _availableColor, _unavailableColor;
};

}  // namespace Varnholt::Client
