#include "App/Client/Gears/ChestKeyInfoPopup.h"

#include "App/Client/Gears/GearChestIcons.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ChestKeyInfoPopup, .Inherits<WindowBase>(), _okButton, _keyIcon, _chestIcon, _title,
                        _description);

void ChestKeyInfoPopup::OnOpened() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const ItemType key = GetData().KeyType;
  _title->SetText(localization.GetLocalizedItem(key));
  _keyIcon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(key));
  Subscriptions += _okButton->Clicked.Subscribe([this] { Close(); });

  const GearChestsConfig& chests =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.GearChestsConfig;
  const GearChestConfig* const chest = FindFirst(chests.Chests, &GearChestConfig::KeyType, key);
  _chestIcon->Object().SetActive(chest);
  _description->Object().SetActive(chest);
  if (!chest) {
    return EngineLoggerUtils::Error("Localization", "Missing key-chest pair for {}", Engine::EnumName(key));
  }
  _chestIcon->SetSprite(GetChestIconClosed(chest->RarityType));
  ShowRarity(*_description, chest->RarityType);
  _description->SetText(localization.GetLocalizedItem(chest->NameKey));
}

}  // namespace Varnholt::Client
