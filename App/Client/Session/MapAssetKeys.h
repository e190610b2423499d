#pragma once

#include <set>
#include <string>

namespace Varnholt::Common {
struct GameSerializable;
}

namespace Varnholt::Client {

// The assets that the views of the saved map need.
std::set<std::string> CollectMapAssetKeys(const Common::GameSerializable& save);

}  // namespace Varnholt::Client
