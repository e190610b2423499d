#pragma once

#include <deque>
#include <vector>

#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Signal.h"
#include "Vocabulary/Constants.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {
class EventManager;
class IServerAdapter;
class IStorageManager;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// Items on their way from one inventory to another.
struct Transaction {
  Common::ItemAmount ItemAmount;
  int SourceEntityId = Common::Unset;
  int TargetEntityId = Common::Unset;

  // The god entity gives all gains and takes all costs.
  static Transaction Gain(const Common::ItemAmount& item) {
    return {item, Common::EntityRegistry::GodEntityId, Common::EntityRegistry::HeroEntityId};
  }
  static Transaction Cost(const Common::ItemAmount& item) {
    return {item, Common::EntityRegistry::HeroEntityId, Common::EntityRegistry::GodEntityId};
  }

  std::string ToString() const;
};

// Every change of what the server's entities own. The client hears of it, events tell of it, and it is saved.
//
// 1. Transactions that wait are carried out in their order, when the server's world comes to it.
// 2. One that its source cannot pay changes nothing.
// 3. What the hero pays for goes through Take and Sell. They leave what waiting transactions will need.
class ServerTransactionManager final : public Common::IManager, public Common::IServerResettableModule {
 public:
  // From now on this world's entities trade. Their transaction requests are heard, too.
  void SetWorld(Engine::World& world);

  void AddTransaction(const Transaction& transaction) { _newTransactions.push_back(transaction); }
  void ApplyTransactions();
  // Carries the transaction out at once, and tells whether that was possible. The client has no entity for a
  // source that belongs to another map.
  bool ApplyTransactionImmediate(const Transaction& transaction, bool isSourceInOtherMap = false);

  // An empty list of prices cannot be paid. An amount of 0 always can.
  bool CanTake(const std::vector<Common::ItemAmount>& prices) const;
  // The hero pays all prices, or nothing. Tells whether he could.
  [[nodiscard]] bool Take(const std::vector<Common::ItemAmount>& prices,
                          int receiverId = Common::EntityRegistry::GodEntityId);
  // The hero pays, and gets the goods. Tells whether he could pay.
  bool Sell(const Common::ItemAmount& goods, const Common::ItemAmount& price);

  // Forgets the transactions that still wait.
  void Reset() override;

 private:
  int CountSpare(const Common::ItemAmount& item) const;
  void SendUpdateInventory(Engine::Entity entity, const Common::ItemAmount& changed);

  Engine::World* _world = nullptr;
  Common::EntityRegistry* _entityRegistry = nullptr;
  Common::IServerAdapter* _adapter = nullptr;
  Common::EventManager* _events = nullptr;
  Common::IStorageManager* _storage = nullptr;
  Engine::Subscription _requests;
  std::deque<Transaction> _newTransactions;
};

}  // namespace Varnholt::Server
