#include "App/Server/Shop/ProductPurchases.h"

#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Shop/ProductGrants.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Log.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Server {

using namespace Common;

class S_ProductPurchase final : public S_MessageBase {
  // Each device may have sold a first purchase before they met. Without an end, every purchase could be the
  // first one of a new journey.
  static constexpr int MostBonuses = 5;

  void OnCreate() override {
    const DiContext& services = ServicesOf(GetWorld());
    _configs = &services.Need<ConfigManager>();
    _storage = &services.Need<IStorageManager>();
    _grants.emplace(_configs->GetGameConfig());
    On(&S_ProductPurchase::Deliver);
    On(&S_ProductPurchase::Restore);
  }

  void OnUpdate() override {
    AnswerDeliveries();
    HandleMessages();
  }

  // What was granted in an update is saved at its end.
  void AnswerDeliveries() {
    ForgetAnswered();
    if (_delivered.empty() || !_storage->SecureSave()) return;
    for (const auto& [payment, product] : _delivered) {
      const bool isNew = std::ranges::count(Purchases()[product].Unanswered, payment) > 0;
      Send(ProductDeliveredNetworkMessage{.PaymentId = payment, .IsNew = isNew});
    }
    _answered = std::exchange(_delivered, {});
  }

  // An update later, the client has acted on the answer. If the game ends before that, it is given again.
  void ForgetAnswered() {
    if (_answered.empty()) return;
    for (const auto& [payment, product] : std::exchange(_answered, {}))
      std::erase(Purchases()[product].Unanswered, payment);
    Save(false);
  }

  void Deliver(const RequestProductPurchaseNetworkMessage& request) {
    const ProductDataExtended* const product = FindProduct(request.InternalProductId);
    // The payment stays with the store: perhaps a newer version of the game knows the product.
    if (product && Grant(*product, request.PaymentId, request.HasBonus))
      _delivered.emplace(request.PaymentId, product->InternalId);
  }

  // Grants each payment once. Gives whether the player has the product now.
  bool Grant(const ProductDataExtended& product, const std::string& payment, bool hasBonus = false) {
    PurchaseSaveData purchase = PurchaseOf(product);
    if (WasDelivered(purchase, payment)) return true;
    const bool isOwned = purchase.BuyCount > 0 && product.Type == ProductType::NonConsumable;
    const bool isOwed = std::erase(purchase.Owed, payment) > 0;
    if (!isOwned) {
      if (!_grants->IsOfUse(GetWorld(), product.InternalId)) return false;
      // The payment counts only once the player has the product, so that a grant that failed is tried again.
      hasBonus |= std::erase(purchase.WithBonus, payment) > 0;
      hasBonus &= CountBonuses() < MostBonuses;
      if (Apply(product.InternalId, hasBonus)) purchase.WithBonus.push_back(payment);
      ++purchase.BuyCount;
      // What was bought in another save was told there.
      if (!isOwed) purchase.Unanswered.push_back(payment);
    }
    purchase.Payments.push_back(payment);
    Purchases()[product.InternalId] = std::move(purchase);
    Save();
    return true;
  }

  // How many payments have brought the bonus in this save.
  int CountBonuses() {
    int count = 0;
    for (const auto& [id, purchase] : Purchases()) {
      count += static_cast<int>(std::ranges::count_if(
          purchase.WithBonus,
          [&bought = purchase](const auto& payment) { return WasDelivered(bought, payment); }));
    }
    return count;
  }

  // Gives whether the product brought the bonus of the first purchase.
  bool Apply(const std::string& product, bool hasBonus) {
    // What was sold as the first purchase stays one.
    if (hasBonus) IsFirstComplete() = false;
    const bool wasComplete = IsFirstComplete();
    _grants->Apply(GetWorld(), product);
    return IsFirstComplete() != wasComplete;
  }

  const ProductDataExtended* FindProduct(const std::string& id) {
    const ProductDataExtended* const product =
        _configs->GetFillableConfig<IAPProductConfig>()->GetByInternalId(id);
    if (product && _grants->Has(id)) return product;
    EngineLoggerUtils::Error("product purchase",
                             "Trying purchase product with id {} with not registred processor", id);
    return nullptr;
  }

