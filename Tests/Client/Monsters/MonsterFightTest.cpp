#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/IHeroInteractionEffects.h"
#include "App/Client/Hud/HudCover.h"
#include "App/Client/Monsters/BuildMonsters.h"
#include "App/Client/Monsters/CastedEffectView.h"
#include "App/Client/Monsters/MonsterRules.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/Monsters/Projectiles.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Quests/QuestPointerView.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/HealthBar.h"
#include "App/Client/Workshops/BuildWorkshops.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Systems/S_Cooldowns.h"
#include "App/Common/Values/RecalculateValues.h"
#include "Configs/Deposits/ResourceDepositType.h"
#include "Configs/LoadGameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Configs/Workbenches/WorkbenchConfig.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"
#include "Tests/Client/Map/MapViewsTest.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

struct NoEffects final : IHeroInteractionEffects {
  void ShowShielded(Engine::Entity) override {}
  void ShowDamage(Engine::Entity, int) override {}
  void ShowKilledByGear(Engine::Entity, GearType) override {}
  void ShowToolTooWeak(Engine::Entity, ToolType, int) override {}
  void PlayDepositHit(Engine::Entity) override {}
  void ShowGathered(Engine::Entity, const ItemAmount&, std::optional<GearType>) override {}
  void ShowHeroDamage(const glm::vec3&, int) override {}
  void PlayImpacts(SoundType, const std::vector<Engine::Entity>&) override {}
};

// The game's own monsters, one at a time in the middle of hex 0_0, against a hero who does not strike back.
class MonsterFight : public MapViewsTest {
 protected:
  MonsterFight() {
    const auto config = LoadGameConfig(App.GetAssets());
    Content.Config.UnitsTypeConfigs = config->UnitsTypeConfigs;
    Content.Config.StandardAnimationTypesConfig = config->StandardAnimationTypesConfig;
    Content.Config.HeroConfig = config->HeroConfig;
    ManagerFactory::Get<StandardAnimationManager>().Init(Content.Config.StandardAnimationTypesConfig);
    Content.Config.HeroConfig.MaxHealth = 1000;
    Content.Map.ResourceDeposits.clear();
    Content.Map.HexField.push_back(SmallContent::Hex({0, -3}));
  }
  ~MonsterFight() override { Played.reset(); }

  void Meet(MonsterType type) {
    MonsterConfig monster;
    monster.Type = type;
    // The monster stands a little higher, as if on a rock.
    monster.Offset = {0, 0.3f, 0};
    Content.Map.Monsters = {monster};
    Content.Map.CompleteTags();
    Played.emplace(Content);
    DiContext& services = Played->Client.Services;
    services.Add(Settings);
    services.Add(Resources);
    services.Add(*Registry.MapView);
    services.Add(App.GetRuleChance());
    services.Add(_sounds);
    services.Add(_vibration);
    services.Add<IHeroInteractionEffects>(_effects);
    for (const auto& add : {&AddMonsterBehaviour, &AddMonsterHits, &AddDamageZones, &AddMonsterMovement,
                            &AddMonsterShields, &AddProjectiles, &AddMonsterViewBuilder,
                            &AddCastedEffectViewBuilder, &AddMonsterViewSystems, &AddHeroInteractions})
      add(World());
    AddSystems<CoreLogicGroup, S_CooldownUpdate>(World());
    AddSystems<PostLogicGroup, S_RecalculateBonusedValueComponentsSystem>(World());
    AddSystems<CleanupGroup, S_RemoveAfterCooldown>(World());
    Played->Step();
    World().Enable<C_Respawn>(Hero(), false);
    StandAt(FarAway);
    Play(2);
    Monster = World().SingleEntity<C_MonsterTag>();
    // It may have seen him where he began.
    EXPECT_TRUE(Until([this] { return IsHome(); }));
  }

