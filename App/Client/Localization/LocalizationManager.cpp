#include "App/Client/Localization/LocalizationManager.h"

#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Logging/CrashReports.h"
#include "Engine/App/Application.h"
#include "Engine/Text/Font.h"
#include "Engine/Text/LocalizedAsset.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

Engine::Localization& Texts() {
  return Engine::Application::Current().GetLocalization();
}

}  // namespace

std::string LocalizationManager::GetString(std::string_view tableName, std::string_view key) const {
  return Texts().Text(tableName, key);
}

std::string LocalizationManager::GetLocalizedItem(Common::ItemType itemType) const {
  const Common::GameSettings& settings = Common::ManagerFactory::Get<SettingsManager>().GetGameSettings();
  const Common::ItemSettings* const item = settings.ItemsSettings.GetItemSettings(itemType);
  if (item) return GetLocalizedItem(item->ItemNameKey);
  Common::EngineLoggerUtils::Error("LocalizationManager", "Item with type [{}] does not have settings",
                                   Engine::EnumName(itemType));
  return "";
}

std::string LocalizationManager::GetLocalizedSmartString(std::string_view tableName, std::string_view key,
                                                         Arguments arguments) const {
  return Texts().Text(tableName, key, arguments);
}

const std::vector<std::string>& LocalizationManager::GetLocales() const {
  return Texts().Codes();
}

int LocalizationManager::GetLocaleIndex() const {
  return static_cast<int>(Texts().SelectedIndex());
}

std::string LocalizationManager::GetLocaleName(int localeIdx) const {
  const std::string* const name = Texts().Find("UI", "language_name", localeIdx);
  return name ? *name : GetLocales().at(localeIdx);
}

Engine::AssetRef<Engine::Font> LocalizationManager::GetLocaleFont(int localeIdx) const {
  return Engine::LocalizedAsset{"Fonts", "font"}.Load<Engine::Font>(
      Texts(), Engine::Application::Current().GetAssets(), localeIdx);
}

void LocalizationManager::SetLocale(int localeIdx) {
  Common::EngineLoggerUtils::Info("LocalizationManager", "Set locale to [{}]", localeIdx);
  Texts().Select(localeIdx);
  Common::CrashReports::SetKey(Common::GameKeyType::Language, Texts().SelectedCode());
}

bool LocalizationManager::IsAsiaLocale() const {
  const std::string& code = Texts().SelectedCode();
  return code == "ja" || code == "ko" || code == "zh";
}

Engine::Signal<std::string>& LocalizationManager::LocalChanged() {
  return Texts().Changed;
}

}  // namespace Varnholt::Client
