#include "App/Client/Offers/OfferView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(OfferRewardView, _icon, _amount);
DESCRIBE_COMPONENT_WITH(OfferView, .Optional("_description"), _name, _description, _icon, _header,
                        _headerColors, _timer, _rewards, _buyButton, _sticker, _stickerText);

Engine::AssetRef<Engine::Sprite> GetOfferPicture(const OfferConfig& offer,
                                                 const Engine::AssetRef<Engine::Sprite>& own) {
  if (own || offer.Rewards.empty()) return own;
  const ItemAmountSerializable& reward = offer.Rewards.front();
  return ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount);
}

void OfferRewardView::SetReward(const ItemAmountSerializable& reward) {
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount));
  _amount->Object().SetActive(reward.ItemType != ItemType::Skin);
  _amount->SetText(StaticCaches::IsItem(StaticCaches::ToolItems, reward.ItemType)
                       ? ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
                             "tool_level", {reward.Amount + 1})
                       : ValueShowFormatUtil::FormatValue(reward.Amount));
}

void OfferView::SetData(Engine::World& world, Engine::Entity offer) {
  _world = world;
  _offer = offer;
  _config = world.At<C_OfferConfig>(offer).Config;
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  _name->SetText(localization.GetOfferText(_config->NameKey));
  if (_description) _description->SetText(localization.GetOfferText(_config->DescriptionKey));
  _icon->SetSprite(GetOfferPicture(*_config, _description ? _config->PopupSprite : _config->ShopSprite));
  if (const Engine::Color* const color = FindIn(_headerColors, _config->StyleType)) _header->SetColor(*color);

  ItemAmounts seen = _config->Rewards;
  std::erase_if(seen, [](const auto& reward) { return reward.ItemType == ItemType::Token; });
  _rewards->Show<OfferRewardView>(
      seen, [](OfferRewardView& view, const ItemAmountSerializable& reward) { view.SetReward(reward); });

  _buyButton->SetInteractable(true);
  _buyButton->Setup(_config->InternalId);
  const std::string discount = ManagerFactory::Get<ProductPurchaseManager>().DiscountOf(_config->InternalId);
  _sticker->SetActive(!discount.empty());
  _stickerText->SetText(discount);
  _timer->Object().SetActive(_config->DurationInHours > 0);
  OnFrame();
}

void OfferView::OnFrame() {
  const C_Cooldown* const cooldown = _world ? _world->Get<C_Cooldown>(_offer) : nullptr;
  if (cooldown && _timer->Object().IsActive())
    _timer->SetTargetTime(std::max(0.0f, cooldown->TimeLeftInSeconds));
}

Engine::SceneObject& OfferView::Rewards() const {
  return _rewards->Object();
}

}  // namespace Varnholt::Client
