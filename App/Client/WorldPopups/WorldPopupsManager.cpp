/*
 * Turns events of play into floating labels. Each public method picks a popup type, a text, icons
 * and an animation, and passes them to Show, which looks up the settings of the type, takes a view
 * from the global pool, fills it and starts its animation. When the animation completes, Release
 * gives the view back to the pool. The list of current popups holds those still on their way, so
 * that Reset can end them early. Inject has to run before anything is shown.
 */
#include "App/Client/WorldPopups/WorldPopupsManager.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Scene/MapView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/App/Application.h"
#include "KW/Pooling/PrefabPool.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/LowerCaseName.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Client {

using namespace Common;

void WorldPopupsManager::Inject(DiContext& services) {
  _map = services.Get<MapView>();
  _settings = services.GetOrLog<SettingsManager>();
  _localization = services.GetOrLog<LocalizationManager>();
  _animations = services.GetOrLog<StandardAnimationManager>();
  // Points into the game config instead of copying it, so that config has to stay in place as long
  // as popups are shown.
  _config = &services.Need<ConfigManager>().GetGameConfig().StandardAnimationTypesConfig;
}

const WorldPopupSettings* WorldPopupsManager::FindSettings(Type type) const {
  return FindIn(_settings->GetGameSettings().WorldPopupsSettings.WorldPopupSettingsByType, type);
}

std::string WorldPopupsManager::FormatText(Type type, const Engine::TextArgument& argument) const {
  const WorldPopupSettings* const settings = FindSettings(type);
  // The empty text for a type without settings is never seen: Show looks up the same type and then
  // shows nothing.
  return settings ? _localization->GetUILocalizedSmartString(settings->TextTemplateKey, {argument}) : "";
}

void WorldPopupsManager::ShowWorldPopupWithDamage(const glm::vec3& position, int damage,
                                                  std::optional<Engine::Color> color) {
  // Damage is shown as a loss: 5 goes into the text as -5.
  Show(Type::Damage, WorldPopupAnimationType::Damage, position,
       {.Text = FormatText(Type::Damage, -damage), .Color = color});
}

void WorldPopupsManager::ShowWorldPopupWithCustomText(const glm::vec3& position, const std::string& text,
                                                      WorldPopupAnimationType animation) {
  // Borrows the look of damage numbers. Without such an entry default settings are used, which is
  // why this popup does not depend on the config having one.
  const WorldPopupSettings* const numbers = FindSettings(Type::Damage);
  Show(numbers ? *numbers : WorldPopupSettings(), animation, position, {.Text = text});
}

void WorldPopupsManager::ShowWorldPopupForToolLevelTooLow(const glm::vec3& position, ToolType tool,
                                                          int neededTier) {
  const WorldPopupSettings* const settings = FindSettings(Type::ToolLevel);
  if (!settings) return;
  // Each tool has its own text.
  const std::string key =
      Engine::FormatText(settings->TextTemplateKey, std::vector<Engine::TextArgument>{LowerCaseName(tool)});
  // Tiers count from zero, but the player reads them from one: a neededTier of 2 is written as 3,
  // while the icon is looked up with 2 itself.
  Show(*settings, WorldPopupAnimationType::Prompt, position,
       {.Text = _localization->GetUILocalizedSmartString(key, {neededTier + 1}),
        .Icon = _settings->GetIconByItemType(static_cast<ItemType>(tool), neededTier)});
}

void WorldPopupsManager::ShowWorldPopupForUncompletedItemAmount(const glm::vec3& position,
                                                                const ItemAmountSerializable& requirement) {
  // The two kinds keep their number in different fields: a level is in Amount, a hex in Data.
  // Other item types throw, so callers have to sort them out before.
  switch (requirement.ItemType) {
    case ItemType::HeroLevel:
      return Show(Type::HeroLevel, WorldPopupAnimationType::Prompt, position,
                  {.Text = FormatText(Type::HeroLevel, requirement.Amount)});
    case ItemType::HexUnlocked:
      return Show(Type::HexUnlock, WorldPopupAnimationType::Prompt, position,
                  {.Text = FormatText(Type::HexUnlock, requirement.Data)});
    default: throw VarnholtException("Invalid itemAmount type for ShowWorldPopupForUncompletedItemAmount");
  }
}

