#include "Main/Play/Agreement.h"

#include <fmt/core.h>

#include <cmath>
#include <set>
#include <stdexcept>

#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/DumpWorld.h"
#include "Engine/App/Application.h"
#include "Engine/Records/Json.h"

namespace Varnholt {
namespace {

using namespace Common;
using Engine::JsonValue;
using Entities = std::map<std::string, const JsonValue*>;
using Differences = std::map<std::string, std::string>;

// In seconds.
constexpr double TimeBetweenLooks = 5, Patience = 15;

// What one side keeps up to date and the other does without, by the names of components and their fields.
const std::set<std::string_view> LeftOut{
    // The client: where all stand, how they fight and gather, and with which tools.
    "C_Transform", "CS_Collider", "CS_InteractableColliders", "C_TargetPosition", "C_Interaction",
    "C_InRangeFlags", "C_UnitState", "C_AttackCooldown", "C_Shield", "C_Respawn", "C_LastDamageSourceType",
    "CS_HeroAttackableEntities", "C_AttackableEntitiesCountInFOVOfActiveTool", "C_ToolDamage",
    "C_InteractionSpeed", "C_Level", "C_ActiveToolTag", "C_ResourceDepositLastInteractionTime",
    // The client: what it shows, and when.
    "C_CameraStaticTarget", "C_IsOfferActive", "C_PlanetProgress", "C_DidPlanetChanged", "C_PreviousMapId",
    "C_GearChestState", "C_DailyRewardDaysForCollect", "C_BannerAdData", "C_InterstitialsTimer",
    "C_InterstitialShownTimes", "C_InterstitialPlayTag",
    // The server: the save, payments, the course of quests, and when what has happened.
    "C_ObjectId", "C_Purchases", "C_ActiveQuestPhase", "CS_SubQuest", "C_QuestTime", "C_DailyRewardTotal",
    "C_RaidsDates", "C_RaidBonuses", "C_LastTakenDamage", "C_LastHealTime", "LastDeathTime", "C_Pause",
    // A start forgets it once it is past, and the two sides start one after the other.
    "AdsViewTime"};

// The components of each entity, by its name and number.
Entities ByName(const JsonValue& dump) {
  Entities entities;
  for (const JsonValue& entity : dump.Elements()) {
    const JsonValue& components = *entity.Find("components");
    const JsonValue *const id = FindIn<C_EntityId>(components), *const life = FindIn<C_IsAlive>(components);
    const bool growsBack =
        FindIn<C_ResourceDepositTag>(components) && !FindIn<C_NonRecoverableResourceDepositTag>(components);
    const bool isSubQuest = FindIn<C_QuestTag>(components) && !FindIn<C_ActiveQuestTag>(components);
    // The client alone knows what is left of a tree and keeps the dead, the server alone works on other maps
    // and on the parts of a quest.
    if (entity.Find("destroyed") || growsBack || isSubQuest || (life && life->Find("enabled")) ||
        FindIn<C_ContractProcessFromOtherMapTag>(components))
      continue;
    const std::string number = id ? " " + PrintJson(*id->Find("EntityId")) : "";
    entities.emplace(*entity.Find("name")->As<std::string>() + number, &components);
  }
  return entities;
}

bool AreClose(const JsonValue& a, const JsonValue& b) {
  if (a.As<double>() && b.As<double>()) return std::abs(*a.As<double>() - *b.As<double>()) < 0.1;
  Engine::DateTime time, other;
  return a.As<std::string>() && b.As<std::string>() && ParseIsoText(*a.As<std::string>(), time) &&
         ParseIsoText(*b.As<std::string>(), other) && std::abs((time - other).Seconds()) < 1;
}

void Compare(const std::string& place, const JsonValue& client, const JsonValue& server, Differences& found) {
  // What is off may say anything.
  if (client == server || AreClose(client, server) || (client.Find("enabled") && server.Find("enabled")))
    return;
  const auto &members = client.Members(), &others = server.Members();
  if (!members.empty() &&
      std::ranges::equal(members, others, {}, &JsonValue::Member::first, &JsonValue::Member::first)) {
    for (size_t i = 0; i < members.size(); ++i) {
      if (!LeftOut.contains(members[i].first))
        Compare(place + " " + members[i].first, members[i].second, others[i].second, found);
    }
    return;
  }
  const JsonValue *here = &client, *there = &server;
  // Of two lists, the first elements that differ tell enough.
  if (!client.Elements().empty() && client.Elements().size() == server.Elements().size()) {
    const auto [element, other] = std::ranges::mismatch(
        client.Elements(), server.Elements(),
        [](const JsonValue& a, const JsonValue& b) { return a == b || AreClose(a, b); });
    if (element == client.Elements().end()) return;
    here = &*element, there = &*other;
  }
  found.emplace(place,
                fmt::format("{} for the client and {} for the server", PrintJson(*here), PrintJson(*there)));
}

template <class Tag>
bool IsOn(const JsonValue& components) {
  const JsonValue* const tag = FindIn<Tag>(components);
  return tag && !tag->Find("enabled");
}

// Land that was opened rises piece by piece, and what stands on it appears after that.
bool IsWaitingForLand(const Entities::value_type& entity) {
  return IsOn<C_ClientShowTrackTag>(*entity.second) || IsOn<C_ClientUnlockTrackTag>(*entity.second);
}

bool IsLeftOut(const std::string& type, const JsonValue& components) {
  // Monsters rest between two blows, which is the client's affair.
  static const std::string cooldown = Engine::ShortTypeName(typeid(C_Cooldown));
  return LeftOut.contains(type) || (type == cooldown && FindIn<C_MonsterTag>(components));
}

Differences Compare(const Entities& client, const Entities& server) {
  Differences found;
  for (const auto& [name, there] : server) {
    if (FindIn<C_EntityId>(*there) && !client.contains(name))
      found.emplace(name, "there for the server only");
  }
  for (const auto& [name, here] : client) {
    const auto there = server.find(name);
    if (FindIn<C_EntityId>(*here) && there == server.end()) found.emplace(name, "there for the client only");
    if (there == server.end()) continue;
    for (const auto& [type, value] : here->Members()) {
      const JsonValue* const other = IsLeftOut(type, *here) ? nullptr : there->second->Find(type);
      if (other) Compare(name + " " + type, value, *other, found);
    }
  }
  return found;
}

}  // namespace

void Agreement::Check(Engine::Application& game) {
  const double now = game.GetClock().GameTime();
  if (now < _nextLook) return;
  _nextLook = now + TimeBetweenLooks;
  Engine::World* const client = game.GetWorlds().Find("ClientWorld");
  Engine::World* const server = game.GetWorlds().Find("ServerWorld");
  Differences found;
  if (client && server) {
    const JsonValue clientDump = DumpWorld(*client), serverDump = DumpWorld(*server);
    Entities here = ByName(clientDump), there = ByName(serverDump);
    const auto waiting = std::ranges::count_if(here, &IsWaitingForLand);
    const bool isLandRising = std::exchange(_waitingForLand, waiting) != waiting;
    const bool isScenePlaying = ManagerFactory::Get<Client::ScenarioManager>().HasActiveScenarios();
    // The client has its time to show what the server knows already.
    std::erase_if(here, [&](const Entities::value_type& entity) {
      const bool isLate = (isLandRising && IsWaitingForLand(entity)) ||
                          (isScenePlaying && FindIn<C_StartedScenariosData>(*entity.second));
      if (isLate) there.erase(entity.first);
      return isLate;
    });
    found = Compare(here, there);
  }
  std::erase_if(_differences, [&](const auto& known) { return !found.contains(known.first); });
  for (const auto& [what, how] : found) {
    if (now < _differences.emplace(what, now).first->second + Patience) continue;
    throw std::runtime_error(fmt::format(
        "{} is {}. Whoever changes it must tell the other side, or LeftOut in Agreement.cpp name it", what,
        how));
  }
}

}  // namespace Varnholt
