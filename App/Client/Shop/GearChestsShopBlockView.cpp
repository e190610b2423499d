#include "App/Client/Shop/GearChestsShopBlockView.h"

#include <algorithm>

#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Gears/GearChestIcons.h"
#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearChestRarityChancePopup.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Shop/GearChestPurchaseButtonsView.h"
#include "App/Client/Tutorials/GearFingers.h"
#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Shop/GearChances.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(GearChestShopCellView, _card, _icon, _name, _description, _infoButton, _buyButton, _timer,
                   _timerText, _tutorialFinger);
DESCRIBE_COMPONENT_WITH(GearChestsShopBlockView, .Inherits<ShopBlockBase>(), _chests);

namespace {

std::string DescribeBestChance(const GearChestConfig& chest) {
  const std::vector<RarityWeight> chances = GetRarityChances(chest.RarityWeights);
  const RarityWeight& best = *std::ranges::max_element(chances, {}, &RarityWeight::Rarity);
  return ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
      chest.DropChanceDescriptionKey, {GetRarityName(best.Rarity), best.Weight * 100});
}

}  // namespace

void GearChestShopCellView::OnCreated() {
  _clicks += _card->Clicked.Subscribe([this] { ShowChances(); });
  _clicks += _infoButton->Clicked.Subscribe([this] { ShowChances(); });
}

void GearChestShopCellView::ShowChances() {
  ManagerFactory::Get<UIManager>().Windows.Open<GearChestRarityChancePopup>({_chest});
}

void GearChestShopCellView::SetData(Engine::World& world, Engine::Entity chest) {
  _world = world;
  _chest = chest;
  const GearChestConfig& config = *world.At<C_GearChestConfig>(chest).GearChestConfig;
  _card->SetDeal(std::to_string(config.Id));
  _icon->SetSprite(GetChestIconClosed(config.RarityType));
  ShowRarity(*_name, config.RarityType);
  _name->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(config.NameKey));
  _description->SetText(DescribeBestChance(config));
  _buyButton->Setup(world, chest);
  _tutorialFinger->SetId(GetChestFingerId(config.RarityType));
  OnFrame();
}

void GearChestShopCellView::OnFrame() {
  // Who taps on to see his gear may tap twice too often, and wants neither the next chest nor its odds.
  constexpr double Rest = 2;
  if (ManagerFactory::Get<UIManager>().Windows.IsOpened<GearChestOpenWindow>()) _card->WantRest(Rest);
  const C_Cooldown* const wait = _world ? _world->Get<C_Cooldown>(_chest) : nullptr;
  const bool isWaiting = wait && wait->State == ProcessState::InProcess;
  _timer->SetActive(isWaiting);
  if (!isWaiting) return;
  _timerText->SetText(ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
      "free_in", {TimeShowFormatUtil::GetTimeString(wait->TimeLeftInSeconds, 2)}));
}

void GearChestsShopBlockView::OnOpened() {
  std::vector<Engine::Entity> chests;
  for (auto [chest] : GetWorld().Query<>().With<C_GearChestConfig>()) chests.push_back(chest);
  Object().SetActive(!chests.empty());
  _chests->Show<GearChestShopCellView>(
      chests, [this](GearChestShopCellView& view, Engine::Entity chest) { view.SetData(GetWorld(), chest); });
}

}  // namespace Varnholt::Client
