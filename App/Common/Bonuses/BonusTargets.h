#pragma once

#include <vector>

#include "App/Common/Bonuses/BonusChange.h"

// The entities that a bonus changes. They are looked up anew when it ends.
namespace Varnholt::Common::BonusTargets {

using Entities = std::vector<Engine::Entity>;

Entities Owner(const BonusChange& bonus);
Entities OwnerWhoEvades(const BonusChange& bonus);
Entities Sword(const BonusChange& bonus);
Entities GatherTools(const BonusChange& bonus);

Entities Monsters(const BonusChange& bonus);
Entities DoubleGatherFeature(const BonusChange& bonus);

Entities Deposits(const BonusChange& bonus);
Entities DepositsThatRespawn(const BonusChange& bonus);
Entities DepositsOfItem(const BonusChange& bonus);
// All deposits but those of keys and the like, of which nobody ever gets more.
Entities OrdinaryDeposits(const BonusChange& bonus);
Entities AxeDeposits(const BonusChange& bonus);
Entities PickaxeDeposits(const BonusChange& bonus);

}  // namespace Varnholt::Common::BonusTargets
