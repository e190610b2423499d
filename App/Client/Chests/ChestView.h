#pragma once

#include <string>

#include "App/Client/MapObjects/MapObjectView.h"

namespace Engine {
class Animator;
class DissolveEffect;
}  // namespace Engine

namespace Varnholt::Client {

class ChestUIController;

// A chest opens when its reward is taken. Then it stands open until it is full again, or it is gone for good.
class ChestView final : public MapObjectView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity chest);
  void OnDespawned() override;

  // Nothing stands written over the chest while it would hide a fight.
  void MakeRoomForFight(bool isNear);

 private:
  void OnHeroCame() override;
  void OnHeroLeft() override { ShowPanel(); }
  void OnCooldownChanged();
  void OnPurchased();
  void ShowOffer();
  void ShowPanel();

  // Called by the clips of the chest.
  void OnAnimation(const std::string& event);
  void OnOpened();
  void GiveReward();

  bool IsResting() const;

  Engine::Ref<Engine::Animator> _chestAnimator;
  Engine::Ref<Engine::DissolveEffect> _dissolve;
  Engine::Ref<ChestUIController> _uiController;
  // Shines while the chest can be opened.
  Engine::Ref<Engine::SceneObject> _activeVfx;

  // True from the purchase until the chest has opened.
  bool _isAnimating = false;
  bool _isOverFight = false;
};

struct C_ChestView {
  Engine::Ref<ChestView> View;
};

}  // namespace Varnholt::Client
