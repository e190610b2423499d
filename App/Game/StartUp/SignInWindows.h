#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"

namespace Varnholt {

// Shows a sign-in in the game's windows.
class SignInWindows final : public Common::IManager, public ISignInWindows {
 public:
  void OpenLoading(std::function<void()> givenUp) override;
  void CloseLoading() override;
  void CloseSettings() override;
  void OpenChoice(const Choice& choice) override;
  void OpenDamagedCopy(bool hasSave, std::function<void()> replace, std::function<void()> leave) override;
  void OpenOtherAccount(std::function<void()> read) override;
  void Say(std::string_view textKey) override;
  void OpenNewerSave() override;
};

}  // namespace Varnholt
