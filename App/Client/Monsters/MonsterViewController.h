#pragma once

#include <memory>

#include "App/Client/Monsters/MonsterView.h"
#include "App/Common/Components/Units.h"
#include "Configs/Sounds/SoundType.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct MonsterViewSettings;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// Stands between a monster and its view: shows what the monster does, and tells the rules when a blow lands,
// when an attack is over and when the monster has come or gone. It gives the view back when it ends.
class MonsterViewController {
 public:
  // Makes the controller that fits the monster's attack.
  static std::unique_ptr<MonsterViewController> CreateFor(Engine::World& world, Engine::Entity monster,
                                                          MonsterView& view);

  MonsterViewController(Engine::World& world, Engine::Entity monster, MonsterView& view);
  MonsterViewController(const MonsterViewController&) = delete;
  virtual ~MonsterViewController();

  MonsterView& View() const { return *_view; }
  // Called once a frame.
  virtual void OnUpdate();

 protected:
  virtual void OnMoment(MonsterMoment moment);

  Engine::World& GetWorld() const { return *_world; }
  Engine::Entity Monster() const { return _monster; }
  const Common::MonsterTypeConfig& TypeConfig() const { return *_typeConfig; }
  Common::UnitState State() const;
  void SetState(Common::UnitState state);

  // To be called when the blow falls of which the monster has warned.
  void StopWarning() { _hasStruck = true; }

  const Common::MonsterViewSettings& Settings() const;
  void PlaySound(Common::SoundType sound);
  void StopAttackSound();

 private:
  // The id of this monster's sounds alone: others of its type roar on when they stop.
  std::string SoundId() const;
  void OnDissolved();
  void OnMaterialized();
  void ShowHealth();
  void ShowBlow(bool isLast);
  void ShowWarning();

  Engine::Ref<Engine::World> _world;
  Engine::Entity _monster;
  const Common::MonsterTypeConfig* _typeConfig;
  Engine::Ref<MonsterView> _view;
  float _shownHealth;
  // Whether the attack that is under way has struck.
  bool _hasStruck = false;
  Engine::Subscription _moments;
};

// Outlives the monster, so that the view of a destroyed one finds its way back.
struct C_MonsterViewController {
  static constexpr auto Kind = Engine::Cleanup;
  std::unique_ptr<MonsterViewController> ViewController;
};

}  // namespace Varnholt::Client
