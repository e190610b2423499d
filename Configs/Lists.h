#pragma once

#include <filesystem>

namespace Engine {
struct Language;
}

namespace Varnholt::Common {

struct DialogsConfig;
struct GameConfig;
struct QuestTreeConfig;
struct ShopConfig;

// Tables for those who write dialogues, set prices and plan sales, each a file in the folder.
void ExportDialogIds(const DialogsConfig& dialogs, const std::filesystem::path& folder);
void ExportOffers(const ShopConfig& shop, const Engine::Language& language,
                  const std::filesystem::path& folder);
// What land and all that stands on it costs, what workshops and traders ask for, what tools cost in the shop.
void ExportPrices(const GameConfig& config, const std::filesystem::path& folder);
// The rewards of all quests, in the order of the story.
void ExportQuestRewards(const QuestTreeConfig& quests, const std::filesystem::path& folder);

}  // namespace Varnholt::Common
