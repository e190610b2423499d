#pragma once

#include <string>
#include <string_view>

// Tokens are named in data and kept as numbers in inventories and saves.
namespace Varnholt::Common::TokenRegistry {

int GetIntToken(std::string_view token);
// "Undefined", with an error line, for a number that no GetIntToken has given since the start.
std::string GetStringToken(int token);

}  // namespace Varnholt::Common::TokenRegistry