  PurchaseSaveData PurchaseOf(const ProductDataExtended& product) {
    const auto known = Purchases().find(product.InternalId);
    PurchaseSaveData purchase = known == Purchases().end() ? PurchaseSaveData() : known->second;
    purchase.ProductId = product.InternalId;
    purchase.ProductType = product.Type;
    return purchase;
  }

  static bool WasDelivered(const PurchaseSaveData& purchase, const std::string& payment) {
    return std::find(purchase.Payments.begin(), purchase.Payments.end(), payment) != purchase.Payments.end();
  }

  // A save from another device may have brought purchases into this one.
  void TakeOwed() {
    for (const PurchaseSaveData& saved : _storage->LoadPurchases().Purchases) {
      PurchaseSaveData& purchase = Purchases().emplace(saved.ProductId, saved).first->second;
      purchase.Owed = saved.Owed;
      std::erase_if(purchase.Owed, [&](const auto& payment) { return WasDelivered(purchase, payment); });
      for (const std::string& payment : saved.WithBonus) {
        if (!WasDelivered(purchase, payment) && !std::ranges::count(purchase.WithBonus, payment))
          purchase.WithBonus.push_back(payment);
      }
    }
  }

  void Restore(const RequestRestorePurchasesNetworkMessage&) {
    TakeOwed();
    if (!IsBonusNoted()) NoteLargestPack();
    // The bonus stays with the payment that brought it elsewhere, whichever is granted first.
    IsFirstComplete() |= IsBonusNoted();
    for (auto& [id, purchase] : Purchases()) {
      const ProductDataExtended* const product = purchase.IsOwed() ? FindProduct(id) : nullptr;
      if (!product) continue;
      // A purchase that fails is tried again with the next request. The others are granted all the same.
      if (purchase.NeedApply) {
        purchase.NeedApply = !Try([&] { _grants->Apply(GetWorld(), product->InternalId); });
        Save();
      }
      for (const std::string& payment : std::vector(purchase.Owed)) Try([&] { Grant(*product, payment); });
    }
    Send(RequestRestorePurchasesNetworkMessage{});
  }

  bool IsBonusNoted() {
    return std::ranges::any_of(Purchases(),
                               [](const auto& known) { return !known.second.WithBonus.empty(); });
  }

  // Old saves do not say which payment brought the bonus. With the largest pack, nobody gets less in another
  // save than he had.
  void NoteLargestPack() {
    const auto& packs =
        _configs->GetGameConfig().ShopConfig.HardCurrencyShopBlockConfig.HardCurrencyPurchases;
    for (auto pack = packs.rbegin(); pack != packs.rend(); ++pack) {
      const auto known = Purchases().find(pack->IAPId);
      if (known == Purchases().end()) continue;
      PurchaseSaveData& bought = known->second;
      const std::vector<std::string>& payments = bought.Owed.empty() ? bought.Payments : bought.Owed;
      if (payments.empty()) continue;
      bought.WithBonus.push_back(payments.front());
      return Save(false);
    }
  }

  static bool Try(const std::function<void()>& grant) { return Engine::Guard("product purchase", grant); }

  bool& IsFirstComplete() {
    return GetWorld().Single<C_HardCurrencyShopData>().IsFirstNonAdsPurchaseComplete;
  }
  std::map<std::string, PurchaseSaveData>& Purchases() { return GetWorld().Single<C_Purchases>().Purchases; }
  void Save(bool isUrgent = true) {
    _storage->SaveData(GetWorld().SingleEntity<C_Purchases>(), isUrgent);
    // The list will be written over all that has come into the save since it was read.
    TakeOwed();
  }

  const ConfigManager* _configs = nullptr;
  IStorageManager* _storage = nullptr;
  std::optional<ProductGrants> _grants;
  // Payments with their products: those whose answers wait until the save is secure, and those just answered.
  std::map<std::string, std::string> _delivered, _answered;
};

void AddProductPurchases(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_ProductPurchase>(world);
}

}  // namespace Varnholt::Server
