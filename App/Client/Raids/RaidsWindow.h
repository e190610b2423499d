#pragma once

#include <optional>

#include "App/Client/Windows/WindowBase.h"
#include "App/Common/Components/Raids.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct RaidsConfig;
}

namespace Varnholt::Client {

class AdsButtonsView;
class CellList;
class ResourceItemView;
class TimerPanelView;

// One of the raids of a planet.
class SatelliteButton final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(bool isActive);

 private:
  Engine::Ref<Engine::SceneObject> _activeIcon;
};

// Where the player sets out for a raid. Before the first one he is told how it goes.
class RaidsWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnCloseClicked() override;
  void OnClosed() override;
  void OnFrame() override;

  void ShowLevel();
  void ShowFuel();
  void ShowButtons();
  void ShowTimer();

  void StartWithSkipits();
  void StartWithAd();
  void Start(Common::RaidLevelStartType type);
  void SendStart(Common::RaidLevelStartType type);

  const Common::RaidsConfig& Config() const;

  Engine::Ref<Engine::Image> _planetIcon;
  Engine::Ref<Engine::Text> _planetNameText, _levelText;
  Engine::Ref<CellList> _satellites, _rewards;
  Engine::Ref<Engine::Button> _startButton, _lockedStartButton, _ruleButton;
  // Icons and texts on both buttons, because the locked one tells what is missing.
  std::vector<Engine::Ref<Engine::Image>> _startPriceIcons;
  std::vector<Engine::Ref<Engine::Text>> _startPriceTexts;
  Engine::Ref<AdsButtonsView> _adsButtons;
  Engine::Ref<ResourceItemView> _fuelCounter;
  Engine::Ref<TimerPanelView> _timerPanelView;

  // How the player has paid for his first raid, which begins once he has read the rules.
  std::optional<Common::RaidLevelStartType> _firstStart;
};

struct RaidRulePopupData {
  // The player's first raid begins when he closes the rules.
  bool StartsRaid = false;
};

// Explains how raids go.
class RaidRulePopup final : public WindowWith<RaidRulePopupData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  std::vector<Engine::Ref<Engine::Button>> _waysOut;
};

// Tells the player that there are raids from now on.
class RaidUnlockPopup final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  Engine::Ref<Engine::Button> _exploreButton;
};

}  // namespace Varnholt::Client
