#pragma once

#include <functional>
#include <string>
#include <vector>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "Configs/Tools/ToolType.h"
#include "Vocabulary/EnumTypes.h"
#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

// What several debug pages do to the game.
namespace Varnholt {

// Null between two maps.
Engine::World* FindClientWorld();
Engine::World* FindServerWorld();

// An action for a button that changes a world. Between two maps there is none, and the button does nothing.
using WorldAction = std::function<void(Engine::World&)>;
std::function<void()> OnClient(WorldAction action);
std::function<void()> OnServer(WorldAction action);
// An action for a button that asks the server for something, as the client does.
template <Common::Message T>
std::function<void()> Ask(T message) {
  return [message] {
    Common::ManagerFactory::Get<Common::NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(message);
  };
}
// An action for an input. For a text that is no whole number it does nothing, or tells so under `tag`.
std::function<void(const std::string&)> WithNumber(std::function<void(int)> action, std::string tag = {});

// The hero gets the resources, or loses them when the amount is negative.
void GiveResources(const Common::ItemAmount& item);
void GiveToken(const std::string& token);
// Tiers count from 0. Nothing happens when the tool has no such tier.
void GiveToolTier(Common::ToolType tool, int tier);
void GiveBestSword();
// Resources that the game knows and cheats may give.
std::vector<Common::ItemType> GetCheatResources(const std::vector<Common::ItemType>& excluded);

// Gives the hero all bonuses of this kind in the design data, as if a skin gave them.
void AddBonusToHero(Engine::World& server, Common::BonusType type);
void RemoveBonusFromHero(Engine::World& server, Common::BonusType type);
void AddGatherResourceBonus(Engine::World& server, Common::ItemType item, int percent);
void RemoveGatherResourceBonus(Engine::World& server, Common::ItemType item);

}  // namespace Varnholt
