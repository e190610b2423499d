#include "App/Client/Assets/ResourceManager.h"

#include <gtest/gtest.h>

#include "Engine/App/Application.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

class TestTreeView final : public KW::MonoPoolableObject, public Common::IInjectable {
 public:
  static const Engine::Record& Description();
  void Inject(Common::DiContext& services) override { Services = &services; }
  Common::DiContext* Services = nullptr;
};
DESCRIBE_COMPONENT(TestTreeView);

struct SmallFolder : Engine::TemporaryFolder {
  SmallFolder() {
    Write("prefabs/Tree.json", R"({"TestTreeView": {}})");
    Write("prefabs/Radio.json", R"({"AudioSource": {}})");
  }
};

TEST(ResourceManager, SpawnsFromThePoolOrAnewAndLetsUnusedPrefabsGo) {
  const SmallFolder folder;
  Engine::Application application({.Content = folder.Path(), .Data = folder.Path()});
  Engine::SceneObject& map = application.GetScene().Root().AddChild("Map");
  KW::PrefabPool::InstanceGlobal().Initialize(application.GetScene().Root().AddChild("Pool"));
  AddressableManager addressables;
  ResourceManager resources;
  resources.Initialize(addressables);
  Common::DiContext services;

  EXPECT_EQ(resources.Spawn<TestTreeView>("Tree", map), nullptr);
  resources.RequestResource("Tree", nullptr);
  resources.RequestResource("Radio", nullptr);
  application.RunFrame(0.1);
  TestTreeView* const tree = resources.Spawn<TestTreeView>("Tree", map, &services);
  ASSERT_TRUE(tree);
  EXPECT_EQ(tree->Services, &services);
  resources.Despawn(tree);
  EXPECT_EQ(resources.Spawn<TestTreeView>("Tree", map), tree);

  EXPECT_EQ(resources.Spawn<TestTreeView>("Radio", map), nullptr);
  const Engine::Ref<Engine::AudioSource> first = resources.Spawn<Engine::AudioSource>("Radio", map);
  const Engine::Ref<Engine::AudioSource> second = resources.Spawn<Engine::AudioSource>("Radio", map);
  resources.Despawn(first);
  EXPECT_TRUE(resources.HasResource("Radio"));
  resources.Despawn(second);
  EXPECT_FALSE(resources.HasResource("Radio"));
  application.RunFrame(0.1);
  EXPECT_FALSE(first);
  resources.Despawn(first);
}

}  // namespace
}  // namespace Varnholt::Client
