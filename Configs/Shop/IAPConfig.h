#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Configs/Shop/ProductType.h"

namespace Engine {
class Record;
}

namespace Varnholt::Common {

struct ProductData {
  static const Engine::Record& Description();

  // The store's name of the product, and the game's own.
  std::string ProductId;
  std::string InternalId;
  ProductType Type = ProductType::Consumable;
};

// What is sold for money, as long as nobody has said otherwise from afar.
struct IAPConfig {
  static const Engine::Record& Description();

  std::vector<ProductData> Products;
};

struct ProductDataExtended {
  static const Engine::Record& Description();

  std::string InternalId;
  // The product that is really bought.
  std::string ProductId;
  // Its price is shown crossed out beside the real one.
  std::string ProductOriginalId;
  std::string DiscountText;
  bool IsCrossOut = false;
  ProductType Type = ProductType::Consumable;
};

// What is sold for money now.
struct IAPProductConfig {
  static const Engine::Record& Description();

  IAPProductConfig() = default;
  explicit IAPProductConfig(const IAPConfig& defaults);

  std::vector<ProductDataExtended> Products;

  // Each is null when there is none.
  const ProductDataExtended* GetByInternalId(std::string_view id) const;
  const ProductDataExtended* GetByProductId(std::string_view id) const;

  // Replaces the product with the same internal id. Unknown ones are refused.
  void SetProductFromSource(const ProductDataExtended& product);
  // Tells of products that the store cannot tell apart.
  void CheckForProductIdDuplicate() const;
};

}  // namespace Varnholt::Common
