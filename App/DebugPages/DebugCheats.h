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

// For buttons: what needs a world does nothing between two maps.
using WorldAction = std::function<void(Engine::World&)>;
std::function<void()> OnClient(WorldAction action);
std::function<void()> OnServer(WorldAction action);
// For buttons that ask the server for something, as the client does.
template <Common::Message T>
std::function<void()> Ask(T message) {
  return [message] {
    Common::ManagerFactory::Get<Common::NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(message);
  };
}
// For inputs: what is no whole number does nothing, or tells `tag` of it.
std::function<void(const std::string&)> WithNumber(std::function<void(int)> action, std::string tag = {});

// The hero gets it, or loses it when the amount is negative.
void GiveResources(const Common::ItemAmount& item);
void GiveToken(const std::string& token);
// Tiers count from 0. Nothing happens when there is none.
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
