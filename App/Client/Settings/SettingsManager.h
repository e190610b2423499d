#pragma once

#include <memory>
#include <optional>
#include <string>

#include "App/Common/Services/ManagerFactory.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Common {
struct BonusConfig;
}

namespace Varnholt::Client {

// How a bonus is shown.
struct BonusSettingsData {
  std::string ValueString;
  std::string DescriptionKey;
  Engine::AssetRef<Engine::Sprite> Icon;
};

// The way to the settings of looks and movements.
class SettingsManager final : public Common::IManager {
 public:
  // Until this is called, all settings have their defaults.
  void Init(std::shared_ptr<const Common::GameSettings> settings) { _settings = std::move(settings); }
  const Common::GameSettings& GetGameSettings() const { return *_settings; }

  // The hero may still own what the game no longer has. Lists leave it out.
  bool IsShown(Common::ItemType countedItem) const;
  // Empty, with an error in the log, when the item has no picture. `token` is the tier of a tool, the id of a
  // skin or the token of a feature.
  Engine::AssetRef<Engine::Sprite> GetIconByItemType(Common::ItemType itemType, int token = 0) const;
  // Empty, with an error in the log, when the bonus has no settings.
  std::optional<BonusSettingsData> GetSkinBonusBonusSettings(const Common::BonusConfig& bonus) const;

 private:
  std::shared_ptr<const Common::GameSettings> _settings = std::make_shared<Common::GameSettings>();
};

}  // namespace Varnholt::Client
