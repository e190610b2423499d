#include "Main/Host/RealServices.h"

#include "Engine/App/Application.h"

namespace Varnholt {

void ConnectServices([[maybe_unused]] Engine::Application& application) {}

}  // namespace Varnholt
