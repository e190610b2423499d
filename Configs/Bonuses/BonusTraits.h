#pragma once

#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// What the value of a bonus says.
enum class BonusMeasure {
  // Nothing: the bonus works or does not.
  None,
  // How much is added: 10.
  Amount,
  // What the number becomes: 1.25 for a quarter more.
  Factor,
  // How likely it is: 0.15 for 15 %.
  Chance,
};

// What rules, windows and checks have to know of a kind of bonus before they give it or tell of it.
struct BonusTraits {
  BonusMeasure Measure = BonusMeasure::Factor;
  // It works for one item, which its additional data name.
  bool NeedsItem = false;
  // It shows the gear that gives it, so nothing else can.
  bool IsOnlyOfGear = false;
};
const BonusTraits& TraitsOf(BonusType type);

}  // namespace Varnholt::Common
