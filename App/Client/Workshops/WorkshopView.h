#pragma once

#include <vector>

#include "App/Client/InteractionAreas/InteractionAreaView.h"
#include "Engine/Core/DateTime.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {
struct ContractConfig;
}

namespace Varnholt::Client {

class ContractUIController;

// A converter, a workbench or a trader. As long as a contract runs, it can be seen and heard at work.
class WorkshopView : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity workshop, const Common::InteractionAreaConfig& area);
  void OnDespawned() override;

 protected:
  // The workshop has begun to work or has nothing left to do. Also called once in the beginning.
  virtual void OnWorkingChanged(bool /*isWorking*/) {}
  // Called for each contract, also for one that was running before the view came.
  virtual void OnContractStarted(const Common::ContractConfig& /*contract*/) {}
  virtual void OnContractFinished(const Common::ContractConfig& /*contract*/) {}

  // Time since the running contract began, maybe long before this view.
  double SecondsAtWork() const;
  void FlyToHero(const Common::ItemAmount& reward, Engine::SceneObject& from);

 private:
  void OnProcessChanged();
  void PlayWorkingSound(bool isWorking);

  // Shown while the workshop works.
  std::vector<Engine::Ref<Engine::SceneObject>> _workingVfxs;
  Engine::Ref<ContractUIController> _uiController;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _workshop;
  // The start of the contract that is shown. Unset while there is none.
  Engine::DateTime _startTime;
  Engine::Subscriptions _subscriptions;
  InteractionAreaMark _area;
};

}  // namespace Varnholt::Client
