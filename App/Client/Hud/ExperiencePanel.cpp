#include "App/Client/Hud/ExperiencePanel.h"

#include <algorithm>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Widgets/Confetti.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ExperiencePanel, _levelShield, _levelText, _confetti, _expSlider, _experience,
                   _fillingTime);

namespace {

void Bounce(Engine::SceneObject& object) {
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::DefaultScaleBounce, object);
}

}  // namespace

void ExperiencePanel::SetWorld(Engine::World& world) {
  Reset();
  _expLevels = &ManagerFactory::Get<ConfigManager>().GetGameConfig().HeroConfig.ExperienceLevels;
  Inventory& inventory = GetHeroInventory(world);
  SetLevel(inventory.GetItemAmount(ItemType::HeroLevel));
  SetExperience(inventory.GetItemAmount(ItemType::Experience));

  auto& items = inventory.StackableItems();
  _subscriptions +=
      items.Added.Subscribe([this](ItemType type, int amount) { OnAmountChanged(type, amount); });
  _subscriptions +=
      items.Replaced.Subscribe([this](ItemType type, int amount, int) { OnAmountChanged(type, amount); });
}

Engine::SceneObject& ExperiencePanel::ExpBar() const {
  return _expSlider->Object();
}

void ExperiencePanel::OnAmountChanged(ItemType type, int amount) {
  if (type == ItemType::HeroLevel) {
    constexpr int ChipCount = 40;
    _confetti->Throw(ChipCount);
    ManagerFactory::Get<SoundManager>().PlaySound(SoundType::LvlReceive);
    SetLevel(amount);
  } else if (type == ItemType::Experience) {
    SetExperience(amount);
  }
}

void ExperiencePanel::SetLevel(int level) {
  _levelText->SetText(std::to_string(level));
  // A save may come from a time with more levels.
  const size_t index = std::min<size_t>(level, _expLevels->size() - 1);
  _expSlider->SetMaxValue(static_cast<float>((*_expLevels)[index]));
  ShowExperience();
  Bounce(*_levelShield);
}

void ExperiencePanel::SetExperience(int experience) {
  _shownExperience = experience;
  Engine::KillTweensOf(*_expSlider);
  Engine::Animate(*_expSlider, &Engine::Slider::Value, &Engine::Slider::SetValue,
                  static_cast<float>(experience), _fillingTime);
  ShowExperience();
  Bounce(_experience->Object());
}

void ExperiencePanel::ShowExperience() {
  _experience->SetText(
      ValueShowFormatUtil::FormatProgress(_shownExperience, static_cast<int>(_expSlider->MaxValue())));
}

}  // namespace Varnholt::Client
