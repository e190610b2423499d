#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class CanvasGroup;
class RawImage;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// Welcomes a new member, in his new outfit. Once all has come, a tap anywhere leads back to the game.
class SubscriptionActivatedWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  void OnClosed() override;
  void ShowOutfit();
  // Gives whether the player gets first rewards.
  bool ShowFirstRewards();
  Engine::Tween Appear(bool hasRewards);

  Engine::Ref<Engine::RawImage> _image;
  Engine::Ref<Engine::CanvasGroup> _imageGroup, _tapToContinue;
  Engine::Ref<Engine::SceneObject> _outfitBlock, _shine, _titleElement, _rewardBlock;
  Engine::Ref<CellList> _rewardCells;
  float _imageDelay = 0.2f, _imageDuration = 0.3f, _scaleInDuration = 0.3f;

  Engine::Tween _appearing;
};

}  // namespace Varnholt::Client
