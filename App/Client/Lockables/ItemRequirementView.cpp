#include "App/Client/Lockables/ItemRequirementView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ItemRequirementView, _icon, _amount, _share);

namespace {

StandardAnimationManager& Animations() {
  return ManagerFactory::Get<StandardAnimationManager>();
}

}  // namespace

void ItemRequirementView::SetData(const Engine::AssetRef<Engine::Sprite>& icon, int price, int paid) {
  _icon->SetSprite(icon);
  _price = price;
  UpdateData(paid, false);
}

void ItemRequirementView::UpdateData(int paid, bool isAnimated) {
  _paid = paid;
  _amount->SetText(ValueShowFormatUtil::FormatValue(paid) + "/" + ValueShowFormatUtil::FormatValue(_price));
  _share->SetValue(static_cast<float>(paid) / static_cast<float>(_price));
  if (isAnimated) {
    Animations().PlayStandardAnimationByType(StandardAnimationType::DefaultScaleBounce, _icon->Object(), {},
                                             StandardAnimationManager::WhenStopped::Complete);
  }
}

void ItemRequirementView::OnDespawned() {
  if (_icon) Animations().TryForceStop(_icon->Object());
  MonoPoolableObject::OnDespawned();
}

}  // namespace Varnholt::Client
