/*
 * Gives each class of messages its number and uses that number to turn a message into bytes and
 * back. The catalogue is an ordered list of pointers to the types' shared descriptions, and a
 * number is the position in it plus FirstMessageId. Writing puts the number before the fields;
 * reading takes the number first, finds the type by it, creates a message with default values and
 * fills it. Both directions depend on the same order of the catalogue, so two sides that exchange
 * bytes must agree on it.
 */
#include "App/Common/Messages/MessageCatalogue.h"

#include <fmt/core.h>

#include <algorithm>

#include "App/Common/Messages/AdsMessages.h"
#include "App/Common/Messages/BonusMessages.h"
#include "App/Common/Messages/ContractMessages.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "App/Common/Messages/QuestMessages.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Messages/StatisticsMessages.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "Engine/Records/ByteStream.h"

namespace Varnholt::Common {
namespace {

// Expands the pack into one pointer for each type, in the order of the template arguments.
// TypeOfMessage keeps its result in a static of its own, so the pointers need no owner, and the
// same class gives the same address wherever it is asked for. MessageId and the dispatcher's
// listeners rely on that address as the identity of a type.
template <Message... T>
std::vector<const MessageType*> TypesOf() {
  return {&TypeOfMessage<T>()...};
}

}  // namespace

// Built on the first call and shared afterwards. Counting starts at 0, so
// LockableUnlockNetworkMessage at position 0 has the number 11 and UnitDeathNetworkMessage at
// position 1 has 12. Taking an entry out or putting one in the middle shifts the numbers of all
// entries behind it, and bytes written with the old order would then be read as other messages. A
// message class that is not listed here still compiles and can be packed, but it cannot be written
// as bytes.
const std::vector<const MessageType*>& MessageCatalogue() {
  // New messages come last: a number keeps its meaning.
  static const std::vector<const MessageType*> catalogue = TypesOf<
      LockableUnlockNetworkMessage, UnitDeathNetworkMessage, UnitHealNetworkMessage, UnitDamageNetworkMessage,
      UnitSpawnNetworkMessage, UnitSetCanRespawnNetworkMessage, UnitStateNetworkMessage,
      SetInventoryValueNetworkMessage, TransactionRequestNetworkMessage, ContractStartNetworkMessage,
      ContractStartRequestNetworkMessage, ContractFinishNetworkMessage, ContractSwitchNetworkMessage,
      SetInventoryItemTiersNetworkMessage, RequestActiveQuestNetworkMessage, SetActiveQuestNetworkMessage,
      QuestContentEndNetworkMessage, SetQuestProgressNetworkMessage, SetQuestStateNetworkMessage,
      CollectQuestRewardRequestNetworkMessage, GatherDepositRequestNetworkMessage,
      SetInteractionAreaVisibilityNetworkMessage, InteractionWithObjectRequestNetworkMessage,
      ShowDialogNetworkMessage, DialogFinishedNetworkMessage, GiveResourcesFromObjectNetworkMessage,
      SetInventoryDataItemNetworkMessage, SetInventoryTieredStackableItemNetworkMessage,
      TimerRewardClaimRequestNetworkMessage, TimerRewardIsReadyNetworkMessage,
      TimerRewardUpdateDataNetworkMessage, LockableShowNetworkMessage,
      UnlockHexWithAnimationCompleteNetworkMessage, PauseNetworkMessage, UnpauseNetworkMessage,
      UpdateGameDataRequestNetworkMessage, UpdateGameDataNetworkMessage, ConnectionEstablishedNetworkMessage,
      UpdateAvailableAdsCountNetworkMessage, CurrentAdsLimitDecrementRequestNetworkMessage,
      UpdateAdsLimitRestoreTimerStartNetworkMessage, ChestEntityChangeNetworkMessage,
      RequestResourcePurchaseNetworkMessage, ResponseResourcesPurchaseNetworkMessage,
      ActivateBonusNetworkMessage, EnableDoubleGatherNetworkMessage, ActivateDoubleGatherNetworkMessage,
      BonusUpdateDataNetworkMessage, DoubleGatherRequestNetworkMessage, DeactivateBonusNetworkMessage,
      DepositHealthPointChangedNetworkMessage, StatisticsSyncNetworkMessage,
      RequestChangeStatisticsNetworkMessage, HideQuestPointerNetworkMessage,
      ChangeObstacleTransformNetworkMessage, RunScenarioNetworkMessage,
      DailyRewardGoldenPassPurchasedNetworkMessage, DailyRewardPromoteDayNetworkMessage,
      DayRewardsCollectedNetworkMessage, DayRewardCollectRequestNetworkMessage,
      EnableDailyRewardNetworkMessage, UpdateDailyRewardNetworkMessage,
      RequestInteractionAreaVisibilityNetworkMessage, RequestMapObjectChangePositionNetworkMessage,
      RequestEnableMonsterNetworkMessage, GearMergeRequestNetworkMessage, GearMergeSuccessNetworkMessage,
      DismantleGearRequestNetworkMessage, NewGearsAvailableStatusNetworkMessage,
      HardCurrencyShopDataChangeNetworkMessage, HardCurrencyAdsPurchaseCompleteNetworkMessage,
      SkipitPurchaseRequestNetworkMessage, ShopGearChestPurchaseNetworkMessage,
      ShopGearChestOpenCompleteNetworkMessage, ShopDailyDealsRequestPurchaseNetworkMessage,
      ShopDailyDealsPurchaseCompleteNetworkMessage, ShopDailyDealsAdsRefreshRequestNetworkMessage,
      ShopDailyDealsPaidRefreshRequestNetworkMessage, ShopDailyDealsUpdateNetworkMessage,
      ResponseOfferChangedStatusNetworkMessage, RequestProductPurchaseNetworkMessage,
      RequestRestorePurchasesNetworkMessage, PurchaseSkinRequestNetworkMessage, PurchasedSkinNetworkMessage,
      RemovedSkinNetworkMessage, SelectSkinRequestNetworkMessage, SelectedSkinNetworkMessage,
      StyleTokensShopDataChangeNetworkMessage, ShopStyleTokensRequestPurchaseNetworkMessage,
      ToolUpgradePurchaseRequestNetworkMessage, LockableTransactionRequestNetworkMessage,
      TurnoffMapObjectNetworkMessage, RequestTurnOffMapObjectNetworkMessage,
      RequestInteractionWithButtonNetworkMessage, StartScenarioNetworkMessage, FinishScenarioNetworkMessage,
      AddBonusRequestNetworkMessage, RemoveAllBonusesForProducerRequestNetworkMessage,
      StartRaidMapRequestNetworkMessage, ChangeMapRequestNetworkMessage, UpdateRaidStateNetworkMessage,
      RequestRaidRewardActionNetworkMessage, RequestRaidFailActionNetworkMessage,
      UpdateRaidDatesNetworkMessage, ChangeStateableObstacleStateNetworkMessage,
      ChangeMonsterStateNetworkMessage, RequestPurchaseRaidBonusNetworkMessage,
      ResponsePurchaseRaidBonusNetworkMessage, EnableRaidsNetworkMessage, EnableTimeRiftNetworkMessage,
      RequestTimeRiftBonusUpgradeNetworkMessage, TimeRiftSetBonusTierNetworkMessage,
      RequestStartTimeRiftNetworkMessage, ResponseEndTimeRiftNetworkMessage,
      ChangeLockableObjectSpawnerStateNetworkMessage, RequestRespawnHeroNetworkMessage,
      PutOnEquipmentRequestNetworkMessage, TakeOffEquipmentRequestNetworkMessage,
      EquipmentIsEquippedNetworkMessage, EquipmentIsUnequippedNetworkMessage, TutorialStateNetworkMessage,
      InterstitialTimeDataSyncNetworkMessage, ChangeUnitPeacefulStateNetworkMessage,
      ChangeObjectPositionNetworkMessage, RequestCollectSubscriptionDayRewardsNetworkMessage,
      SubscriptionDayRewardsCollectedNetworkMessage, SubscriptionIAPDataNetworkMessage,
      SubscriptionSynchronizeDataRequestedNetworkMessage, SubscriptionServerDataNetworkMessage,
      NotEnoughHardCurrencyMessage, SetSubscriptionShowCounterNetworkMessage,
      StopPlayingRequestNetworkMessage, ProductDeliveredNetworkMessage, OrderedToolNetworkMessage>();
  return catalogue;
}

// Searches the list from the front and compares addresses, not names, so the type must be the
// object that TypeOfMessage returns; a copy of it would not be found. UnitDamageNetworkMessage
// stands at position 3 and so gets 11 + 3 = 14.
int MessageId(const MessageType& type) {
  const std::vector<const MessageType*>& catalogue = MessageCatalogue();
  const auto found = std::find(catalogue.begin(), catalogue.end(), &type);
  // A class that was never added to the catalogue is a mistake in the program, not in the data,
  // hence a logic_error here and a ByteStreamError in ReadMessage.
  if (found == catalogue.end()) throw std::logic_error(fmt::format("{} is not in the catalogue", type.Name));
  return FirstMessageId + static_cast<int>(found - catalogue.begin());
}

// The parcel's message is an untyped pointer, and only the parcel's type tells which fields lie
// behind it. The two must therefore belong together, which Pack ensures. The number is written as
// an int because ReadMessage reads an int before anything else.
std::string WriteMessage(const Parcel& parcel) {
  Engine::ByteWriter writer;
  writer(MessageId(*parcel.Type));
  writer.WriteFields(parcel.Type->Description(), parcel.Message.get());
  return writer.Bytes();
}

// The reverse of WriteMessage. The result has the same form as one made by Pack, with the type
// taken from the catalogue, so a dispatcher finds the listeners of a message that came as bytes
// just as it does for one that was packed in the same process.
Parcel ReadMessage(std::string_view bytes) {
  Engine::ByteReader reader(bytes);
  int id = 0;
  reader(id);
  const std::vector<const MessageType*>& catalogue = MessageCatalogue();
  // The subtraction is unsigned on purpose of the check below: the number 14 gives position 3,
  // while 10 or a negative number wraps around to a huge position. One comparison thus refuses
  // numbers that are too small as well as those that are too large, before the list is indexed.
  const size_t position = static_cast<size_t>(id) - FirstMessageId;
  if (position >= catalogue.size())
    throw Engine::ByteStreamError(fmt::format("no message has the number {}", id));
  const MessageType& type = *catalogue[position];
  // Create makes an object of the real class with its default values. The pointer to void still
  // destroys it as that class, because the shared pointer remembers how it was made.
  const std::shared_ptr<void> message = type.Create();
  // The fields are filled while the message is still writable. The parcel returned below holds it
  // as const, so nobody changes it through the parcel afterwards.
  reader.ReadFields(type.Description(), message.get());
  return {&type, message};
}

}  // namespace Varnholt::Common
