#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Migrations/MigrationScripts.h"
#include "App/Server/Migrations/SaveDocuments.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/EngineLoggerUtils.h"

// Saves that still wrote names where numbers stand today, and knew quests by their running number.
namespace Varnholt::Server {

using namespace Common;
using Engine::JsonForm;
using Engine::JsonValue;

void MigrationScript_001(StorageManager& storage, const GameConfig&) {
  storage.Database().DeleteAll();
  EngineLoggerUtils::Info("MigrationScript_001", "Drop current Db");
}

void MigrationScript_103(StorageManager& storage, const GameConfig&) {
  storage.DeleteAll<ShopDailyDealsSerializable>();
  EngineLoggerUtils::Info("MigrationScripts_103", "Drop current shop daily deals collection");
}

// ---- 101: quests are known by the names of their line, group and block

namespace {

// Sub-quests counted from here.
constexpr int FirstSubQuestIdx = 10000;

QuestLocatorSerializable FindMainQuest(const QuestTreeConfig& tree, int globalIdx) {
  const auto line = std::ranges::find(tree.QuestLines, "MainLine", &QuestLineConfig::Name);
  if (line != tree.QuestLines.end()) {
    for (const QuestGroupConfig& group : line->QuestGroups) {
      for (const QuestBlockConfig& block : group.QuestBlocks) {
        const int count = static_cast<int>(block.Quests.size());
        if (globalIdx < count) return {line->Name, group.Name, block.Name, globalIdx};
        globalIdx -= count;
      }
    }
  }
  if (tree.QuestLines.empty() || tree.QuestLines[0].QuestGroups.empty()) return {};
  const QuestGroupConfig& first = tree.QuestLines[0].QuestGroups[0];
  return {tree.QuestLines[0].Name, first.Name, first.QuestBlocks.empty() ? "" : first.QuestBlocks[0].Name};
}

void NameQuest(JsonValue& quest, const QuestLocatorSerializable& place) {
  quest["QuestLocator"] = Engine::ToJson(place, JsonForm::Document);
  quest.Remove("Idx");
}

}  // namespace

void MigrationScript_101(StorageManager& storage, const GameConfig& config) {
  QuestLocatorSerializable place;
  EditDocuments<QuestSerializable>(storage, [&](JsonValue& quest) {
    const std::optional<int> idx = NumberIn(quest, "Idx");
    if (!idx || *idx >= FirstSubQuestIdx) return;
    place = FindMainQuest(config.QuestTreeConfig, *idx);
    NameQuest(quest, place);
  });
  // Sub-quests belong to the quest that was played last.
  EditDocuments<QuestSerializable>(storage, [&](JsonValue& quest) {
    const std::optional<int> idx = NumberIn(quest, "Idx");
    if (!idx) return;
    place.SubQuestIdx = *idx - FirstSubQuestIdx;
    NameQuest(quest, place);
  });
}

// ---- 102: the quests of Industrion were changed from the seventh on

namespace {

constexpr int FirstChangedQuest = 6;
constexpr int QuestExperience = 25;

constexpr HexToken OfferTokens[] = {
    {"planet02", "-1_-2", "offer_dark_lord_and_tools_trigger"},
    {"Industrion", "0_2", "offer_planet_industrion_trigger"},
    {"Industrion", "-1_4", "offer_skin_robot_trigger"},
    {"Industrion", "7_2", "offer_tools_2_trigger"},
    {"CorpBase", "4_2", "offer_planet_1_trigger_off"},
};

bool IsChangedQuest(const QuestLocatorSerializable& place) {
  return place.LineName == "MainLine" && place.GroupName == "Industrion" && place.BlockName == "All" &&
         place.SubQuestIdx == -1 && place.QuestIdx >= FirstChangedQuest;
}

// The quest starts anew, and what it and the one before it gave is taken back.
void RestartQuest(JsonValue& quest, QuestLocatorSerializable place, JsonValue& experience) {
  int rewards = 0;
  if (place.QuestIdx == FirstChangedQuest + 1) {
    place.QuestIdx = FirstChangedQuest;
    quest["QuestLocator"] = Engine::ToJson(place, JsonForm::Document);
    ++rewards;
  }
  if (HasText(quest, "State", "Collected")) ++rewards;
  experience = static_cast<int>(experience.Number().value_or(0)) - rewards * QuestExperience;
  quest["State"] = "InProgress";
  quest["ProgressPoints"] = 0;
  quest["Phase"] = Engine::ToJson(DefaultQuestPhaseSerializable(), JsonForm::Document);
  quest["StartTime"] = Engine::Application::Current().GetClock().UtcNow();
}

void RestartChangedQuests(StorageManager& storage) {
  std::vector<JsonValue> heroes = storage.Database().Documents(HeroSerializable::Description());
  if (heroes.empty()) return;
  const JsonValue* const inventory = heroes.front().Find("Inventory");
  if (inventory == nullptr || inventory->IsNull()) {
    EngineLoggerUtils::Error("MigrationScript_102", "Hero has not inventory");
    return;
  }
  EditDocuments<QuestSerializable>(storage, [&](JsonValue& quest) {
    const JsonValue* const names = quest.Find("QuestLocator");
    if (names == nullptr) {
      EngineLoggerUtils::Error("MigrationScript_102", "Quest in save does not have field QuestLocator");
      return;
    }
    QuestLocatorSerializable place;
    Engine::DocumentStore::Read(*names, place);
    if (IsChangedQuest(place)) {
      RestartQuest(quest, place, heroes.front()["Inventory"]["StackableItems"]["Experience"]);
    }
  });
  storage.Database().SaveDocument(HeroSerializable::Description(), std::move(heroes.front()));
}

void AddTokenByName(JsonValue& inventory, int token) {
  JsonValue& tokens = inventory["DataItems"]["Token"];
  if (!std::ranges::count(tokens.Elements(), JsonValue(token))) tokens.Append(token);
}

}  // namespace

void MigrationScript_102(StorageManager& storage, const GameConfig&) {
  RestartChangedQuests(storage);
  GiveTokenOnUnlockedHex(storage, OfferTokens, &AddTokenByName);
}

// ---- 104: names become numbers, and inventories lists

namespace {

// A name's place is its number.
using Names = std::vector<std::string_view>;

const Names ItemTypes = {"None",
                         "Wood",
                         "Coraluma",
                         "Corall_Teaser",
                         "Scarletite",
                         "Magentium",
                         "Verdelite",
                         "Ingot",
                         "Plank",
                         "HeroLevel",
                         "HexUnlocked",
                         "Damage",
                         "Sword",
                         "Axe",
                         "Pickaxe",
                         "MineKey",
                         "Bolt",
                         "Sprout",
                         "Experience",
                         "Token",
                         "Starfruit",
                         "Pet_Bone",
                         "Green_Ore_Teaser",
                         "LockableObjectUnlocked",
                         "Verdelite_Ingot",
                         "LabKey",
                         "Slime",
                         "Diamond",
                         "Amberium",
                         "Cage_key",
                         "BonusFeature",
                         "HardCurrency",
                         "Iron",
                         "Cactus",
                         "StyleToken",
                         "Skin",
                         "PinkOil",
                         "Bomb",
                         "Teleport"};
const Names BonusTypes = {"None",           "GatherRewardMultiplier",
                          "SwordDamage",    "MaxHP_Absolute",
                          "ResourceGather", "MoveSpeed",
                          "GatherSpeed",    "AttackSpeed"};
const Names BonusFeatureTypes = {"None", "DoubleGather", "Skin"};
const Names GameTimeTypes = {"SaveTime", "Start", "Stop"};
const Names OfferStatusTypes = {"None", "WaitingForStart", "InProgress", "Finished"};
const Names ProductTypes = {"Consumable", "NonConsumable", "Subscription"};
const Names QuestStates = {"None", "NotStarted", "InProgress", "Completed", "Collected"};
const Names StatisticTypes = {"None", "TotalRewardedAds", "TotalInterstitialAds", "PaymentCount"};

int NumberOf(const std::string& name, const Names& names) {
  const auto found = std::ranges::find(names, name);
  if (found == names.end()) throw std::runtime_error("The save has an unknown name: " + name);
  return static_cast<int>(found - names.begin());
}

template <class T>
void NumberNames(StorageManager& storage,
                 std::initializer_list<std::pair<const char*, const Names*>> fields) {
  EditDocuments<T>(storage, [&](JsonValue& document) {
    for (const auto& [path, names] : fields) {
      EditAt(document, path, [&, names = names](JsonValue& value) {
        if (const std::string* const name = value.As<std::string>()) value = NumberOf(*name, *names);
      });
    }
  });
}

template <class T>
void ListInventory(StorageManager& storage) {
  EditDocuments<T>(storage, [](JsonValue& document) {
    const JsonValue* const old = document.Find("Inventory");
    if (old == nullptr || old->IsNull()) return;
    JsonValue inventory;
    for (const char* const kind : {"StackableItems", "TieredItems", "DataItems"}) {
      JsonValue& list = inventory[kind] = JsonValue::List();
      const JsonValue* const items = old->Find(kind);
      if (items == nullptr) continue;
      for (const auto& [name, amount] : items->Members()) {
        list.Append(JsonValue::Object{{"k", NumberOf(name, ItemTypes)}, {"v", amount}});
      }
    }
    document["Inventory"] = std::move(inventory);
  });
}

}  // namespace

void MigrationScript_104(StorageManager& storage, const GameConfig&) {
  NumberNames<ShopDailyDealsSerializable>(
      storage, {{"Items/Item/ItemType", &ItemTypes}, {"Items/Price/ItemType", &ItemTypes}});
  NumberNames<BonusSerializable>(storage,
                                 {{"BonusType", &BonusTypes}, {"BonusFeatureType", &BonusFeatureTypes}});
  NumberNames<GameTimeSerializable>(storage, {{"TimeType", &GameTimeTypes}});
  NumberNames<OfferSerializable>(storage, {{"Status", &OfferStatusTypes}});
  NumberNames<PurchasesSerializable>(storage, {{"Purchases/ProductType", &ProductTypes}});
  NumberNames<QuestSerializable>(storage, {{"State", &QuestStates}});
  NumberNames<StatisticSerializable>(storage, {{"Statistics/Type", &StatisticTypes}});
  ListInventory<ConverterSerializable>(storage);
  ListInventory<HeroSerializable>(storage);
  ListInventory<UnlockerSerializable>(storage);
  ListInventory<WorkbenchSerializable>(storage);
}

}  // namespace Varnholt::Server
