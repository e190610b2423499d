#pragma once

#include <functional>
#include <string_view>

#include "Engine/Core/Subscription.h"

namespace Varnholt::Common {
class Inventory;
}

namespace Varnholt::Client {

enum class TriggerFires { Once, Always };

// Calls back whenever the inventory gets the token.
[[nodiscard]] Engine::Subscription TokenTrigger(Common::Inventory& inventory, std::string_view token,
                                                TriggerFires fires, std::function<void()> callback);

}  // namespace Varnholt::Client
