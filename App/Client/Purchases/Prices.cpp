#include "App/Client/Purchases/Prices.h"

#include <fmt/format.h>

#include <algorithm>

#include "App/Client/Localization/LocalizationManager.h"
#include "Engine/App/Application.h"
#include "Engine/Services/ProductStore.h"
#include "Engine/Text/Font.h"

namespace Varnholt::Client {

std::string AmountText(const Engine::StorePrice& price, std::string_view decimalSeparator) {
  constexpr int64_t one = 1'000'000;
  const int64_t whole = price.Millionths / one, rest = price.Millionths % one;
  if (rest == 0) return std::to_string(whole);
  // Nobody writes "1.5" for money; some currencies have three decimals.
  std::string decimals = fmt::format("{:06}", rest);
  decimals.erase(std::max<size_t>(decimals.find_last_not_of('0') + 1, 2));
  return fmt::format("{}{}{}", whole, decimalSeparator, decimals);
}

std::string PriceText(const Engine::StorePrice& price) {
  const auto& texts = Common::ManagerFactory::Get<LocalizationManager>();
  const Engine::AssetRef<Engine::Font> font = texts.GetLocaleFont(texts.GetLocaleIndex());
  if (!font || font->CanShow(price.Text)) return price.Text;
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  return fmt::format("{} {}", price.Currency, AmountText(price, separator));
}

}  // namespace Varnholt::Client