  Engine::World& World() { return Played->Client.World; }
  Engine::Entity Hero() { return World().SingleEntity<C_HeroTag>(); }
  // Puts the hero into a place that is seen from the middle of the hex.
  void StandAt(const glm::vec3& place) {
    World().At<C_Transform>(Hero()).Position = HexCoords(0, 0).ToFloat3() + place;
    UpdateHeroColliders(World(), Hero());
  }
  float Wounds() { return 1000 - World().At<C_HealthPoints>(Hero()).HealthPoints; }
  UnitState State() { return World().At<C_UnitState>(Monster).State; }
  // It walks on the ground, whatever the height of its place.
  bool IsHome() {
    const glm::vec3 way = World().At<C_Transform>(Monster).Position - HexCoords(0, 0).ToFloat3();
    return State() == UnitState::Idle && glm::length(glm::vec2(way.x, way.z)) < 0.2f;
  }

  const glm::vec3 FarAway = HexCoords(0, -3).ToFloat3() - HexCoords(0, 0).ToFloat3();
  Engine::Entity Monster;

 private:
  SoundManager _sounds;
  VibrationManager _vibration;
  NoEffects _effects;
};

TEST_F(MonsterFight, EveryKindHurtsWhoComesNearAndGoesHome) {
  for (const MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) {
    SCOPED_TRACE(Engine::EnumName(type.Type));
    Meet(type.Type);
    StandAt({0, 0, 1.8f});
    EXPECT_TRUE(Until([this] { return Wounds() > 0; }));
    EXPECT_GE(Wounds(), type.AttackConfig.Damage);
    EXPECT_TRUE(Until([&] { return Wounds() >= 3 * type.AttackConfig.Damage; }));

    StandAt(FarAway);
    Settle();
    const float lastWounds = Wounds();
    EXPECT_TRUE(IsHome());
    Play(5);
    EXPECT_EQ(Wounds(), lastWounds);
  }
}

TEST_F(MonsterFight, EndsWhenAMonsterMakesPeace) {
  Meet(MonsterType::Grump);
  StandAt({0, 0, 1.8f});
  Play(2);
  EXPECT_TRUE(IsHeroHunted(World()));
  World().Enable<C_PeacefulStateTag>(Monster);
  Play(5);
  EXPECT_FALSE(IsHeroHunted(World()));
  EXPECT_EQ(State(), UnitState::Idle);
}

TEST_F(MonsterFight, RestsWhileTheHeroIsBusy) {
  // One strikes, one throws, and one leaves an area that hurts.
  for (const MonsterType type :
       {MonsterType::Grump, MonsterType::GrumpThrower, MonsterType::MushroomMonster}) {
    SCOPED_TRACE(Engine::EnumName(type));
    Meet(type);
    StandAt({0, 0, 1.8f});
    Play(4);
    const float wounds = Wounds();
    EXPECT_GT(wounds, 0);
    World().Enable<C_IsBusy>(Hero());
    Play(6);
    EXPECT_EQ(Wounds(), wounds);
    World().Enable<C_IsBusy>(Hero(), false);
    Play(6);
    EXPECT_GT(Wounds(), wounds);
  }
}

TEST_F(MonsterFight, WhoStepsAsideInTimeIsNotHurt) {
  for (const MonsterType type : {MonsterType::Grump, MonsterType::GrumpThrower}) {
    SCOPED_TRACE(Engine::EnumName(type));
    Meet(type);
    StandAt({0, 0, 1.9f});
    // Once its attack has begun, the monster does not change where it strikes.
    ASSERT_TRUE(Until([this] { return State() == UnitState::Attack; }));
    StandAt({0, 0, -2});
    Play(0.9);
    EXPECT_EQ(Wounds(), 0);
  }
}

