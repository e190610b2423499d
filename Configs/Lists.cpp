/*
 * Writes dialogs, offers, prices and quest rewards as CSV tables. Each export builds its whole
 * table in memory and hands it to ReplaceFile once, at the end, so an error while collecting rows
 * leaves the earlier file untouched. Texts pass through Cell, and lists of amounts through
 * AmountsCell, which quotes its result itself.
 */
#include "Configs/Lists.h"

#include <fmt/core.h>

#include <algorithm>

#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Engine/Storage/Files.h"
#include "Engine/Text/Language.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// Names may have commas of their own.
std::string Cell(const std::string& text) {
  // Quotes are added only where a comma, a quote or a line break would upset the table.
  if (text.find_first_of(",\"\n") == std::string::npos) return text;
  std::string quoted = "\"";
  // A quote inside a quoted cell is written twice: 5" pipe becomes "5"" pipe".
  for (const char letter : text) quoted += letter == '"' ? std::string(2, letter) : std::string(1, letter);
  return quoted + "\"";
}

// "20 Wood + 8 Coraluma". A token has a name in place of an amount.
std::string AmountsCell(const ItemAmounts& amounts) {
  std::string text;
  for (const ItemAmountSerializable& amount : amounts) {
    if (!text.empty()) text += " + ";
    if (amount.Amount != 0) text += fmt::format("{} ", amount.Amount);
    text += Engine::EnumName(amount.ItemType);
    if (!amount.Data.empty()) text += " " + amount.Data;
  }
  // The joined text is quoted as a whole, since Data may hold a comma. No amounts give an empty
  // cell.
  return Cell(text);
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
    // An offer without a text in this language is listed under its key, so it still gets a row.
    const std::string* const name = language.Find("Offers", offer.NameKey);
    table += fmt::format("{},{}\n", Cell(offer.InternalId), Cell(name ? *name : offer.NameKey));
  }
  Engine::ReplaceFile(folder / "OffersDatas.csv", table);
}

// Goes through the maps first, then workbenches, then the tools of the shop. For contracts the
// reward becomes part of the place, which tells apart the rows of one trader or workbench.
void ExportPrices(const GameConfig& config, const std::filesystem::path& folder) {
  std::string table = "Place,Price\n";
  const auto add = [&](const std::string& place, const ItemAmounts& price) {
    // What costs nothing gets no row.
    if (!price.empty()) table += fmt::format("{},{}\n", Cell(place), AmountsCell(price));
  };
  const auto addContracts = [&](const std::string& place, const std::vector<ContractConfig>& contracts) {
    for (const ContractConfig& contract : contracts) {
      add(fmt::format("{}: {}", place, AmountsCell({contract.Reward})), contract.Requirements);
    }
  };
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    VisitLockables(*map,
                   [&](const std::string& place, const auto& object) { add(place, object.UnlockPrice); });
    for (const ContractProviderConfig& trader : map->ContractProviders) {
      addContracts(PlaceOf(*map, "contract provider", trader), trader.Contracts);
    }
    for (const ConverterConfig& converter : map->Converters) {
      // A copy, because the contract belongs to the type and serves every converter of it. The
      // amounts of this one converter are then written over it.
      ContractConfig contract =
          config.GameObjectConfigs.GetConverterTypeConfig(converter.ConverterType).Contract;
      contract.Reward.Amount = converter.RewardAmount;
      // The check names a converter that lacks some.
      const size_t stated = std::min(contract.Requirements.size(), converter.RequirementAmount.size());
      // With three requirements but two amounts, the third requirement keeps the amount from the
      // type's contract.
      for (size_t i = 0; i < stated; ++i) contract.Requirements[i].Amount = converter.RequirementAmount[i];
      addContracts(PlaceOf(*map, "converter", converter), {contract});
    }
  }
  for (const WorkbenchTypeConfig& workbench : config.GameObjectConfigs.Workbenches) {
    addContracts("workbench", workbench.Contracts);
  }
  for (const ToolConfig& tool : config.ToolsConfig.Tools) {
    // Tier 0 is left out: a tool with three tiers gets rows for 1 and 2, and one with a single
    // tier gets none.
    for (size_t tier = 1; tier < tool.Tiers.size(); ++tier) {
      add(fmt::format("shop: {} {}", Engine::EnumName(tool.ToolType), tier), {tool.Tiers[tier].ShopPrice});
    }
  }
  Engine::ReplaceFile(folder / "Prices.csv", table);
}

// Walks lines, groups, blocks and quests in the order of the data. Quests go by their description
// key, not the translated text, and one without rewards keeps its row with an empty cell.
void ExportQuestRewards(const QuestTreeConfig& quests, const std::filesystem::path& folder) {
  std::string table = "Quest,Rewards\n";
  for (const QuestLineConfig& line : quests.QuestLines) {
    for (const QuestGroupConfig& group : line.QuestGroups) {
      for (const QuestBlockConfig& block : group.QuestBlocks) {
        for (const QuestConfig& quest : block.Quests) {
          table += fmt::format("{},{}\n", Cell(quest.DescriptionKey), AmountsCell(quest.Rewards));
        }
      }
    }
  }
  Engine::ReplaceFile(folder / "QuestRewards.csv", table);
}

}  // namespace Varnholt::Common
