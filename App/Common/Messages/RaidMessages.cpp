/*
 * Lists the fields of the raid messages for writing and reading them as bytes. A field that is
 * declared in a struct but not named here would not travel, and the reader would see its default
 * value.
 */
#include "App/Common/Messages/RaidMessages.h"

#include "Configs/Bonuses/BonusType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(EnableRaidsNetworkMessage);
DESCRIBE(StartRaidMapRequestNetworkMessage, LevelLocator, StartType, SessionId, InGameTime,
         LastCompletedQuest);
DESCRIBE(UpdateRaidStateNetworkMessage, RaidState);
DESCRIBE(UpdateRaidDatesNetworkMessage, LastFuelRecovery);
DESCRIBE(RequestRaidRewardActionNetworkMessage, ActionType);
DESCRIBE(RequestRaidFailActionNetworkMessage, ActionType);
DESCRIBE(RequestPurchaseRaidBonusNetworkMessage, BonusType, IsUseAds);
DESCRIBE(ResponsePurchaseRaidBonusNetworkMessage, BonusType, Success);

}  // namespace Varnholt::Common
