#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Text/Format.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Font;
}

namespace Varnholt::Client {

// What the player reads, in the chosen language.
class LocalizationManager final : public Common::IManager {
 public:
  using Arguments = std::initializer_list<Engine::TextArgument>;

  std::string GetUIText(std::string_view key) const { return GetString("UI", key); }
  std::string GetDialogText(std::string_view key) const { return GetString("Dialogs", key); }
  std::string GetQuestText(std::string_view key) const { return GetString("Quests", key); }
  std::string GetOfferText(std::string_view key) const { return GetString("Offers", key); }
  std::string GetLocalizedItem(std::string_view key) const { return GetString("Items", key); }
  std::string GetLocalizedItem(Common::ItemType itemType) const;
  std::string GetString(std::string_view tableName, std::string_view key) const;

  // The text with the arguments in place of "{0}", "{1:00}" ...
  std::string GetUILocalizedSmartString(std::string_view key, Arguments arguments) const {
    return GetLocalizedSmartString("UI", key, arguments);
  }
  std::string GetLocalizedSmartString(std::string_view tableName, std::string_view key,
                                      Arguments arguments) const;

  // Codes such as "de", in the order in which the player finds them.
  const std::vector<std::string>& GetLocales() const;
  int GetLocaleIndex() const;
  // What a language calls itself, and the font that it is written in. No font where the language has none of
  // its own.
  std::string GetLocaleName(int localeIdx) const;
  Engine::AssetRef<Engine::Font> GetLocaleFont(int localeIdx) const;
  void SetLocale(int localeIdx);
  // Languages whose texts take less room and are set larger.
  bool IsAsiaLocale() const;
  // Told with the new language's code once all texts are in that language.
  Engine::Signal<std::string>& LocalChanged();
};

}  // namespace Varnholt::Client
