#pragma once

#include "App/Common/Messages/MessageDispatcher.h"

namespace Varnholt::Common {

// Delivers what has been sent to one side, however many dispatches the road takes, but no replies.
void DeliverAll(AMessageDispatcher& dispatcher);

}  // namespace Varnholt::Common
