#pragma once

#include <vector>

#include "Vocabulary/ItemAmount.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

struct ContractConfig;
class Inventory;

// What so many repetitions of the contract use up. All else that it asks for, such as a level, is a
// condition.
std::vector<ItemAmount> GetContractCost(const ContractConfig& contract, int repetitions);
// How many repetitions of the contract the contents of the inventory pay for.
int CountAffordableContracts(const ContractConfig& contract, const Inventory& payer);
// How often the hero can order the contract: never as long as he lacks a level or a token that it asks for,
// too.
int CountPossibleOrders(Engine::World& world, const ContractConfig& contract);

}  // namespace Varnholt::Common
