#pragma once

namespace Varnholt::Common {

// Lets enemies and platforms leave the hero alone. Only the client has one.
class IHeroBusyManager {
 public:
  virtual ~IHeroBusyManager() = default;
  // Reasons to be busy are counted: each true needs its false.
  virtual void SetBusy(bool isBusy) = 0;
};

}  // namespace Varnholt::Common
