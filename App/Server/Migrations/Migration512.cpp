#include "App/Common/Items/RewardItem.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Migrations/MigrationScripts.h"
#include "App/Server/Migrations/SaveDocuments.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

using namespace Common;
using Engine::JsonValue;

namespace {

// All quests that were ever published with saves of an older version, in the order of the story. If such a
// release still comes out, its new quests belong here and into AddedLater.
constexpr const char* Published[] = {
    "chop_first_trees",   "raise_first_land",   "break_first_ore",     "raise_east",
    "raise_amber_path",   "raise_beach",        "raise_shell_beach",   "stock_up",
    "raise_amber_wood",   "raise_bone_beach",   "first_fight",         "find_chest",
    "raise_fern_wood",    "better_axe",         "clean_spoiled_land",  "calm_mushroom",
    "better_pickaxe",     "raise_quarry",       "build_bridge",        "reach_ship",
    "raise_heath",        "saw_planks",         "raise_den",           "calm_den",
    "wear_coat",          "reach_mountain",     "raise_last_meadow",   "raise_cove",
    "repair_diving_ball", "raise_reef",         "find_wardrobe",       "better_sword",
    "raise_stranger",     "meet_stranger",      "open_cave",           "raise_cave_floor",
    "repair_generator",   "raise_crystal_vein", "raise_cave_end",      "free_mine_cart",
    "hard_pickaxe",       "launch_rocket",      "reach_rosewick",      "raise_rose_east",
    "raise_rose_north",   "break_star",         "raise_lilac_field",   "trade_verdelite",
    "raise_honey_grove",  "raise_rose_saw",     "saw_rose_planks",     "raise_rose_wood",
    "third_axe",          "raise_sun_meadow",   "calm_flower_crab",    "raise_smelter",
    "smelt_bars",         "raise_seed_field",   "calm_seed_thrower",   "raise_rose_top",
    "open_vale",          "calm_watchdog",      "wake_robot",          "break_vale_star",
    "thaw_sleeper",       "build_rose_bridge",  "find_bridge_chest",   "raise_rose_shore",
    "hear_captain",       "raise_honey_shore",  "third_pickaxe",       "raise_honey_caps",
    "calm_honey_cap",     "hear_recorder",      "raise_rose_heart",    "silence_pump",
    "raise_quiet_garden", "third_sword",        "raise_stone_field",   "open_laboratory",
    "calm_golem",         "print_bomb",         "raise_treasure_wood", "dig_treasure",
    "raise_last_rose",    "calm_rift_thing",    "reach_time_door"};

// The oldest saves know a block and how many of its quests are done. These are the blocks as they were when
// saves learned the keys of quests, each with its first quest, and the quests that came into them later.
struct OldBlock {
  std::string_view Name, FirstQuest;
};
constexpr OldBlock OldBlocks[] = {{"Landfall", "chop_first_trees"}, {"BoneBeach", "stock_up"},
                                  {"WindTree", "raise_fern_wood"},  {"FarShore", "reach_ship"},
                                  {"Mountain", "open_cave"},        {"Arrival", "reach_rosewick"},
                                  {"SunTree", "saw_rose_planks"},   {"TimeDoor", "build_rose_bridge"}};
constexpr std::string_view AddedLater[] = {
    "repair_diving_ball", "raise_reef",      "find_wardrobe",     "hard_pickaxe", "break_star",
    "trade_verdelite",    "break_vale_star", "find_bridge_chest", "hear_captain", "hear_recorder",
    "silence_pump",       "open_laboratory", "print_bomb"};

// The key of the quest at such a place. None if the block is not one of them.
JsonValue::List FindOldQuest(const JsonValue& place) {
  const auto* const block = std::ranges::find(OldBlocks, TextIn(place, "BlockName"), &OldBlock::Name);
  if (block == std::end(OldBlocks)) return {};
  int before = NumberIn(place, "QuestIdx").value_or(0);
  for (const auto* key = std::ranges::find(Published, block->FirstQuest); key != std::end(Published); ++key) {
    if (!std::ranges::count(AddedLater, *key) && before-- <= 0) return {*key};
  }
  return {};
}

const QuestConfig* FindQuest(const QuestTreeConfig& tree, const JsonValue& place) {
  QuestLocatorSerializable names;
  Engine::DocumentStore::Read(place, names);
  const QuestConfig* const quest = tree.GetQuestConfig(ResolveQuestLocator(tree, names));
  return quest && (names.Key.empty() || quest->DescriptionKey == names.Key) ? quest : nullptr;
}

// All that was published before the first quest of those ahead, and that one if the hero has done it.
JsonValue::List ListDone(const JsonValue::List& ahead, bool isLastDone) {
  JsonValue::List done;
  for (const char* const key : Published) {
    const bool isBehind = !std::ranges::count(ahead, JsonValue(key));
    if (isBehind || isLastDone) done.push_back(key);
    if (!isBehind) break;
  }
  return done;
}

}  // namespace

// ---- 512: saves know the quests behind the hero, and no longer those ahead

void MigrationScript_512(StorageManager& storage, const GameConfig& config) {
  EditDocuments<QuestSerializable>(storage, [&](JsonValue& quest) {
    const JsonValue* const old = quest.Find("QuestLocator");
    if (!old || !old->As<JsonValue::Object>()) return;
    if (old->Find("Key")) return;
    JsonValue place = *old;
    // The quest and all that follow it.
    JsonValue::List ahead = place["Keys"].Elements();
    if (ahead.empty()) ahead = FindOldQuest(place);
    place.Remove("Keys");
    if (!ahead.empty()) place["Key"] = ahead.front();
    const QuestConfig* const found = FindQuest(config.QuestTreeConfig, place);
    if (found) place["Key"] = found->DescriptionKey;
    if (found && ahead.empty()) ahead = {found->DescriptionKey};
    quest["QuestLocator"] = std::move(place);

    const JsonValue* const isActive = quest.Find("IsActiveQuest");
    if (!isActive || *isActive != JsonValue(true)) return;
    const auto state = static_cast<QuestState>(NumberIn(quest, "State").value_or(0));
    quest["Done"] = ListDone(ahead, state == QuestState::Collected);
    if (found && state == QuestState::Completed)
      quest["DueRewards"] = Engine::ToJson(ToRewardItems(found->Rewards), Engine::JsonForm::Document);
  });
}

}  // namespace Varnholt::Server
