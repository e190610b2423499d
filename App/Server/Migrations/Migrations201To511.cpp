#include <map>
#include <unordered_map>
#include <unordered_set>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Migrations/MigrationScripts.h"
#include "App/Server/Migrations/SaveDocuments.h"
#include "Configs/GameConfig.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/ItemType.h"

// Saves that write numbers, until players could subscribe.
namespace Varnholt::Server {

using namespace Common;
using Engine::JsonValue;

// ---- 201: no two things on two maps have one id any more

namespace {

constexpr std::string_view FirstMapId = "planet02";
constexpr int FirstFreeId = 3;

const Engine::Record* const MapObjectKinds[] = {&ChestSerializable::Description(),
                                                &ConverterSerializable::Description(),
                                                &DepositSerializable::Description(),
                                                &HexSerializable::Description(),
                                                &InteractionButtonSerializable::Description(),
                                                &LockableObjectSerializable::Description(),
                                                &MonsterSerializable::Description(),
                                                &NonRecoverableDepositSerializable::Description(),
                                                &ObstacleSerializable::Description(),
                                                &TeleportSerializable::Description(),
                                                &UnlockerSerializable::Description(),
                                                &WorkbenchSerializable::Description()};

class EntityIds {
 public:
  explicit EntityIds(StorageManager& storage) : _storage(storage) {
    for (const JsonValue& map : storage.Database().Documents(MapSerializable::Description())) {
      if (!HasText(map, "MapName", FirstMapId)) continue;
      _next = NumberIn(map, "LastAvailableEntityId").value_or(FirstFreeId);
      break;
    }
    for (const Engine::Record* const kind : MapObjectKinds) {
      for (const JsonValue& object : storage.Database().Documents(*kind)) {
        if (HasText(object, "MapId", FirstMapId)) _taken.insert(NumberIn(object, "EntityId").value_or(0));
      }
    }
  }

  // The next free id.
  int Next() const { return _next; }

  // The first map keeps its ids.
  void RenumberOtherMaps() {
    for (const Engine::Record* const kind : MapObjectKinds) {
      for (JsonValue& object : _storage.Database().Documents(*kind)) {
        const JsonValue* const map = object.Find("MapId");
        if (map == nullptr || !map->As<std::string>() || *map->As<std::string>() == FirstMapId) continue;
        const int old = NumberIn(object, "EntityId").value_or(Unset);
        Renumber(object);
        _movedOnMaps[{*map->As<std::string>(), old}] = _next - 1;
        _storage.Database().SaveDocument(*kind, std::move(object));
      }
    }
  }
  // Platforms know by its id what they open. Until now an id held for one map only.
  void RelinkPlatforms() {
    EditDocuments<UnlockerSerializable>(_storage, [&](JsonValue& platform) {
      const auto moved = _movedOnMaps.find(
          {TextIn(platform, "MapId"), NumberIn(platform, "LockableEntityId").value_or(Unset)});
      if (moved != _movedOnMaps.end()) platform["LockableEntityId"] = moved->second;
    });
  }
  // Gives a new id to a feature, which stands on no map. Its bonuses follow it in RenumberBonuses.
  template <class T>
  void RenumberFeature() {
    std::vector<JsonValue> features = _storage.Database().Documents(T::Description());
    if (features.empty() || !IsTaken(features.front())) return;
    const std::optional<int> old = NumberIn(features.front(), "EntityId");
    Renumber(features.front());
    if (old) _moved[*old] = _next - 1;
    _storage.Database().SaveDocument(T::Description(), std::move(features.front()));
  }
  void RenumberBonuses() {
    EditDocuments<BonusSerializable>(_storage, [&](JsonValue& bonus) {
      if (IsTaken(bonus)) Renumber(bonus);
      for (const char* const member : {"ParentEntityId", "ProducerEntityId"}) {
        const auto moved = _moved.find(NumberIn(bonus, member).value_or(-1));
        if (moved != _moved.end()) bonus[member] = moved->second;
      }
    });
  }

 private:
  bool IsTaken(const JsonValue& document) const {
    const std::optional<int> id = NumberIn(document, "EntityId");
    return !id || *id >= _next || _taken.contains(*id);
  }
  void Renumber(JsonValue& document) {
    _taken.insert(_next);
    document["EntityId"] = _next++;
  }

