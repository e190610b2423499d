#include "App/Common/Components/Values.h"

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

template <>
DESCRIBE(CalculatedValue<int>, Value);
template <>
DESCRIBE(CalculatedValue<float>, Value);

}  // namespace Varnholt::Common
