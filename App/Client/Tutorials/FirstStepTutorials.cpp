#include "App/Client/Tutorials/FirstStepTutorials.h"

#include "App/Client/Tutorials/TutorialFingerView.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Contracts/ContractRules.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

class Tutorial_UseWorkshop final : public TutorialScenario {
  TutorialType TutorialId() const override { return TutorialType::UseWorkshop; }
  bool CanStart() override { return CanOrder(); }
  bool IsActual() override { return !HasOrdered(); }

  Engine::Routine Play() override {
    // The workshop's panel, and the finger in it, are there a moment after the hero has come.
    co_await Engine::Until(
        [this] { return TutorialFingerView::ShowFinger("workshop_start_finger") || IsOver(); });
    co_await Engine::Until([this] { return IsOver(); });
    // The hero has gone away without ordering anything.
    if (!HasOrdered()) PutOff();
  }

  // Whether the hero stands at a workshop and has what an order takes.
  bool CanOrder() {
    for (auto [workshop, interaction, contract] :
         World().Query<const C_Interaction, const C_CurrentContract>()) {
      if (CountPossibleOrders(World(), *contract.Config) > 0) return true;
    }
    return false;
  }
  bool IsOver() { return HasOrdered() || !CanOrder(); }
  bool HasOrdered() { return !World().Query<const C_ContractProcess>().IsEmpty(); }
};

}  // namespace

std::unique_ptr<TutorialScenario> MakeUseWorkshopTutorial() {
  return std::make_unique<Tutorial_UseWorkshop>();
}

}  // namespace Varnholt::Client
