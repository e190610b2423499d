#pragma once

#include "Engine/Services/ProductKind.h"

namespace Varnholt::Common {

using ProductType = Engine::ProductKind;

}  // namespace Varnholt::Common