// The player sees the red ground, and a moment later the hero walks off it.
TEST_F(MonsterFight, WhoWalksOutOfTheRingBeforeItIsFullIsNotHurt) {
  constexpr double ReactionTime = 0.4, Step = 0.05;
  const glm::vec3 start(0, 0, 1.8f);
  for (const MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) {
    if (type.AttackType != MonsterAttackType::Melee) continue;
    SCOPED_TRACE(Engine::EnumName(type.Type));
    Meet(type.Type);
    StandAt(start);
    ASSERT_TRUE(Until([this] { return State() == UnitState::Attack; }));
    Play(ReactionTime);
    const auto& monster = *World().At<C_MonsterViewController>(Monster).ViewController;
    const auto& ring = *monster.View().Object().FindInTree<Engine::GroundRing>();
    // A fan is too wide to be left sideways.
    const glm::vec3 way = ring.Angle < 360 ? glm::vec3(0, 0, 1) : glm::vec3(1, 0, 0);
    for (double time = Step; time < 1 && ring.Object().IsActive(); time += Step) {
      StandAt(start + way * static_cast<float>(time * Content.Config.HeroConfig.HeroSpeed));
      Play(Step);
    }
    Play(0.2);
    EXPECT_EQ(Wounds(), 0);
    EXPECT_FALSE(ring.Object().IsActive());
    EXPECT_GT(ring.Fill, 0.9f) << "the blow fell too early";
  }
}

TEST_F(MonsterFight, TheRingShowsWhatTheDataMakeOfABlow) {
  for (MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) {
    if (type.AttackType == MonsterAttackType::Ranged) continue;
    SCOPED_TRACE(Engine::EnumName(type.Type));
    type.AttackConfig.HitDistance = type.AttackDistance = 4;
    type.AttackConfig.HitAngle = 200;
    type.AttackSpeedMultiplier = 2;
    Meet(type.Type);
    StandAt({0, 0, 3});
    const auto& monster = *World().At<C_MonsterViewController>(Monster).ViewController;
    const Engine::GroundRing& ring = *monster.View().WarningRing();
    ASSERT_TRUE(Until([&] { return ring.Object().IsActive(); }));
    ASSERT_TRUE(Until([&] { return !ring.Object().IsActive(); }));
    EXPECT_GT(ring.Fill, 0.9f);
    EXPECT_NEAR(ring.Radius * ring.Object().GetTransform().Scale().x, 4.2f, 0.5f);
    EXPECT_GE(ring.Angle, 200);
  }
}

TEST_F(MonsterFight, EachBlowOfASlowedMonsterHasItsRing) {
  Meet(MonsterType::Robodog);
  World().At<C_InteractionSpeed>(Monster).Value = 0.75f;
  StandAt({0, 0, 1.8f});
  const auto& monster = *World().At<C_MonsterViewController>(Monster).ViewController;
  const auto& ring = *monster.View().Object().FindInTree<Engine::GroundRing>();
  for (int blow = 0; blow < 3; ++blow) {
    bool wasSeen = false;
    const float wounds = Wounds();
    EXPECT_TRUE(Until([&] {
      wasSeen |= ring.Object().IsActive();
      return Wounds() > wounds;
    }));
    EXPECT_TRUE(wasSeen);
  }
}

TEST_F(MonsterFight, ButtonsOfTheHudMakeWay) {
  Meet(MonsterType::Grump);
  AddRoomForFights(World());
  const Engine::SceneObject& shop = App.GetInterface().FindElement("MenuPanel/Shop");
  const auto isThereAfter = [&](double seconds) {
    Play(seconds);
    const auto& group = *shop.Find<Engine::CanvasGroup>();
    EXPECT_EQ(group.Alpha(), group.BlocksTouches());
    EXPECT_TRUE(shop.IsActive());
    return group.Alpha() == 1;
  };
  EXPECT_TRUE(isThereAfter(0.3));
  StandAt({0, 0, 1.8f});
  EXPECT_FALSE(isThereAfter(1));
  World().Enable<C_IsAlive>(Hero(), false);
  EXPECT_FALSE(isThereAfter(5));
  EXPECT_FALSE(IsHeroFighting(World()));
  World().Enable<C_IsAlive>(Hero());
  StandAt(FarAway);
  EXPECT_FALSE(isThereAfter(1));
  EXPECT_TRUE(isThereAfter(5));

  // On a raid they stay, but for one that hides the health of a monster in a fight.
  Content.Map.MapProperties.MapType = MapType::Raid;
  Meet(MonsterType::Grump);
  AddRoomForFights(World());
  const auto& monster = *World().At<C_MonsterViewController>(Monster).ViewController;
  const glm::vec3 health = monster.View().HealthBar().Object().GetTransform().Position();
  const Engine::Camera& camera = *Engine::Camera::Main();
  const glm::vec2 button =
      Engine::Rect::Of(App.GetInterface().FindElement("MenuPanel/Shop")).OnScreen().Center();
  Engine::Transform& place = camera.Object().GetTransform();
  const glm::vec3 elsewhere = place.Position();
  place.SetPosition(elsewhere + health - camera.ToWorld({button, camera.ToScreen(health).z}));
  EXPECT_TRUE(isThereAfter(1)) << "who lands there can still put on his gear";
  StandAt({0, 0, 1.8f});
  EXPECT_FALSE(isThereAfter(1));
  place.SetPosition(elsewhere);
  EXPECT_TRUE(isThereAfter(5));
}

