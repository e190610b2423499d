#include "App/Client/RateUs/TokenTrigger.h"

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

Engine::Subscription TokenTrigger(Inventory& inventory, std::string_view token, TriggerFires fires,
                                  std::function<void()> callback) {
  const int awaited = TokenRegistry::GetIntToken(token);
  return inventory.OnDataItemAdded.Subscribe(
      [awaited, fires, callback = std::move(callback), hasFired = false](ItemType type, int value) mutable {
        if (type != ItemType::Token || value != awaited) return;
        if (std::exchange(hasFired, true) && fires == TriggerFires::Once) return;
        callback();
      });
}

}  // namespace Varnholt::Client
