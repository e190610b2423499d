#include "App/Client/Quests/ActiveQuestView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Inventory/ToolRequirementView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Items/Inventory.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ActiveQuestView, _questIcon, _description, _progressText, _progressSlider, _progressArea,
                   _lookingGlassIcon, _upgradeArrow, _lookingGlassButton, _necessaryResources, _beingMade);

Engine::Signal<>& ActiveQuestView::LookingGlassClicked() const {
  return _lookingGlassButton->Clicked;
}

void ActiveQuestView::SetData(const Engine::AssetRef<Engine::Sprite>& icon, int progress, int fullProgress,
                              const std::string& description, bool showsLookingGlass) {
  _filling.Kill();
  _questIcon->SetSprite(icon);
  SetDescription(description);
  _fullProgress = fullProgress;
  _progressSlider->SetMaxValue(static_cast<float>(fullProgress));
  SetProgress(progress);
  _lookingGlassIcon->SetActive(showsLookingGlass);
  Bounce(Object());
}

void ActiveQuestView::SetDescription(const std::string& text) {
  _description->SetText(text);
  _description->SetAlignment(_description->LineCount() == 1 ? Engine::HorizontalAlignment::Center
                                                            : Engine::HorizontalAlignment::Left,
                             Engine::VerticalAlignment::Middle);
}

void ActiveQuestView::SetProgress(int progress) {
  ShowProgress(static_cast<float>(progress));
  Bounce(_progressSlider->Object());
  Bounce(_progressText->Object());
}

float ActiveQuestView::ShownProgress() const {
  return _progressSlider->Value();
}

void ActiveQuestView::ShowProgress(float progress) {
  _progressText->SetText(ValueShowFormatUtil::FormatProgress(static_cast<int>(progress), _fullProgress));
  _progressSlider->SetValue(progress);
}

void ActiveQuestView::Bounce(Engine::SceneObject& object) const {
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::DefaultScaleBounce, object);
}

void ActiveQuestView::ShowNecessaryResources(bool isToolQuest, const ItemAmounts& resources, bool isBeingMade,
                                             const Inventory& hero) {
  // Some quests have nothing to count.
  _progressArea->SetActive(!isToolQuest && _fullProgress > 0);
  _upgradeArrow->SetActive(isToolQuest);
  _beingMade->SetActive(isBeingMade);
  _necessaryResources->Object().SetActive(!isBeingMade && !resources.empty());
  _necessaryResources->Show<ToolRequirementView>(
      resources, [&](ToolRequirementView& view, const ItemAmountSerializable& resource) {
        view.SetData(resource.ItemType, ValueShowFormatUtil::FormatValueWithoutSpaces(resource.Amount),
                     hero.HasItemAmount(resource.ToItemAmount()));
      });
}

void ActiveQuestView::FakeFillAnimation(std::function<void()> completed) {
  const UISettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings;
  _filling.Kill();
  _filling =
      Engine::Sequence()
          .Append(Engine::Animate(*this, &ActiveQuestView::ShownProgress, &ActiveQuestView::ShowProgress,
                                  static_cast<float>(_fullProgress), settings.AnimationTime)
                      .From(0)
                      .Ease(Engine::Ease::Linear))
          .Append([this] { SetProgress(_fullProgress); })
          .Wait(settings.ProgressDelay)
          .OnCompleted(std::move(completed))
          .TiedTo(Object());
}

}  // namespace Varnholt::Client
