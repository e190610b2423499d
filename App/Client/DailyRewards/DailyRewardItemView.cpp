#include "App/Client/DailyRewards/DailyRewardItemView.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Gears/ChestKeyInfoPopup.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/ItemLook.h"
#include "App/Common/Components/Features.h"
#include "App/Common/DailyRewards/DayRewards.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(DailyRewardItemView, _collectButton, _infoButton, _icon, _countText, _collect, _check,
                   _lock, _reward);

namespace {

// Collected rewards are pale.
constexpr float CollectedAlpha = 0.4f;

bool IsChestKey(ItemType item) {
  return StaticCaches::IsItem(StaticCaches::ChestKeysItems, item);
}

}  // namespace

void DailyRewardItemView::OnCreated() {
  _clicks += _collectButton->Clicked.Subscribe([this] { Collect(); });
  _clicks += _infoButton->Clicked.Subscribe([this] { ShowInfo(); });
}

void DailyRewardItemView::SetData(const C_DayReward& day, const C_DailyRewardCurrentCycle& cycle) {
  _collecting.CompleteAndKill();
  _isCollecting = false;
  _id = day.Id;
  _item = day.ItemAmount;
  ShowPicture(*_icon, _item);
  _countText->SetText(std::to_string(_item.Amount));
  _countText->Object().SetActive(HasCount(_item.ItemType));
  const bool hasInfo = _item.ItemType == ItemType::Skin || IsChestKey(_item.ItemType);
  _infoButton->Object().SetActive(hasInfo);

  const bool canBeCollected = CanBeCollected(day, cycle);
  _collectButton->SwitchOn(canBeCollected);
  _collect->SetActive(canBeCollected);
  _check->SetActive(day.IsCollected);
  _lock->SetActive(!day.IsCollected && day.IsPaid && !cycle.CurrentCyclePurchased);
  _reward->SetAlpha(day.IsCollected ? CollectedAlpha : 1);
}

void DailyRewardItemView::Collect() {
  if (std::exchange(_isCollecting, true)) return;
  // The animation begins before the hero has the reward, so that the counter can wait for the icon that flies
  // there.
  ManagerFactory::Get<RewardAnimationManager>().CreateRewardAnimation(_item, _icon->Object());
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      DayRewardCollectRequestNetworkMessage{_id});
}

void DailyRewardItemView::ShowInfo() const {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (IsChestKey(_item.ItemType)) {
    windows.Open<ChestKeyInfoPopup>({_item.ItemType});
    return;
  }
  const SkinsConfig& skins = ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig;
  if (const SkinConfig* const skin = skins.GetSkinConfig(_item.Amount))
    windows.Open<SkinInfoWindow>({.Skin = skin, .IsShowButtons = false});
}

void DailyRewardItemView::PlayCollected() {
  ManagerFactory::Get<SoundManager>().PlaySound(SoundType::QuestRewardReceive);
  _collectButton->SwitchOn(false);
  _collect->SetActive(false);
  _check->SetActive(true);
  _collecting = Engine::Sequence()
                    .Append(Engine::PunchScale(Object(), glm::vec3(-0.12f), 0.3, 3, 0.6f))
                    .Join(Engine::ScaleTo(*_check, 1, 0.35).From(0).Ease(Engine::Ease::OutBack).Delay(0.12))
                    .Join(Engine::Animate(*_reward, &Engine::CanvasGroup::Alpha,
                                          &Engine::CanvasGroup::SetAlpha, CollectedAlpha, 0.3))
                    .TiedTo(Object());
}

}  // namespace Varnholt::Client
