#pragma once

#include "Vocabulary/EnumTypes.h"

namespace Varnholt::Common {

// Shows on the hero which gear works. Only the client has one.
class IHeroBuffIcon {
 public:
  virtual ~IHeroBuffIcon() = default;
  virtual void ShowBuffIcon(GearType gear) = 0;
  virtual void HideBuffIcon() = 0;
};

}  // namespace Varnholt::Common
