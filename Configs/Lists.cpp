#include "Configs/Lists.h"

#include <fmt/core.h>

#include "Configs/Dialogs/DialogsConfig.h"
#include "Configs/Shop/ShopConfig.h"
#include "Engine/Storage/Files.h"
#include "Engine/Text/Language.h"

namespace Varnholt::Common {
namespace {

// Names may have commas of their own.
std::string Cell(const std::string& text) {
  if (text.find_first_of(",\"\n") == std::string::npos) return text;
  std::string quoted = "\"";
  for (const char letter : text) quoted += letter == '"' ? std::string(2, letter) : std::string(1, letter);
  return quoted + "\"";
}

}  // namespace

void ExportDialogIds(const DialogsConfig& dialogs, const std::filesystem::path& folder) {
  std::string table = "DialogId\n";
  for (const DialogConfig& dialog : dialogs.Dialogs) table += Cell(dialog.Id) + "\n";
  Engine::ReplaceFile(folder / "DialogIdsDatas.csv", table);
}

void ExportOffers(const ShopConfig& shop, const Engine::Language& language,
                  const std::filesystem::path& folder) {
  std::string table = "OfferId, OfferName\n";
  for (const OfferConfig& offer : shop.Offers) {
    const std::string* const name = language.Find("Offers", offer.NameKey);
    table += fmt::format("{},{}\n", Cell(offer.InternalId), Cell(name ? *name : offer.NameKey));
  }
  Engine::ReplaceFile(folder / "OffersDatas.csv", table);
}

}  // namespace Varnholt::Common
