#include "App/Client/Offers/OfferView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Client/Widgets/TimerPanelView.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(OfferRewardView, _icon, _amount, _infoButton);
DESCRIBE_COMPONENT_WITH(OfferView, .Optional("_bigRewards"), _name, _description, _icon, _header,
                        _headerColors, _timer, _rewards, _bigRewards, _buyButton, _sticker, _stickerText);

namespace {

// A card has large cells for so many rewards. More of them are shown in the usual size.
constexpr size_t MostBigRewards = 3;

}  // namespace

Engine::AssetRef<Engine::Sprite> GetOfferPicture(const OfferConfig& offer,
                                                 const Engine::AssetRef<Engine::Sprite>& own) {
  const ItemAmounts rewards = ShownRewards(offer.Rewards);
  if (own || rewards.empty()) return own;
  const ItemAmountSerializable& reward = rewards.front();
  return ManagerFactory::Get<SettingsManager>().GetIconByItemType(reward.ItemType, reward.Amount);
}

void OfferRewardView::OnCreated() {
  _infoClicks = _infoButton->Clicked.Subscribe([this] {
    const SkinsConfig& skins = ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig;
    if (const SkinConfig* const skin = skins.GetSkinConfig(_skinId))
      ManagerFactory::Get<UIManager>().Windows.Open<SkinInfoWindow>({.Skin = skin, .IsShowButtons = false});
  });
}

void OfferRewardView::SetReward(const ItemAmountSerializable& reward) {
  const bool isSkin = reward.ItemType == ItemType::Skin;
  _skinId = isSkin ? reward.Amount : 0;
  _infoButton->Object().SetActive(isSkin);
  ShowPicture(*_icon, ToRewardItem(reward));
  _amount->Object().SetActive(!isSkin);
  _amount->SetText(StaticCaches::IsItem(StaticCaches::ToolItems, reward.ItemType)
                       ? ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
                             "tool_level", {reward.Amount + 1})
                       : ValueShowFormatUtil::FormatValue(reward.Amount));
}

void OfferView::SetData(Engine::World& world, Engine::Entity offer) {
  _world = world;
  _offer = offer;
  SetData(*world.At<C_OfferConfig>(offer).Config);
  OnFrame();
}

void OfferView::SetData(const OfferConfig& offer) {
  _config = &offer;
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  _name->SetText(localization.GetOfferText(_config->NameKey));
  _description->SetText(localization.GetOfferText(_config->DescriptionKey));
  _icon->SetSprite(GetOfferPicture(*_config, _bigRewards ? _config->ShopSprite : _config->PopupSprite));
  if (const Engine::Color* const color = FindIn(_headerColors, _config->StyleType)) _header->SetColor(*color);
  ShowRewards();

  _buyButton->SetInteractable(true);
  _buyButton->Setup(_config->InternalId);
  const std::string discount = ManagerFactory::Get<ProductPurchaseManager>().DiscountOf(_config->InternalId);
  _sticker->SetActive(!discount.empty());
  _stickerText->SetText(discount);
  _timer->Object().SetActive(_config->DurationInHours > 0);
}

void OfferView::ShowRewards() {
  _goods = _world ? ShownRewards(*_world, _config->Rewards) : ShownRewards(_config->Rewards);
  const bool areBig = _bigRewards && _goods.size() <= MostBigRewards;
  // A card has no place for both the description and the rewards.
  _description->Object().SetActive(!_bigRewards || _goods.empty());
  if (_bigRewards) _bigRewards->Clear();
  _rewards->Clear();
  (areBig ? _bigRewards : _rewards)
      ->Show<OfferRewardView>(_goods, [](OfferRewardView& view, const ItemAmountSerializable& reward) {
        view.SetReward(reward);
      });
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