  StorageManager& _storage;
  int _next = FirstFreeId;
  std::unordered_set<int> _taken;
  std::unordered_map<int, int> _moved;
  std::map<std::pair<std::string, int>, int> _movedOnMaps;
};

}  // namespace

void MigrationScript_201(StorageManager& storage, const GameConfig&) {
  EntityIds ids(storage);
  ids.RenumberFeature<SkinsSerializable>();
  ids.RenumberFeature<DoubleGatherSerializable>();
  ids.RenumberBonuses();
  ids.RenumberOtherMaps();
  ids.RelinkPlatforms();
  storage.SaveLastAvailableEntityId(ids.Next());
}

// ---- 202: bosses stay dead for those who are past them

void MigrationScript_202(StorageManager& storage, const GameConfig& config) {
  struct Boss {
    std::string_view MapId;
    int Id;
    int QuestId;
  };
  constexpr Boss Bosses[] = {{"CorpBase", 0, 76}, {"IndustrionBase", 5, 145}};

  int passed = -1;
  for (const JsonValue& quest : storage.Database().Documents(QuestSerializable::Description())) {
    const std::optional<int> idx = GlobalIdxOf(quest, config);
    if (!idx) continue;
    const bool isCompleted = NumberIn(quest, "State") == static_cast<int>(QuestState::Completed);
    passed = std::max(passed, isCompleted ? *idx : *idx - 1);
  }
  EditDocuments<MonsterSerializable>(storage, [&](JsonValue& monster) {
    for (const Boss& boss : Bosses) {
      if (HasText(monster, "MapId", boss.MapId) && NumberIn(monster, "Id") == boss.Id &&
          passed >= boss.QuestId) {
        monster["State"] = static_cast<int>(MonsterState::WasDead);
      }
    }
  });
}

// ---- 203, 401, 450, 501: fields that were renamed, or written wrong

void MigrationScript_203(StorageManager& storage, const GameConfig&) {
  EditDocuments<ShopDailyDealsSerializable>(storage, [](JsonValue& deals) {
    EditAt(deals, "Items", [](JsonValue& slot) {
      const JsonValue* const isFree = slot.Find("IsAdsSlot");
      if (isFree == nullptr) return;
      slot["IsFreeSlot"] = JsonValue(*isFree);
      slot.Remove("IsAdsSlot");
    });
  });
}

void MigrationScript_401(StorageManager& storage, const GameConfig&) {
  EditDocuments<PurchasesSerializable>(storage, [](JsonValue& purchases) {
    EditAt(purchases, "Purchases", [](JsonValue& purchase) {
      if (!HasText(purchase, "ProductId", "offer_no_ads")) {
        purchase["ProductType"] = static_cast<int>(ProductType::Consumable);
      }
    });
  });
}

void MigrationScript_450(StorageManager& storage, const GameConfig&) {
  EditDocuments<ShopDailyDealsSerializable>(storage, [](JsonValue& deals) {
    for (const char* const member : {"RefreshTime", "AdsViewTime"}) {
      EditAt(deals, member, [](JsonValue& time) {
        if (const auto* const date = time.As<Engine::DateTime>()) time = date->Ticks;
      });
    }
  });
}

void MigrationScript_501(StorageManager& storage, const GameConfig&) {
  constexpr int Equipment = 7, AxeGather = 19, PickaxeGather = 20;
  EditDocuments<BonusSerializable>(storage, [&](JsonValue& bonus) {
    if (NumberIn(bonus, "BonusFeatureType") != Equipment) return;
    const std::optional<int> type = NumberIn(bonus, "BonusType");
    if (type == AxeGather) bonus["BonusType"] = PickaxeGather;
    if (type == PickaxeGather) bonus["BonusType"] = AxeGather;
  });
}

// ---- 400, 451, 500: quests that were added for those who are past their place

void MigrationScript_451(StorageManager& storage, const GameConfig& config) {
  constexpr int ObstacleQuestId = 226;
  constexpr HexToken RaidTokens[] = {{"planet02", "11_-3", "raids_enabled"}};

  const std::vector<JsonValue> quests = storage.Database().Documents(QuestSerializable::Description());
  const bool isPast = std::ranges::any_of(quests, [&](const JsonValue& quest) {
    return GlobalIdxOf(quest, config).value_or(-1) >= ObstacleQuestId &&
           NumberIn(quest, "State").value_or(0) >= static_cast<int>(QuestState::Completed);
  });
  if (isPast) {
    EditDocuments<StartedScenariosSerializable>(storage, [](JsonValue& scenarios) {
      const JsonValue lizard = "RaptorisGraceToLizard";
      JsonValue& ids = scenarios["ScenarioIds"];
      if (!std::ranges::count(ids.Elements(), lizard)) ids.Append(lizard);
    });
  }
  GiveTokenOnUnlockedHex(storage, RaidTokens, &AddToken);
}

void MigrationScript_400(StorageManager& storage, const GameConfig& config) {
  MigrationScript_450(storage, config);
  MigrationScript_451(storage, config);
}

void MigrationScript_500(StorageManager& storage, const GameConfig& config) {
  constexpr int RestartedQuestId = 227;
  bool isRestarted = false;
  EditDocuments<QuestSerializable>(storage, [&](JsonValue& quest) {
    if (GlobalIdxOf(quest, config) != RestartedQuestId) return;
    isRestarted = true;
    quest["State"] = static_cast<int>(QuestState::InProgress);
    quest["Phase"] = Engine::ToJson(DefaultQuestPhaseSerializable(), Engine::JsonForm::Document);
  });
  if (!isRestarted) return;
  EditDocuments<ObstacleSerializable>(storage, [](JsonValue& obstacle) {
    if (HasText(obstacle, "MapId", "Raptoris_Ship") && HasText(obstacle, "Id", "117")) {
      obstacle["IsInteractionAreaShown"] = false;
    }
  });
}

// ---- 510: who paid for a game without ads is offered the subscription instead

void MigrationScript_510(StorageManager& storage, const GameConfig& config) {
  const JsonValue noAds = TokenRegistry::GetIntToken("offer_no_ads_trigger");
  const JsonValue subscription = TokenRegistry::GetIntToken(config.SubscriptionConfig.SubscriptionTokenShow);
  EditDocuments<HeroSerializable>(storage, [&](JsonValue& hero) {
    EditAt(hero, "Inventory/DataItems", [&](JsonValue& items) {
      if (NumberIn(items, "k") != static_cast<int>(ItemType::Token)) return;
      auto* const tokens = items["v"].As<JsonValue::List>();
      if (tokens == nullptr) return;
      const auto found = std::ranges::find(*tokens, noAds);
      if (found == tokens->end()) return;
      tokens->erase(found);
      tokens->push_back(subscription);
    });
  });
}

// ---- 511: the calendar knows an outfit by itself, no longer by its day

void MigrationScript_511(StorageManager& storage, const GameConfig& config) {
  const auto skins = storage.Find<SkinsSerializable>();
  if (!skins) return;
  const DailyRewardFeatureConfig& calendar = config.FeaturesConfig.DailyRewardFeatureConfig;
  const auto rename = [&](JsonValue& id) {
    for (const auto& [track, days] : {std::pair('f', &calendar.Free), std::pair('p', &calendar.Paid)}) {
      for (const DayRewardConfig& day : *days) {
        const ItemAmountSerializable& reward = day.UniqueReward;
        // A player without this skin had another reward on that day.
        const bool isHis =
            reward.ItemType == ItemType::Skin && std::ranges::count(skins->Skins, reward.Amount);
        if (isHis && id == JsonValue(fmt::format("{}_u_{}", track, day.Day))) {
          id = day.UniqueRewardId;
          return;
        }
      }
    }
  };
  EditDocuments<DailyRewardSerializable>(storage, [&](JsonValue& saved) {
    EditAt(saved, "FreeDaysUniqueCollected", rename);
    EditAt(saved, "PaidDaysUniqueCollected", rename);
  });
  EditDocuments<DayRewardSerializable>(storage,
                                       [&](JsonValue& saved) { EditAt(saved, "DayRewardId", rename); });
}

}  // namespace Varnholt::Server
