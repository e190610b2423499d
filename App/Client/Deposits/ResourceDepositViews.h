#pragma once

#include "App/Client/Deposits/ResourceDepositViewBase.h"

namespace Engine {
class DissolveEffect;
class ParticleEmitter;
}  // namespace Engine

namespace Varnholt::Client {

// Particles that come off the deposit until it has been used up to a stage.
struct ResourceDepositVFXByStage {
  static const Engine::Record& Description();

  Engine::Ref<Engine::ParticleEmitter> VFX;
  int StageToWorkUntil = 0;
};

class ResourceDepositView final : public ResourceDepositViewBase {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  // A piece of the deposit, and where it belongs.
  struct Piece {
    Engine::Ref<Engine::SceneObject> Object;
    glm::vec3 Position;
    glm::quat Rotation;
    Engine::Tween Fall;
  };

  void OnCreated() override;
  void ShowStage(int stage) override;
  static void PutBack(Piece& piece, bool isSeen);
  static void ThrowOff(Piece& piece);
  void OnGrowing() override;

  // Whether each stage is a whole model that takes the place of the last one, instead of one piece more.
  bool _hasSingleSteps = false;
  // Particles while the deposit grows.
  Engine::Ref<Engine::ParticleEmitter> _vfx;
  std::vector<ResourceDepositVFXByStage> _vfxByStages;
  std::vector<Piece> _pieces;
  bool _wasSeen = false;
};

// A box that stays as it is until it is empty. Then it opens and dissolves.
class CrystalResourceDepositView final : public ResourceDepositViewBase {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  void ShowStage(int stage) override;
  void AddStates(Engine::ConditionMachine& animations) override;
  void OnGrowing() override { Close(); }
  void Disappear();
  void Close();

  Engine::Ref<Engine::DissolveEffect> _dissolver;
  Engine::Ref<Engine::SceneObject> _chestLidTransform;
  glm::vec3 _startLidRotation{0};
  glm::vec3 _openedLidRotation{-70, 0, 0};
  Engine::Tween _disappearing;
  bool _wasSeen = false;
};

}  // namespace Varnholt::Client
