#pragma once

#include "App/Client/Workshops/WorkshopView.h"
#include "Engine/Motion/Tween.h"

namespace Engine {
class Animator;
}

namespace Varnholt::Client {

class ConveyorTreadController;

// A machine that swallows one resource and spits out another.
class ConverterView final : public WorkshopView {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  void OnWorkingChanged(bool isWorking) override;
  void OnContractStarted(const Common::ContractConfig& contract) override;
  Engine::Tween PlayWay(Engine::SceneObject& requirement, Engine::SceneObject& reward) const;

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<ConveyorTreadController> _conveyorTreadController;
  // The places that resources pass: two on the way in, three on the way out.
  std::vector<Engine::Ref<Engine::SceneObject>> _requirementResourceAnimationPoints;
  std::vector<Engine::Ref<Engine::SceneObject>> _rewardResourceAnimationPoints;

  // Pieces on the belt. Their way takes longer than a contract, so a new one may follow before the last has
  // arrived.
  std::vector<Engine::Tween> _rides;
};

// A machine that makes one thing at a time, which grows before one's eyes, and hands it over to the hero.
class PrinterView final : public WorkshopView {
 public:
  static const Engine::Record& Description();
  void OnDespawned() override;

 private:
  void OnWorkingChanged(bool isWorking) override;
  void OnContractStarted(const Common::ContractConfig& contract) override;
  void OnContractFinished(const Common::ContractConfig& contract) override;
  void ShowProduct(Common::ItemType type);
  void RemoveProduct();

  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<Engine::SceneObject> _rewardObjectPoint;
  // Null where the prefab itself shows what is made.
  Engine::Ref<Engine::SceneObject> _productPlace;
  // Null for a product without a model.
  Engine::Ref<Engine::Component> _product;
};

}  // namespace Varnholt::Client
