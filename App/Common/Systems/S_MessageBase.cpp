#include "App/Common/Systems/S_MessageBase.h"

#include "Engine/Core/Log.h"

namespace Varnholt::Common {

void S_MessageBase::HandleMessages() {
  // The list is emptied first, so messages that arrive during the handling wait for the next call.
  for (const std::function<void()>& handle : std::exchange(_waiting, {})) Engine::Guard(Name(), handle);
}

}  // namespace Varnholt::Common
