#include <fmt/core.h>

#include <stdexcept>
#include <string_view>

#include "Configs/Checks/FolderCheck.h"
#include "Configs/Checks/ReleaseCheck.h"
#include "Configs/FieldList.h"
#include "Configs/GameConfig.h"
#include "Configs/Lists.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Text/Language.h"

namespace Varnholt::Common {
namespace {

std::shared_ptr<GameConfig> Load(const std::filesystem::path& content) {
  Engine::Assets assets(content);
  return LoadGameConfig(assets);
}

void PrintList(std::string_view title, const std::vector<std::string>& lines) {
  if (lines.empty()) return;
  fmt::print("\n{}\n", title);
  for (const std::string& line : lines) fmt::print("  {}\n", line);
}

bool KeepsRules(const std::filesystem::path& content) {
  const std::vector<std::string> problems = CheckFolder(content);
  for (const std::string& problem : problems) fmt::print("{}\n", problem);
  if (problems.empty()) fmt::print("All rules hold\n");
  return problems.empty();
}

bool KeepsWhatPlayersHave(const std::filesystem::path& content, const std::filesystem::path& lastRelease) {
  const std::shared_ptr<GameConfig> config = Load(content), last = Load(lastRelease);
  if (last->MapConfigs.empty()) throw std::runtime_error(lastRelease.string() + " has no maps");
  const MissingIds missing = FindMissingIds(*config, *last);
  PrintList("Players lose what they have there, so leave it in, under its old name:", missing.Lost);
  PrintList("Only gone:", missing.Gone);
  PrintList("New quests that players who have finished the story only meet when they begin anew:",
            FindSkippedQuests(*config, *last));
  PrintList("Quests that have moved, so that some players only meet them when they begin anew:",
            FindMovedQuests(*config, *last));
  return missing.Lost.empty();
}

int ExportLists(const std::filesystem::path& content, const std::filesystem::path& folder) {
  Engine::Assets assets(content);
  const std::shared_ptr<GameConfig> config = LoadGameConfig(assets);
  std::filesystem::create_directories(folder);
  ExportDialogIds(config->DialogsConfig, folder);
  ExportOffers(config->ShopConfig, *Engine::LoadLanguages(assets).front(), folder);
  ExportPrices(*config, folder);
  ExportQuestRewards(config->QuestTreeConfig, folder);
  return 0;
}

int PrintFields(std::string_view name) {
  const std::string fields = ListFields(name);
  if (!fields.empty()) return fmt::print("{}", fields), 0;
  fmt::print(stderr, "There is nothing called {}; the nearest are:\n{}", name, ListNearestNames(name));
  return 1;
}

}  // namespace
}  // namespace Varnholt::Common

// For those who write design data, in any folder.
int main(int count, char** arguments) {
  const std::string_view task = count > 1 ? arguments[1] : "";
  try {
    if (task == "check" && count == 3) return Varnholt::Common::KeepsRules(arguments[2]) ? 0 : 1;
    if (task == "check" && count == 4) {
      const bool keepsRules = Varnholt::Common::KeepsRules(arguments[2]);
      return Varnholt::Common::KeepsWhatPlayersHave(arguments[2], arguments[3]) && keepsRules ? 0 : 1;
    }
    if (task == "lists" && count == 4) return Varnholt::Common::ExportLists(arguments[2], arguments[3]);
    if (task == "fields" && count == 3) return Varnholt::Common::PrintFields(arguments[2]);
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
  }
  fmt::print(
      "content-tool check CONTENT       whether all rules hold\n"
      "content-tool check NEW OLD       the same, and what players of the old content lose or never see\n"
      "content-tool lists CONTENT OUT   tables of dialogues, offers, prices and rewards\n"
      "content-tool fields NAME         what the data of a Monster, a Teleport ... may state\n");
  return 2;
}
