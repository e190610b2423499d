/*
 * Checks how transforms turn, look, change parents and take their place from a placer. Each test
 * builds a small tree, sets local or world values, and reads the result through another getter,
 * often on a child, since a child's place follows from its parents. Results are compared within a
 * thousandth, because they come from float arithmetic.
 */
#include "Engine/Scene/Transform.h"

#include <gmock/gmock.h>

#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

// Angles are compared as plain numbers, so 360 does not match 0. A result that is not a number
// fails too, as no comparison with it is true.
MATCHER_P(IsNear, expected, "") {
  return glm::distance(glm::vec3(arg), glm::vec3(expected)) < 1e-3f;
}

TEST(Transforms, TurnAsACameraDoes) {
  Scene scene;
  Transform& camera = scene.Root().AddChild("Camera").GetTransform();
  camera.SetAngles({50.47f, 337.76f, 0});
  // A positive first angle looks down: the height of this direction is -31.57 / 40.93, about
  // -0.771, which is minus the sine of 50.47 degrees.
  EXPECT_THAT(camera.Forward(), IsNear(-glm::normalize(glm::vec3(9.86f, 31.57f, -24.11f))));
  camera.SetAngles({0, 90, 0});
  EXPECT_THAT(camera.Forward(), IsNear(glm::vec3(1, 0, 0)));
}

TEST(Transforms, ReadAnglesBack) {
  Scene scene;
  Transform& transform = scene.Root().AddChild("Object").GetTransform();
  // Angles are read back from 0 up to 360, so -10 becomes 350 and 370 becomes 10. Looking straight
  // up, the second and third angle turn about the same line: 30 and 10 come back as 40 and 0. A
  // tiny negative angle must read as 0, not as almost 360.
  const struct {
    glm::vec3 Set, Read;
  } cases[] = {
      {{50.47f, 337.76f, 0}, {50.47f, 337.76f, 0}},
      {{-10, -90, 370}, {350, 270, 10}},
      {{90, 30, 0}, {90, 30, 0}},
      {{270, 30, 10}, {270, 40, 0}},
      {{0, 360, -1e-6f}, {0, 0, 0}},
  };
  for (const auto& [set, read] : cases) {
    transform.SetLocalAngles(set);
    EXPECT_THAT(transform.LocalAngles(), IsNear(read));
  }
}

TEST(Transforms, LookNowhereWithoutADirection) {
  Scene scene;
  Transform& transform = scene.Root().AddChild("Object").GetTransform();
  transform.SetRotation(LookRotation({1, 0, 1}).value());
  EXPECT_THAT(transform.Angles(), IsNear(glm::vec3(0, 45, 0)));
  EXPECT_FALSE(LookRotation({0, 0, 0}));
  // Straight down leaves the turn about the vertical open; it must come out as 0.
  transform.SetRotation(LookRotation({0, -3, 0}).value());
  EXPECT_THAT(transform.Angles(), IsNear(glm::vec3(90, 0, 0)));
}

TEST(Transforms, KeepEitherPlaceUnderANewParent) {
  Scene scene;
  SceneObject& table = scene.Root().AddChild("Table");
  table.GetTransform().SetLocalPosition({10, 0, 0});
  table.GetTransform().SetLocalAngles({0, 90, 0});
  table.GetTransform().SetLocalScale(2);
  SceneObject& cup = scene.Root().AddChild("Cup");
  cup.GetTransform().SetLocalPosition({1, 2, 3});

  // Keeping the world place rewrites the local values: below a table of scale 2 the cup needs a
  // scale of 0.5.
  cup.SetParent(table, Placement::KeepWorld);
  EXPECT_THAT(cup.GetTransform().Position(), IsNear(glm::vec3(1, 2, 3)));
  EXPECT_THAT(cup.GetTransform().Angles(), IsNear(glm::vec3(0)));
  EXPECT_THAT(cup.GetTransform().LocalScale(), IsNear(glm::vec3(0.5f)));

  cup.GetTransform().SetLocalPosition({0, 0, 1});
  // The local (0, 0, 1) is doubled, turned by 90 degrees onto the x axis and moved by 10, which
  // gives 12.
  EXPECT_THAT(cup.GetTransform().Position(), IsNear(glm::vec3(12, 0, 0)));
  // Without a placement the local values stay, and the cup jumps in the world.
  cup.SetParent(scene.Root());
  EXPECT_THAT(cup.GetTransform().Position(), IsNear(glm::vec3(0, 0, 1)));
}

TEST(Transforms, BearAScaleOfZero) {
  Scene scene;
  SceneObject& hex = scene.Root().AddChild("Hex");
  hex.GetTransform().SetLocalPosition({5, 0, 0});
  hex.GetTransform().SetLocalScale(0);
  SceneObject& tree = hex.AddChild("Tree");
  // A scale of zero can't be inverted; the answer is the origin instead of infinity.
  EXPECT_THAT(hex.GetTransform().PointToLocal({7, 7, 7}), IsNear(glm::vec3(0)));
  tree.GetTransform().SetPosition({6, 0, 0});
  tree.SetParent(scene.Root(), Placement::KeepWorld);
  tree.SetParent(hex, Placement::KeepWorld);
  // Everything below a scale of zero falls onto the parent, so the wished 6 ends as 5, even after
  // a way out and back.
  EXPECT_THAT(tree.GetTransform().Position(), IsNear(glm::vec3(5, 0, 0)));
}

TEST(Transforms, AskTheirPlacerWhenRead) {
  // Declared before the scene, as the panel keeps a pointer to it.
  struct Column : Placer {
    void Place(glm::vec3& position, glm::vec3&) override { position = {0, Offset.y + 10, 0}; }
    void Move(const glm::vec3& offset) override { Offset += offset; }
    glm::vec3 Offset{0};
  } column;
  Scene scene;
  SceneObject& panel = scene.Root().AddChild("Panel");
  const Transform& label = panel.AddChild("Label").GetTransform();
  EXPECT_THAT(label.Position(), IsNear(glm::vec3(0)));
  panel.GetTransform().SetPlacer(&column);
  EXPECT_THAT(label.Position(), IsNear(glm::vec3(0, 10, 0)));
  // The column puts the panel at 10, so asking for 12 reaches Move as an offset of 2.
  panel.GetTransform().SetPosition({0, 12, 0});
  EXPECT_EQ(column.Offset.y, 2);
  column.Offset.y = 5;
  // The offset was written directly and the transform can't know of it; the mark makes the label
  // read 10 + 5.
  panel.GetTransform().MarkChanged();
  EXPECT_THAT(label.Position(), IsNear(glm::vec3(0, 15, 0)));
}

}  // namespace
}  // namespace Engine
