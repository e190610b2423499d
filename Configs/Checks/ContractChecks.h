#pragma once

#include <functional>
#include <string>

namespace Varnholt::Common {

struct ContractConfig;
struct GameConfig;
class Problems;

// Calls `visit` with the place and the contract for all that workbenches, converters and traders offer. A
// converter's contract has no amounts of its own: they are up to each map.
void VisitContracts(const GameConfig& config,
                    const std::function<void(const std::string& place, const ContractConfig&)>& visit);

// Whatever can be ordered can be paid for, and is made.
void CheckContracts(const GameConfig& config, Problems& problems);

}  // namespace Varnholt::Common
