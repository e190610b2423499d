#include "App/Client/RewardAnimations/RewardTarget.h"

#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(RewardTarget, _items);

bool RewardTarget::Takes(Common::ItemType item) const {
  return std::find(_items.begin(), _items.end(), item) != _items.end();
}

}  // namespace Varnholt::Client
