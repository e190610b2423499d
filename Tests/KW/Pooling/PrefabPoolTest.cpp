#include "KW/Pooling/PrefabPool.h"

#include <gmock/gmock.h>

#include "Engine/Assets/Assets.h"
#include "Engine/Core/Log.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Scene/Scene.h"
#include "KW/Pooling/PrefabPoolInstaller.h"
#include "Tests/TemporaryFolder.h"

namespace KW {
namespace {

using testing::ElementsAre;

std::vector<std::string> hooks;

class TestCoin final : public MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void OnSpawned() override {
    MonoPoolableObject::OnSpawned();
    hooks.push_back("spawned below " + Object().Parent()->Name());
  }
  void OnDespawned() override {
    hooks.push_back("despawned");
    MonoPoolableObject::OnDespawned();
  }

 private:
  void OnCreated() override { hooks.push_back("created"); }
};
DESCRIBE_COMPONENT(TestCoin);

class PrefabPoolTest : public testing::Test {
 protected:
  PrefabPoolTest() {
    _folder.Write("prefabs/Coin.json", R"({"TestCoin": {}, "position": [0, 1, 0]})");
    _folder.Write("prefabs/Pool.json", R"({
      "children": [{"name": "Free"}],
      "PrefabPoolInstaller": {"PoolRoot": "Free", "MonoPrefabsWarmUpData": [{"Prefab": "Coin", "Count": 2}, {}]}
    })");
    _assets = std::make_unique<Engine::Assets>(_folder.Path());
    _coin = _assets->Get<Engine::Prefab>("Coin");
    _purse = _scene.Root().AddChild("Purse");
    hooks.clear();
  }

  TestCoin& Coin() { return *_coin->Find<TestCoin>(); }
  std::vector<std::string> TakeHooks() { return std::exchange(hooks, {}); }

  Engine::TemporaryFolder _folder;
  std::unique_ptr<Engine::Assets> _assets;
  Engine::AssetRef<Engine::Prefab> _coin;
  Engine::Scene _scene;
  Engine::Ref<Engine::SceneObject> _purse;
  PrefabPool _pool;
};

TEST_F(PrefabPoolTest, HandsOutTheOldestFreeCopy) {
  EXPECT_THROW(_pool.Spawn(Coin()), std::runtime_error);
  _pool.Initialize(_scene.Root());

  TestCoin& first = _pool.Spawn(Coin(), _purse.Get());
  EXPECT_THAT(TakeHooks(), ElementsAre("created", "despawned", "spawned below Coin"));
  TestCoin& second = _pool.Spawn(Coin());
  EXPECT_THAT(TakeHooks(), ElementsAre("created", "spawned below Coin"));
  EXPECT_EQ(first.Object().Parent(), _purse);
  EXPECT_EQ(second.Object().Parent(), &_scene.Root());

  first.Object().GetTransform().SetLocalPosition({3, 0, 0});
  _pool.Despawn(first);
  _pool.Despawn(second);
  EXPECT_FALSE(first.Object().IsActive());
  EXPECT_EQ(&_pool.Spawn(Coin(), _purse.Get()), &first);
  EXPECT_EQ(first.Object().GetTransform().LocalPosition().x, 3);
}

TEST_F(PrefabPoolTest, TakesEachCopyBackOnce) {
  std::vector<std::string> log;
  const Engine::Subscription listening =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { log.push_back(entry.Text); });
  _pool.Initialize(_scene.Root());
  TestCoin& coin = _pool.Spawn(Coin());
  _pool.Despawn(coin);
  _pool.Despawn(coin);
  _pool.Despawn(nullptr);
  EXPECT_THAT(log, ElementsAre("Despawnable object has no pool id"));
  EXPECT_NE(&_pool.Spawn(Coin()), &_pool.Spawn(Coin()));
}

TEST_F(PrefabPoolTest, ForgetsWhatOthersHaveDestroyed) {
  _pool.Initialize(_scene.Root());
  const Engine::Ref<TestCoin> used = _pool.Spawn(Coin());
  const Engine::Ref<TestCoin> free = _pool.Spawn(Coin());
  _pool.Despawn(free);
  used->Object().DestroyNow();
  free->Object().DestroyNow();
  _pool.Despawn(used);
  EXPECT_TRUE(_pool.Spawn(Coin()).Object().IsActiveInTree());
}

TEST_F(PrefabPoolTest, KeepsThePrefabOfItsCopies) {
  _pool.Initialize(_scene.Root());
  _coin = {};
  const auto spawn = [&]() -> TestCoin& {
    return _pool.Spawn<TestCoin>(*_assets->Get<Engine::Prefab>("Coin"), _purse.Get());
  };
  TestCoin& coin = spawn();
  _pool.Despawn(coin);
  EXPECT_EQ(&spawn(), &coin);
}

TEST_F(PrefabPoolTest, TellsLateCallbacksThatTheObjectHasMovedOn) {
  _pool.Initialize(_scene.Root());
  TestCoin& coin = _pool.Spawn(Coin());
  const MonoPoolableObject::BindingRef binding = coin.Binding();
  EXPECT_TRUE(binding);
  _pool.Despawn(coin);
  EXPECT_FALSE(binding);
  ASSERT_EQ(&_pool.Spawn(Coin()), &coin);
  EXPECT_FALSE(binding);
}

TEST_F(PrefabPoolTest, IsInstalledByTheScene) {
  const Engine::SceneObject& place = _assets->Get<Engine::Prefab>("Pool")->Instantiate(_scene.Root());
  place.Find<PrefabPoolInstaller>()->InstallPool(_pool);
  const Engine::SceneObject* const holder = place.FindByPath("Free/Coin");
  ASSERT_TRUE(holder);
  EXPECT_EQ(holder->ChildCount(), 2u);
  _pool.Spawn(Coin());
  EXPECT_EQ(holder->ChildCount(), 1u);
  _pool.ClearAll();
  _scene.DestroyMarked();
  EXPECT_EQ(holder->ChildCount(), 0u);
}

}  // namespace
}  // namespace KW
