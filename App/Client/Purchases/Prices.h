#pragma once

#include <string>
#include <string_view>

namespace Engine {
struct StorePrice;
}

namespace Varnholt::Client {

// "249.99", "600", with as many decimals as the amount needs.
std::string AmountText(const Engine::StorePrice& price, std::string_view decimalSeparator = ".");
// As the store writes it, or "EGP 249.99" where the game's font lacks a sign of that, such as Arabic digits.
std::string PriceText(const Engine::StorePrice& price);

}  // namespace Varnholt::Client
