#pragma once

namespace Varnholt::Common {

// The version to which the newest migration brings saves. A game with a lower content version would run it
// over its own.
constexpr int SaveVersion = 513;

}  // namespace Varnholt::Common