TEST_F(MonsterFight, NoWorkshopOffersAnythingMeanwhile) {
  Content.Config.GameObjectConfigs = LoadGameConfig(App.GetAssets())->GameObjectConfigs;
  WorkbenchConfig workbench;
  workbench.ToolType = ToolType::Axe;
  workbench.Offset = {1, 0, 2};
  Content.Map.Workbenches = {workbench};
  // It sees him wherever he stands at the workbench.
  for (MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) type.AttentionRange = 9;
  Meet(MonsterType::Grump);
  AddWorkshopViewBuilder(World());
  const auto isPanelShown = [&] {
    Play(2);
    return !UsedByHero::AllActive().empty();
  };
  World().Enable<C_PeacefulStateTag>(Monster);
  const float distance =
      World().Single<C_WorkbenchTypeConfig>().TypeConfig->InteractionArea.DistanceFromObjectCenter;
  StandAt(workbench.Offset + glm::vec3(0, 0, distance));
  EXPECT_TRUE(isPanelShown());
  World().Enable<C_PeacefulStateTag>(Monster, false);
  EXPECT_FALSE(isPanelShown());
  World().Enable<C_PeacefulStateTag>(Monster);
  EXPECT_TRUE(isPanelShown());
}

TEST_F(MonsterFight, NoArrowPointsAcrossTheHeroUntilHeIsUpAgain) {
  Meet(MonsterType::Grump);
  AddRoomForFights(World());
  Engine::SceneObject& pointer =
      App.GetAssets().Get<Engine::Prefab>("QuestPointer")->Instantiate(App.GetScene().Root());
  pointer.GetTransform().SetPosition(HexCoords(0, 0).ToFloat3());
  World().Add<C_QuestPointerView>(World().Create("Pointer"), {*pointer.Find<QuestPointerView>()});
  const auto isSeenAfter = [&](double seconds) {
    Play(seconds);
    return pointer.FindByPath("Arrow")->GetTransform().LocalScale().x > 0;
  };
  StandAt({0, 0, 1.8f});
  EXPECT_FALSE(isSeenAfter(1));
  World().Enable<C_IsAlive>(Hero(), false);
  EXPECT_FALSE(isSeenAfter(5));
  EXPECT_FALSE(IsHeroHunted(World()));
  World().Enable<C_IsAlive>(Hero());
  StandAt(FarAway);
  EXPECT_TRUE(isSeenAfter(1));
}

TEST_F(MonsterFight, NothingThrownIsTooQuickToHit) {
  for (MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) {
    if (type.RangedAttackConfig) type.RangedAttackConfig->ProjectileConfig.FlySpeed = 400;
  }
  Meet(MonsterType::GrumpThrower);
  StandAt({0, 0, 2.6f});
  EXPECT_TRUE(Until([this] { return Wounds() > 0; }));
}

TEST_F(MonsterFight, TreesStopWhatIsThrown) {
  Content.Config.GameObjectConfigs.ResourceDeposits[0].ColliderData.Radius = 0.5f;
  ResourceDepositConfig tree;
  tree.Id = 1;
  tree.Type = ResourceDepositType::Tree_01_01;
  tree.Offset = {0, 0, 1.2f};
  Content.Map.ResourceDeposits = {tree};
  Meet(MonsterType::GrumpThrower);
  StandAt({0, 0, 2.6f});
  Play(6);
  EXPECT_NE(State(), UnitState::Idle);
  EXPECT_EQ(Wounds(), 0);
  EXPECT_TRUE(World().Query<const C_ProjectileView>().IsEmpty());
}

