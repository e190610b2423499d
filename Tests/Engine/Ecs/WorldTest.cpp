/*
 * Checks the life of entities and their components in a World, mostly at the moments when one
 * change causes another. The small component types choose their storage through Kind, and the
 * tests mix them on an entity to see what outlasts Destroy, what a destructor may do to the world
 * and which failures give null and which throw. Changes are made on the world directly, or
 * recorded in a CommandBuffer, where they wait for Play.
 */
#include "Engine/Ecs/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Engine/Core/Clock.h"
#include "Engine/Ecs/CommandBuffer.h"
#include "Engine/Records/Record.h"

namespace Engine {
namespace {

struct C_Health {
  static const Record& Description();
  float Current = 0;
};
DESCRIBE(C_Health, Current);

// Has no Description, so a listing of components can show its name and whether it is on, but no
// fields.
struct C_HitTag {
  static constexpr auto Kind = Enableable;
};
struct CS_Target {
  static constexpr auto Kind = Buffer;
  static const Record& Description();
  Entity Who;
};
DESCRIBE(CS_Target, Who);

struct C_Quest {
  static constexpr auto Kind = Class;
  int Phase = 0;
};
struct C_EntityId {
  static constexpr auto Kind = Cleanup;
  int Id = 0;
};
// Combines two kinds: the object is held through a shared pointer, and it also keeps its entity in
// existence after Destroy.
struct C_View {
  static constexpr auto Kind = Cleanup | Class;
  std::string Name;
};

class Worlds : public testing::Test {
 protected:
  // Must stand before _world, which is built with it and destroyed before it.
  Clock _clock;
  World _world{"Test", _clock};
};

// Destroy takes C_Health at once, but the entity still exists, with its name and its place in
// queries, until C_EntityId and C_View are both removed by hand. In between it is not alive and
// takes no new components. The second Destroy shows that repeating it changes nothing.
TEST_F(Worlds, AnEntityIsGoneWhenTheLastCleanupComponentIs) {
  const Entity monster = _world.Create("Monster");
  _world.Add<C_Health>(monster, {5});
  _world.Add<C_EntityId>(monster, {57});
  _world.Add<C_View>(monster, {"Slime"});

  _world.Destroy(monster);
  _world.Destroy(monster);
  EXPECT_FALSE(_world.IsAlive(monster));
  EXPECT_FALSE(_world.Has<C_Health>(monster));
  EXPECT_EQ(_world.Add<C_Health>(monster), nullptr);
  EXPECT_EQ(_world.NameOf(monster), "Monster");
  EXPECT_EQ(_world.Query<C_EntityId>().None<C_Health>().Single(), monster);

  _world.Remove<C_EntityId>(monster);
  EXPECT_TRUE(_world.Exists(monster));
  _world.Remove<C_View>(monster);
  EXPECT_FALSE(_world.Exists(monster));
}

struct C_Crew {
  static constexpr auto Kind = Class;
  std::function<void()> Leave;
  // Calls Leave without a check, and an empty std::function would throw out of a destructor and
  // end the program. So each C_Crew needs a callable, if only one that does nothing.
  ~C_Crew() { Leave(); }
};
struct C_Cargo {
  int Crates = 3;
};

TEST_F(Worlds, AComponentThatEndsMayTakeOthersWithIt) {
  const Entity ship = _world.Create("Ship");
  const auto leave = [&] {
    _world.Remove<C_Cargo>(ship);
    _world.Remove<C_EntityId>(ship);
  };
  // The object is built in place with new, since a temporary C_Crew would call Leave from its own
  // destructor, before the ship is destroyed.
  _world.Add<C_Crew>(ship, std::shared_ptr<C_Crew>(new C_Crew{leave}));
  _world.Add<C_Cargo>(ship);
  _world.Add<C_EntityId>(ship);
  // Ending C_Crew runs leave in the middle of Destroy. It removes C_EntityId, the cleanup
  // component that would otherwise keep the ship in existence.
  _world.Destroy(ship);
  EXPECT_FALSE(_world.Exists(ship));
  EXPECT_FALSE(_world.Has<C_Cargo>(ship));
}

// There are more boats than a store of components has room for without moving.
TEST_F(Worlds, AComponentThatEndsMayBringOthers) {
  constexpr int Boats = 5000;
  const Entity ship = _world.Create("Ship");
  const auto takeToTheBoats = [&] {
    for (int i = 0; i < Boats; ++i) {
      _world.Add<C_Crew>(_world.Create("Boat"), std::shared_ptr<C_Crew>(new C_Crew{[] {}}));
    }
  };
  _world.Add<C_Crew>(ship, std::shared_ptr<C_Crew>(new C_Crew{takeToTheBoats}));
  // The ship's crew adds 5000 components to the very store that it is being removed from. The
  // count is exactly 5000 because the ship's own component is gone by then.
  _world.Destroy(ship);
  EXPECT_EQ(_world.Query<C_Crew>().Count(), Boats);
}

TEST_F(Worlds, AnEntityMeansNothingInAnotherWorld) {
  const Entity hero = _world.Create("Hero");
  _world.Add<C_Health>(hero);
  World other("Other", _clock);
  // Both entities are the first of their world, so a lookup by order of creation alone would find
  // the stranger's health for the hero.
  other.Add<C_Health>(other.Create("Stranger"));
  EXPECT_EQ(other.Get<C_Health>(hero), nullptr);
  EXPECT_EQ(other.Add<C_Quest>(hero), nullptr);
  EXPECT_FALSE(other.Exists(Entity()));
}

TEST_F(Worlds, AClassComponentMayBeReplacedWhileItWorks) {
  const Entity quest = _world.Create("Quest");
  _world.Add<C_Quest>(quest, {1});
  // Sharing keeps the old object alive with Phase 1 while the entity already answers with its
  // replacement.
  const std::shared_ptr<C_Quest> working = _world.Share<C_Quest>(quest);
  _world.Add<C_Quest>(quest, {2});
  EXPECT_EQ(working->Phase, 1);
  EXPECT_EQ(_world.At<C_Quest>(quest).Phase, 2);

  CommandBuffer commands(_world);
  const std::shared_ptr<C_Quest> recorded = std::make_shared<C_Quest>();
  commands.Add<C_Quest>(quest, recorded);
  // Changes the object after it was recorded but before Play. The buffer passes on the pointer
  // itself, as the comparison of addresses below shows.
  recorded->Phase = 3;
  commands.Play();
  EXPECT_EQ(_world.Get<C_Quest>(quest), recorded.get());
}

// TrySingle gives null when there is none, where Single throws. Two of them are an error even for
// TrySingle.
TEST_F(Worlds, ASingletonIsTheOnlyOneOrAnError) {
  EXPECT_EQ(_world.TrySingle<C_Quest>(), nullptr);
  EXPECT_THROW(_world.Single<C_Quest>(), std::runtime_error);
  const Entity quest = _world.Create("Quest");
  _world.Add<C_Quest>(quest);
  EXPECT_EQ(&_world.Single<C_Quest>(), _world.Get<C_Quest>(quest));
  _world.Add<C_Quest>(_world.Create("Second"));
  EXPECT_THROW(_world.TrySingle<C_Quest>(), std::runtime_error);
}

TEST_F(Worlds, RecordedAppendsNeedTheBuffer) {
  const Entity hex = _world.Create("Hex"), teleport = _world.Create("Teleport");
  CommandBuffer commands(_world);
  // Hex has no buffer when this is played, so the append is dropped and does not create one.
  // Teleport gets its buffer from the Add recorded before its append: one element, then two.
  commands.Append<CS_Target>(hex, {teleport});
  commands.Add<CS_Target>(teleport, {{hex}});
  commands.Append<CS_Target>(teleport, {teleport});
  commands.Play();
  EXPECT_FALSE(_world.Has<CS_Target>(hex));
  EXPECT_EQ(_world.At<CS_Target>(teleport).size(), 2u);
}

TEST_F(Worlds, AllThatExistsCanBeListed) {
  const Entity hero = _world.Create("Hero"), tree = _world.Create("Tree");
  _world.Add<C_Health>(hero, {7});
  _world.Add<C_HitTag>(hero);
  _world.Enable<C_HitTag>(hero, false);
  _world.Add<CS_Target>(hero, {{tree}, {hero}});

  std::vector<std::string> lines;
  for (const World::Component& component : _world.ComponentsOf(hero)) {
    std::string line = component.Type.Name + (component.IsEnabled ? " on" : " off");
    if (component.Type.Description) {
      const Field& field = component.Type.Description()->Fields()[0];
      // A buffer has one object per element, so CS_Target with two targets gives "Who Tree Who
      // Hero" on a single line.
      for (size_t i = 0; i < component.Objects.Count; ++i) {
        const void* const value = field.In(component.Objects[i]);
        line += " " + field.Name + " " +
                (field.ValueType().Kind == TypeKind::Float
                     ? std::to_string(static_cast<int>(*static_cast<const float*>(value)))
                     : _world.NameOf(*static_cast<const Entity*>(value)));
      }
    }
    lines.push_back(line);
  }
  EXPECT_THAT(lines, testing::UnorderedElementsAre("C_Health on Current 7", "C_HitTag off",
                                                   "CS_Target on Who Tree Who Hero"));
  EXPECT_THAT(_world.Entities(), testing::ElementsAre(hero, tree));
}

}  // namespace
}  // namespace Engine
