#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct RaidBonusConfig;
struct RaidLevelConfig;
enum class RaidFailActionType;
enum class RaidRewardActionType;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class AdsButtonsView;
class CellList;

// Shows the reward of a raid that is won. The player may increase it once, for an ad or a price, before he
// takes it.
class RaidRewardPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  // The popup closes only when the player takes the reward.
  void OnCloseClicked() override {}

  const Common::RaidLevelConfig& Level() const;
  void IncreaseForPrice();
  void IncreaseForAd();
  void Increase(Common::RaidRewardActionType how, int percents);
  void Claim();

  Engine::Ref<CellList> _rewards;
  Engine::Ref<Engine::SceneObject> _bonusButtonsBlock;
  Engine::Ref<Engine::Text> _bonusQuestion;
  Engine::Ref<AdsButtonsView> _bonusButtonsView;
  Engine::Ref<Engine::SceneObject> _bonusGrantedBlock;
  Engine::Ref<Engine::Button> _claimButton;
};

// The hero has fallen in a raid. The player revives him, which he can do once, or leaves.
class RaidFailPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnCloseClicked() override {}

  void ReviveForPrice();
  void ReviveForAd();
  void Answer(Common::RaidFailActionType action);

  Engine::Ref<Engine::SceneObject> _reviveButtonsBlock;
  Engine::Ref<AdsButtonsView> _reviveButtonsView;
  Engine::Ref<Engine::Button> _exitButton;
};

// Asks whether to leave a raid before its end. Who leaves gets no reward.
class LeaveRaidPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;

  Engine::Ref<Engine::Button> _leaveButton;
};

// One of the bonuses that help the hero on this raid.
class RaidBonusElementView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::RaidBonusConfig& bonus, bool isActivated);
  void ChangeActiveState(bool isActivated);
  Engine::Signal<>& GetClicked() const;

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _descriptionText;
  Engine::Ref<Engine::Button> _getButton;
  Engine::Ref<Engine::SceneObject> _activatedMark;
};

class RaidBonusesPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;

  Engine::Ref<CellList> _bonuses;
};

struct RaidBonusPurchasePopupData {
  const Common::RaidBonusConfig* BonusConfig = nullptr;
};

class RaidBonusPurchasePopup final : public WindowWith<RaidBonusPurchasePopupData> {
 public:
  static const Engine::Record& Description();
  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;

  void BuyForPrice();
  void BuyForAd();

  Engine::Ref<Engine::Text> _bonusNameText;
  Engine::Ref<Engine::Text> _bonusCommonDescriptionText;
  Engine::Ref<Engine::Image> _bonusIcon;
  Engine::Ref<AdsButtonsView> _purchaseButtons;
};

}  // namespace Varnholt::Client
