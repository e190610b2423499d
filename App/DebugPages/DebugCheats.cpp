/*
 * Carries out the cheats behind the debug pages. Bonuses are changed directly in the server world,
 * so they need that world in the same process, while items are requested through the client
 * adapter as transactions between the god entity and the hero. OnClient, OnServer and WithNumber
 * turn actions into callbacks for buttons and input fields. Bonuses added here carry the feature
 * type Skin, and the removing functions look for that same type.
 */
#include "App/DebugPages/DebugCheats.h"

#include <charconv>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;

namespace {

// The world is looked up when the callback runs, not when it is made. A button therefore works
// with whatever world exists at that moment and does nothing if there is none.
std::function<void()> In(Engine::World* (*find)(), WorldAction action) {
  return [find, action = std::move(action)] {
    if (Engine::World* const world = find()) action(*world);
  };
}

BonusManager& BonusesIn(Engine::World& server) {
  return ServicesOf(server).Need<BonusManager>();
}

}  // namespace

// Returns null while no world has this name, so callers have to check the result.
Engine::World* FindClientWorld() {
  return Engine::Application::Current().GetWorlds().Find("ClientWorld");
}
Engine::World* FindServerWorld() {
  return Engine::Application::Current().GetWorlds().Find("ServerWorld");
}

std::function<void()> OnClient(WorldAction action) {
  return In(FindClientWorld, std::move(action));
}
std::function<void()> OnServer(WorldAction action) {
  return In(FindServerWorld, std::move(action));
}

std::function<void(const std::string&)> WithNumber(std::function<void(int)> action, std::string tag) {
  return [action = std::move(action), tag = std::move(tag)](const std::string& text) {
    int number = 0;
    const char* const end = text.data() + text.size();
    const auto parsed = std::from_chars(text.data(), end, number);
    // The whole text must be one number that fits an int. "12" and "-5" pass, but "12a", "+5", "
    // 12" and an empty text are refused. With an empty tag the refusal is silent.
    if (parsed.ec == std::errc() && parsed.ptr == end) {
      action(number);
    } else if (!tag.empty()) {
      EngineLoggerUtils::Error(tag, "Can not parse {} to int", text);
    }
  };
}

// The sign chooses the direction, and the amount sent is never negative. An amount of 5 goes from
// god to hero, while -5 becomes 5 from hero to god.
void GiveResources(const ItemAmount& item) {
  constexpr int God = EntityRegistry::GodEntityId, Hero = EntityRegistry::HeroEntityId;
  IClientAdapter& server = ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter();
  if (item.Amount >= 0) {
    server.ClientSendMessage(TransactionRequestNetworkMessage{item, God, Hero});
  } else {
    server.ClientSendMessage(TransactionRequestNetworkMessage{item.Times(-1), Hero, God});
  }
}

// GiveResources is not used here, because it would turn a negative token number into a transfer
// away from the hero.
void GiveToken(const std::string& token) {
  if (token.empty()) return;
  const int number = TokenRegistry::GetIntToken(token);
  // Half of all tokens have negative numbers. They are given all the same, not taken.
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      TransactionRequestNetworkMessage{
          {ItemType::Token, number}, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
}

// The tier travels as the amount of the tool's item, so tier 3 of a sword is sent as 3 sword
// items. A tier that the config does not have is ignored.
void GiveToolTier(ToolType tool, int tier) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  if (config.ToolsConfig.GetTool(tool).GetTierConfig(tier)) GiveResources({ToItemType(tool), tier});
}

void GiveBestSword() {
  const ToolsConfig& tools = ManagerFactory::Get<ConfigManager>().GetGameConfig().ToolsConfig;
  // Tiers count from 0, so with five of them the best is 4.
  GiveToolTier(ToolType::Sword, static_cast<int>(tools.GetTool(ToolType::Sword).Tiers.size()) - 1);
}

std::vector<ItemType> GetCheatResources(const std::vector<ItemType>& excluded) {
  const ItemsSettings& known = ManagerFactory::Get<Client::SettingsManager>().GetGameSettings().ItemsSettings;
  std::vector<ItemType> resources;
  for (const auto& [type, settings] : known.Items) {
    const bool isExcluded = std::ranges::find(excluded, type) != excluded.end();
    // Only stackable items are offered. Tools, for one, have their own function, where the amount
    // stands for a tier.
    if (!isExcluded && ItemClassOf(type) == ItemClass::Stackable) resources.push_back(type);
  }
  return resources;
}

// The config may hold several bonuses of one type, and the hero gets each of them.
void AddBonusToHero(Engine::World& server, BonusType type) {
  const std::vector<BonusConfig> configs =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().BonusesConfig.GetBonusConfigsByType(type);
  if (configs.empty()) {
    return EngineLoggerUtils::Error("DebugUtils", "Can not find {} bonus in config", Engine::EnumName(type));
  }
  for (const BonusConfig& config : configs) {
    BonusesIn(server).AddBonusToEntity(
        server.SingleEntity<C_HeroTag>(),
        BonusCreationData::From(config, BonusFeatureType::Skin, server.GetClock().UtcNow()));
  }
}

void RemoveBonusFromHero(Engine::World& server, BonusType type) {
  // The feature type must be the one that AddBonusToHero has used, or the bonus would not be
  // found.
  BonusesIn(server).RemoveBonus(BonusFeatureType::Skin, type, server.SingleEntity<C_HeroTag>());
}

void AddGatherResourceBonus(Engine::World& server, ItemType item, int percent) {
  const auto resource = std::make_shared<ResourceBonusAdditionalData>();
  resource->ItemType = item;
  // The percentage becomes a factor: 50 gives 1.5, 0 gives 1 and -100 gives 0. The cast comes
  // before the division, which would otherwise drop the fraction.
  BonusesIn(server).AddBonusToEntity(server.SingleEntity<C_HeroTag>(),
                                     {.BonusType = BonusType::ResourceGather,
                                      .BonusFeatureType = BonusFeatureType::Skin,
                                      .BonusValue = static_cast<float>(percent) / 100 + 1,
                                      .BonusAdditionalData = resource});
}

// The bonus type alone does not tell one resource from another, so the hero's bonuses are searched
// one by one and removed by entity.
void RemoveGatherResourceBonus(Engine::World& server, ItemType item) {
  for (const Engine::Entity bonus : BonusesOf(server, server.SingleEntity<C_HeroTag>())) {
    const C_BonusData& data = server.At<C_BonusData>(bonus);
    const C_BonusAdditionalData* const more = server.Get<C_BonusAdditionalData>(bonus);
    // The pointer is null both for a bonus without additional data and for one whose data is of
    // another kind. Such bonuses are passed over.
    const auto* const resource =
        more ? dynamic_cast<const ResourceBonusAdditionalData*>(more->AdditionalData.get()) : nullptr;
    if (data.BonusType == BonusType::ResourceGather && data.BonusFeatureType == BonusFeatureType::Skin &&
        resource && resource->ItemType == item) {
      BonusesIn(server).RemoveBonus(bonus);
    }
  }
}

}  // namespace Varnholt
