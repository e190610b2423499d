#pragma once

#include <vector>

#include "Engine/Scene/Component.h"
#include "Vocabulary/ItemType.h"

namespace Engine {
class Record;
}

namespace Varnholt::Client {

// Where rewards fly that the HUD does not count, such as tools to the button of the backpack.
class RewardTarget final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  bool Takes(Common::ItemType item) const;

 private:
  std::vector<Common::ItemType> _items;
};

}  // namespace Varnholt::Client