TEST_F(MonsterFight, NoTreesKeepAMonsterFromWhoStandsBehindThem) {
  Content.Config.GameObjectConfigs.ResourceDeposits[0].ColliderData.Radius = 0.5f;
  for (const float x : {-0.9f, 0.3f}) {
    ResourceDepositConfig& tree = Content.Map.ResourceDeposits.emplace_back();
    tree.Id = static_cast<int>(Content.Map.ResourceDeposits.size());
    tree.Type = ResourceDepositType::Tree_01_01;
    tree.Offset = {x, 0, 1.2f};
  }
  // The way round them is not wide.
  for (MonsterTypeConfig& type : Content.Config.UnitsTypeConfigs.Monsters) type.ColliderData.Radius = 0.7f;
  Meet(MonsterType::Grump);
  StandAt({0, 0, 2.6f});
  Play(6);
  EXPECT_GT(Wounds(), 0);
}

TEST_F(MonsterFight, AMonsterWalksHomeOrVanishesWhereThereIsNoWay) {
  for (const bool hasWay : {false, true}) {
    SCOPED_TRACE(hasWay);
    if (hasWay) {
      for (const int row : {-1, -2}) Content.Map.HexField.push_back(SmallContent::Hex({0, row}));
    }
    Meet(MonsterType::Grump);
    World().At<C_Transform>(Monster).Position += FarAway;
    Play(0.5);
    EXPECT_TRUE(IsHeroHunted(World()));
    World().Enable<C_IsBusy>(Hero());
    bool hasVanished = false;
    EXPECT_TRUE(Until([&] {
      hasVanished |= State() == UnitState::Lost;
      return IsHome();
    }));
    EXPECT_EQ(hasVanished, !hasWay);
    EXPECT_TRUE(World().IsEnabled<CS_Collider>(Monster));
  }
}

TEST_F(MonsterFight, AcidHurtsOnlyWhoStandsInIt) {
  Content.Config.GameObjectConfigs = LoadGameConfig(App.GetAssets())->GameObjectConfigs;
  ObstacleConfig& acid = Content.Map.Obstacles.emplace_back();
  acid.Type = ObstacleType::AcidPuddle;
  acid.IsInteractionEnable = true;
  acid.AdditionalConfig = std::make_shared<InteractableObjectDamageConfig>();
  Meet(MonsterType::Grump);
  AddObstacleViewBuilders(World());
  World().Enable<C_PeacefulStateTag>(Monster);
  StandAt({0, 0, 0.5f});
  Play(2);
  const float wounds = Wounds();
  EXPECT_GT(wounds, 0);
  StandAt(FarAway);
  Play(3);
  EXPECT_EQ(Wounds(), wounds);
}

TEST_F(MonsterFight, AShieldStandsAsLongAsItsDeposit) {
  Content.Config.UnitsTypeConfigs.Monsters[0].Speed = 0;
  SmallContent usual;
  Content.Map.ResourceDeposits = {usual.Map.ResourceDeposits[0]};
  Meet(MonsterType::SmallGrump);
  World().Add<C_Shield>(Monster, {ProcessState::JustFinished});
  const Engine::Entity tree = World().SingleEntity<C_ResourceDepositTag>();
  World().Add<C_ShieldByDeposits>(Monster, {{tree}});
  Play(0.1);
  EXPECT_TRUE(World().IsEnabled<C_Shield>(Monster));
  World().At<C_HealthPoints>(tree).HealthPoints = 0;
  Play(0.1);
  EXPECT_FALSE(World().IsEnabled<C_Shield>(Monster));
  World().At<C_HealthPoints>(tree).HealthPoints = 1;
  Play(0.1);
  EXPECT_TRUE(World().IsEnabled<C_Shield>(Monster));
}

}  // namespace
}  // namespace Varnholt::Client
