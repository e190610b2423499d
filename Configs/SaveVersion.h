#pragma once

namespace Varnholt::Common {

// What the newest migration brings saves to. A game with a lower content version would run it over its own.
constexpr int SaveVersion = 511;

}  // namespace Varnholt::Common
