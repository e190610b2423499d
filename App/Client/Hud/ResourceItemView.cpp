#include "App/Client/Hud/ResourceItemView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using enum Common::StandardAnimationType;

DESCRIBE_COMPONENT(ResourceItemView, _counter, _icon, _glow, _countingTime);

namespace {

void Play(Common::StandardAnimationType animation, Engine::SceneObject& target) {
  Common::ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(animation, target);
}

}  // namespace

void ResourceItemView::SetupView(Common::ItemType itemType, const Engine::AssetRef<Engine::Sprite>& icon,
                                 int value) {
  Engine::KillTweensOf(*this);
  _itemType = itemType;
  _icon->SetSprite(icon);
  _lastValue = value;
  ShowNumber(value);
}

void ResourceItemView::SetValue(int value) {
  if (value == _lastValue) return;
  const bool isMore = value > _lastValue;
  _lastValue = value;
  Engine::KillTweensOf(*this);
  Engine::Animate(
      *this, [](const ResourceItemView& view) { return view._shownNumber; }, &ResourceItemView::ShowNumber,
      value, _countingTime);

  if (isMore) {
    Celebrate();
  } else {
    Play(DefaultScaleBackBounce, _counter->Object());
  }
}

void ResourceItemView::Celebrate() {
  Play(DefaultScaleBounce, _counter->Object());
  Play(DefaultScaleBounce, Icon());
  Play(DefaultFadeOut, *_glow);
}

Engine::SceneObject& ResourceItemView::Icon() const {
  return _icon->Object();
}

void ResourceItemView::ShowNumber(int number) {
  _shownNumber = number;
  _counter->SetText(ValueShowFormatUtil::FormatValue(number));
}

}  // namespace Varnholt::Client
