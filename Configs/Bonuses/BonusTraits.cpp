#include "Configs/Bonuses/BonusTraits.h"

#include "Configs/Bonuses/BonusType.h"

namespace Varnholt::Common {

const BonusTraits& TraitsOf(BonusType type) {
  using enum BonusType;
  static const BonusTraits factor, amount{.Measure = BonusMeasure::Amount},
      chance{.Measure = BonusMeasure::Chance}, none{.Measure = BonusMeasure::None},
      factorForItem{.NeedsItem = true}, factorOfGear{.IsOnlyOfGear = true},
      chanceOfGear{.Measure = BonusMeasure::Chance, .IsOnlyOfGear = true};
  switch (type) {
    case None:
    case HPRegeneration:
    case BusyTime: return none;
    case MaxHP_Absolute:
    case DoubleGatherTime:
    case GatherDistance: return amount;
    case GoldDeposit:
    case HeroDoubleDamage: return chance;
    case HeroDeadlyAttack:
    case DoubleGatherPunch:
    case InstantDepositRespawn:
    case HeroInstantGather: return chanceOfGear;
    case MonsterKillGather:
    case MonsterKillGatherAdditional: return factorOfGear;
    case ResourceGather: return factorForItem;
    default: return factor;
  }
}

}  // namespace Varnholt::Common