void WorldPopupsManager::ShowWorldPopupForGatherResource(const glm::vec3& position, ItemType resource,
                                                         int amount, std::optional<Engine::Color> color) {
  // For items that are not counted, such as tools, the amount says which one it is.
  const bool hasCount = HasCount(resource);
  // Counted: an amount of 5 gives the text 5 and the icon for 0. Not counted: an amount of 3 gives
  // the text 1 and the icon for 3.
  Show(Type::GatherResource, WorldPopupAnimationType::GatherResource, position,
       {.Text = FormatText(Type::GatherResource, hasCount ? amount : 1),
        .Icon = _settings->GetIconByItemType(resource, hasCount ? 0 : amount),
        .Color = color});
}

void WorldPopupsManager::ShowWorldPopupWithGear(const glm::vec3& position, GearType gear) {
  // The text stays empty. The cast needs each GearType to have the same number as its ItemType, as
  // the cast from ToolType does above.
  Show(Type::Gear, WorldPopupAnimationType::Gear, position,
       {.Gear = _settings->GetIconByItemType(static_cast<ItemType>(gear))});
}

void WorldPopupsManager::ShowWorldPopupForGatherResourceWithGear(const glm::vec3& position, ItemType resource,
                                                                 int amount, GearType gear,
                                                                 const Engine::Color& color) {
  // Here the amount is taken as a count for each resource, without asking HasCount.
  Show(Type::GatherPunch, WorldPopupAnimationType::Gear, position,
       {.Text = FormatText(Type::GatherPunch, amount),
        .Icon = _settings->GetIconByItemType(resource),
        .Gear = _settings->GetIconByItemType(static_cast<ItemType>(gear)),
        .Color = color});
}

void WorldPopupsManager::Show(Type type, WorldPopupAnimationType animation, const glm::vec3& position,
                              const Label& label) {
  if (const WorldPopupSettings* const settings = FindSettings(type))
    Show(*settings, animation, position, label);
}

void WorldPopupsManager::Show(const WorldPopupSettings& settings, WorldPopupAnimationType animation,
                              const glm::vec3& position, const Label& label) {
  // A reference into the map: the first popup of a view type makes an empty entry, which is then
  // filled in place. The asset is found by the name of the enum value, so renaming a value means
  // renaming its prefab.
  Engine::AssetRef<Engine::Prefab>& prefab = _prefabs[settings.ViewType];
  if (!prefab) {
    prefab =
        Engine::Application::Current().GetAssets().Get<Engine::Prefab>(Engine::EnumName(settings.ViewType));
  }
  WorldPopupView& popup = KW::PrefabPool::InstanceGlobal().Spawn<WorldPopupView>(
      *prefab, &_map->ParentOf(MapViewKind::WorldPopups));
  // Listed before the animation starts, because its completion removes the popup from this list.
  _currentWorldPopups.push_back(popup);
  popup.Object().GetTransform().SetPosition(position);
  // An icon of the label wins over the one in the settings. If both are empty, SetData hides the
  // icon.
  popup.SetData(label.Icon ? label.Icon : settings.Icon, label.Text,
                label.Color.value_or(_settings->GetGameSettings().WorldPopupsSettings.DefaultColor));
  popup.SetGear(label.Gear);
  // The callback keeps this manager and the popup by reference, so both have to live until the
  // animation has ended.
  popup.PlayAnimation(animation, *_config, *_animations, [this, &popup] { Release(popup); });
}

void WorldPopupsManager::Release(WorldPopupView& popup) {
  // Taken off the list first, so that Reset does not stop a view that is already back in the pool
  // and perhaps in use again.
  std::erase(_currentWorldPopups, &popup);
  KW::PrefabPool::InstanceGlobal().Despawn(popup);
}

void WorldPopupsManager::Reset() {
  // Loops over a copy, because stopping a popup can complete its animation and so call Release,
  // which erases from the list itself. Popups that are already gone are skipped, and the clear
  // below drops their entries.
  for (const Engine::Ref<WorldPopupView>& popup : std::vector(_currentWorldPopups)) {
    if (popup) popup->Stop();
  }
  _currentWorldPopups.clear();
}

}  // namespace Varnholt::Client
