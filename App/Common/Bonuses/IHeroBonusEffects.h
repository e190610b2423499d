#pragma once

#include "Configs/Gears/GearType.h"

namespace Varnholt::Common {

// What bonuses do to the hero that only the client knows.

class IHeroBusyManager {
 public:
  virtual ~IHeroBusyManager() = default;
  // Reasons to be busy are counted: each true needs its false.
  virtual void SetBusy(bool isBusy) = 0;
};

class IHeroBuffIcon {
 public:
  virtual ~IHeroBuffIcon() = default;
  virtual void ShowBuffIcon(GearType gear) = 0;
  virtual void HideBuffIcon() = 0;
};

}  // namespace Varnholt::Common
