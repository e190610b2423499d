#include "Configs/Shop/IAPConfig.h"

#include <map>
#include <utility>

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {

DESCRIBE(ProductData, ProductId, InternalId, Type);
DESCRIBE(IAPConfig, Products);
DESCRIBE_WITH(ProductDataExtended,
              .Json("InternalId", "internalId")
                  .Json("ProductId", "actualProductId")
                  .Json("ProductOriginalId", "originalProductId")
                  .Json("DiscountText", "discountText")
                  .Json("IsCrossOut", "isCrossOut"),
              InternalId, ProductId, ProductOriginalId, DiscountText, IsCrossOut, Type);
DESCRIBE(IAPProductConfig, Products);

namespace {

constexpr std::string_view Tag = "IAPProductConfig";

}  // namespace

IAPProductConfig::IAPProductConfig(const IAPConfig& defaults) {
  for (const ProductData& product : defaults.Products) {
    Products.push_back({.InternalId = product.InternalId,
                        .ProductId = product.ProductId,
                        .ProductOriginalId = product.ProductId,
                        .Type = product.Type});
  }
}

const ProductDataExtended* IAPProductConfig::GetByInternalId(std::string_view id) const {
  return id.empty() ? nullptr : FindFirst(Products, &ProductDataExtended::InternalId, id);
}

const ProductDataExtended* IAPProductConfig::GetByProductId(std::string_view id) const {
  return id.empty() ? nullptr : FindFirst(Products, &ProductDataExtended::ProductId, id);
}

void IAPProductConfig::SetProductFromSource(const ProductDataExtended& product) {
  if (const ProductDataExtended* const known = GetByInternalId(product.InternalId)) {
    ProductDataExtended& changed = Products[known - Products.data()];
    const ProductDataExtended before = std::exchange(changed, product);
    // One that only gets another text is still sold.
    for (const auto id : {&ProductDataExtended::ProductId, &ProductDataExtended::ProductOriginalId}) {
      if ((changed.*id).empty()) changed.*id = before.*id;
    }
    // A product stays what it is, whatever the store calls it.
    changed.Type = before.Type;
    if (product.Type != before.Type) {
      EngineLoggerUtils::Warning(Tag, "Product [{}] stays of type {}, not {}", product.InternalId,
                                 Engine::EnumName(before.Type), Engine::EnumName(product.Type));
    }
  } else {
    EngineLoggerUtils::Error(Tag, "SetProductFromSource: localConfig does not have product with id [{}]",
                             product.InternalId);
  }
}

void IAPProductConfig::CheckForProductIdDuplicate() const {
  std::map<std::string, std::string> known;
  for (const ProductDataExtended& product : Products) {
    const auto [first, isNew] = known.emplace(product.ProductId, product.InternalId);
    if (isNew) continue;
    EngineLoggerUtils::Error(
        Tag, "Products contain the same product ID {} for different internal product IDs {} and {}",
        product.ProductId, product.InternalId, first->second);
  }
}

}  // namespace Varnholt::Common
