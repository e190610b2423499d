#include "App/Common/Messages/MessageDispatcher.h"

namespace Varnholt::Common {

void AMessageDispatcher::Dispatch() {
  for (const Waiting& waiting : std::exchange(_received, {})) waiting.Handler->Handle(waiting.Message);
}

}  // namespace Varnholt::Common
