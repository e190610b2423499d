#include "Main/Host/RealServices.h"

namespace Varnholt {

void ConnectServices(Engine::Application&) {}

}  // namespace Varnholt
