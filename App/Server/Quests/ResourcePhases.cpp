#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Server/Quests/AQuestPhaseHandler.h"
#include "App/Server/Quests/QuestPhaseHandlers.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

class GatherResourceQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<GatherResourceQuestPhaseConfig, GatherResourceEvent> {
  void OnEvent(const GatherResourceEvent& event) override {
    const ItemAmount& gathered = event.ResourceItemAmount;
    if (gathered.ItemType == Phase().Resource.ItemType) AddPoints(gathered.Amount);
  }
};

// Whatever the hero gets counts, wherever it comes from. A tool, an outfit or a token counts once, also when
// he has it already: nobody gives him another one.
template <class Config>
class ResourceArrivalHandler : public AEventBasedQuestPhaseHandler<Config, GetResourceEvent> {
  void ProcessPhase() override {
    if (HasAlready(this->World(), ToRewardItem(this->Phase().Resource))) this->FinishPhase();
  }
  void OnEvent(const GetResourceEvent& event) final {
    const ItemType wanted = this->Phase().Resource.ItemType;
    if (event.IsTargetAndItemType(EntityRegistry::HeroEntityId, wanted) && !TraitsOf(wanted).IsHadOnce)
      this->AddPoints(event.ResourceItemAmount.Amount);
  }
};

class GetResourceQuestPhaseHandler final : public ResourceArrivalHandler<GetResourceQuestPhaseConfig> {};

class HasResourceQuestPhaseHandler final : public ResourceArrivalHandler<HasResourceQuestPhaseConfig> {
  void OnStartPhase(bool isFromSave) override {
    ResourceArrivalHandler::OnStartPhase(isFromSave);
    // What was counted before the game was left is not counted again.
    const int known = World().At<C_ActiveQuestPhase>(Quest()).ProgressPoints;
    const int held = GetHeroInventory(World()).GetItemAmount(Phase().Resource.ItemType);
    if (held > known) AddPoints(held - known);
  }
};

class GatherNonRecoverableDepositQuestPhaseHandler final
    : public AEventBasedQuestPhaseHandler<GatherNonRecoverableDepositQuestPhaseConfig,
                                          FullyGatherNonRecoverableDepositEvent> {
  void OnStartPhase(bool isFromSave) override {
    AEventBasedQuestPhaseHandler::OnStartPhase(isFromSave);
    // The hero may have used up the deposit before the quest began.
    if (!IsOnThisMap()) return AddPoints(IsUsedUp(Need<IStorageManager>(), Phase().FullIdTag));
    for (auto [deposit, config, health] : World()
                                              .Query<const C_ResourceDepositConfig, const C_HealthPoints>()
                                              .With<C_NonRecoverableResourceDepositTag>()) {
      if (health.HealthPoints <= 0) CountDeposit(config.Config->Id);
    }
  }
  void OnEvent(const FullyGatherNonRecoverableDepositEvent& event) override { CountDeposit(event.Id); }

  bool IsOnThisMap() { return World().Single<C_CurrentMapConfig>().MapConfig->Id == Phase().FullIdTag.MapId; }
  void CountDeposit(int id) {
    if (IsOnThisMap() && std::to_string(id) == Phase().FullIdTag.Id) AddPoints(1);
  }
};

class GiveResourceFromObjectQuestPhaseHandler final
    : public AQuestPhaseHandler<GiveResourceFromObjectQuestPhaseConfig> {
  void ProcessPhase() override {
    // Once he has the outfit, it would pass for one that he had before.
    const ItemAmounts shown = FindSeenGifts(World(), Phase().Resources);
    for (const ItemAmountSerializable& item : Phase().Resources) {
      Need<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(ToRewardItem(item)));
    }
    Need<IServerAdapter>().ServerSendMessage(GiveResourcesFromObjectNetworkMessage{shown, Phase().ObjectId});
    FinishPhase();
  }
};

class GiveTokenQuestPhaseHandler final : public AQuestPhaseHandler<GiveTokenQuestPhaseConfig> {
  void ProcessPhase() override {
    Need<ServerTransactionManager>().ApplyTransactionImmediate(
        Transaction::Gain({ItemType::Token, TokenRegistry::GetIntToken(Phase().Token)}));
    FinishPhase();
  }
};

}  // namespace

void RegisterResourcePhases(QuestPhaseHandlerRegistry& registry) {
  registry.Register<GatherResourceQuestPhaseHandler, GetResourceQuestPhaseHandler,
                    HasResourceQuestPhaseHandler, GatherNonRecoverableDepositQuestPhaseHandler,
                    GiveResourceFromObjectQuestPhaseHandler, GiveTokenQuestPhaseHandler>();
}

}  // namespace Varnholt::Server
