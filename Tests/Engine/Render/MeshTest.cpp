/*
 * Checks how shapes turn into meshes and how meshes come together in models. The first tests
 * measure a mesh by its enclosed volume, its normals and its triangle count, so that they need no
 * graphics. Later ones put hex tiles or small trees of boxes into a scene, run the joining step by
 * hand, and read from the triangle counts what was joined. Joining is a pass over what exists at
 * that moment, so it is called again after a change and before the next count.
 */
#include "Engine/Render/Models/Mesh.h"

#include <gtest/gtest.h>

#include <glm/gtc/matrix_transform.hpp>

#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/JoinedModels.h"
#include "Engine/Render/Models/MakeModels.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

// The slots hold corner indices, three for a triangle, so a mesh with several materials is counted
// as a whole.
size_t CountTriangles(const Mesh& mesh) {
  size_t corners = 0;
  for (const std::vector<int>& triangles : mesh.Slots()) corners += triangles.size();
  return corners / 3;
}

// The space that the triangles enclose. Negative when they are inside out.
float Volume(const Mesh& mesh) {
  float volume = 0;
  for (const std::vector<int>& triangles : mesh.Slots()) {
    for (size_t i = 0; i < triangles.size(); i += 3) {
      const auto at = [&](size_t corner) { return mesh.Corners()[triangles[i + corner]].Position; };
      // Adds the signed volume of the tetrahedron between the origin and the triangle. Parts
      // outside the mesh cancel out, so the origin may lie anywhere, but the mesh must be closed.
      volume += glm::dot(at(0), glm::cross(at(1), at(2))) / 6;
    }
  }
  return volume;
}

// A corner's normal must not point to the back of its triangle, or the light comes from the wrong side.
void ExpectNormalsOutside(const Mesh& mesh) {
  for (const std::vector<int>& triangles : mesh.Slots()) {
    for (size_t i = 0; i < triangles.size(); i += 3) {
      const auto at = [&](size_t corner) { return mesh.Corners()[triangles[i + corner]]; };
      const glm::vec3 across = glm::cross(at(1).Position - at(0).Position, at(2).Position - at(0).Position);
      // The length of the cross product grows with the triangle's area, so a triangle without area
      // gives 0. The small negative bound lets that and rounding pass.
      for (size_t corner = 0; corner < 3; ++corner) ASSERT_GT(glm::dot(across, at(corner).Normal), -1e-6f);
    }
  }
}

Mesh MeshOf(const Shape& shape) {
  Mesh mesh;
  shape.AddTo(mesh);
  return mesh;
}

TEST(Shapes, EncloseTheirSpace) {
  for (const bool isSmooth : {false, true}) {
    Lathe cylinder;
    cylinder.Sides = 64;
    cylinder.Smooth = isSmooth;
    cylinder.Profile = "0@2 1@2:ink 1@0 0@0";
    // The profile reads radius@height: radius 1 and height 2 give 2π = 6.28. With 64 flat sides it
    // is 64 * sin(2π / 64) = 6.27, well within the tolerance.
    EXPECT_NEAR(Volume(MeshOf(cylinder)), 6.28f, 0.05f);
    ExpectNormalsOutside(MeshOf(cylinder));

    Lump ball;
    ball.Detail = 3;
    ball.Smooth = isSmooth;
    ball.Radii = {1, 2, 0.5f};
    // An ellipsoid has 4/3 * π * 1 * 2 * 0.5 = 4.19; the facets cut off a little, hence the wider
    // tolerance.
    EXPECT_NEAR(Volume(MeshOf(ball)), 4.19f, 0.1f);
    ExpectNormalsOutside(MeshOf(ball));
  }
  Box box;
  box.Size = {1, 2, 3};
  EXPECT_NEAR(Volume(MeshOf(box)), 6, 1e-4f);

  // Mirroring one axis reverses the winding of triangles. Unless Add turns them round again, the
  // volume comes out as -6.
  const glm::mat4 mirror = glm::scale(glm::mat4(1), glm::vec3(-1, 1, 1));
  Mesh mirrored;
  mirrored.Add(MeshOf(box), mirror);
  EXPECT_NEAR(Volume(mirrored), 6, 1e-4f) << "a mirrored shape must not be inside out";
  ExpectNormalsOutside(mirrored);
}

TEST(Shapes, SayWhatIsWrongWithAProfile) {
  // In turn: no point at all, a single point, a point without a height, a radius that is no
  // number, and a point with two heights.
  for (const char* const profile : {"", "1@1", "1@1 2", "1@1 x@2", "1@1 2@2@3"}) {
    Lathe lathe;
    lathe.Profile = profile;
    EXPECT_THROW(MeshOf(lathe), std::runtime_error) << profile;
  }
}

TEST(HexTile, HasWallsOnlyWhereNoLandJoins) {
  // Looks for a wall by its corners: below -1 and with a normal within about 26 degrees of the
  // angle, which runs from +x towards +z. Sides lie 60 degrees apart, so a neighbouring wall is
  // not mistaken for the one sought.
  const auto reachesDown = [](int joinedSides, float angle) {
    const std::shared_ptr<Mesh> mesh = HexTileMesh(joinedSides, 0);
    const glm::vec3 direction(std::cos(glm::radians(angle)), 0, std::sin(glm::radians(angle)));
    return std::any_of(mesh->Corners().begin(), mesh->Corners().end(), [&](const MeshCorner& corner) {
      return corner.Position.y < -1 && glm::dot(corner.Normal, direction) > 0.9f;
    });
  };
  // Bit n of the mask stands for side n. Here just side 0, at 30 degrees, is left unjoined and
  // keeps its wall; in the next line it is the one side that is joined.
  EXPECT_TRUE(reachesDown(0b111110, 30));
  EXPECT_FALSE(reachesDown(0b000001, 30));
  EXPECT_TRUE(reachesDown(0b000001, 90)) << "side 1 follows towards +z";
}

// Two tiles side by side; the same places in each world.
class JoiningTest : public testing::Test {
 protected:
  static Model& AddTile(Scene& scene, float z) {
    SceneObject& object = scene.Root().AddChild("Hex");
    object.GetTransform().SetPosition({0, 0, z});
    object.Add<HexTile>();
    return object.Add<Model>();
  }
  static size_t TrianglesOf(const Model& model) {
    return model.GetMesh() ? CountTriangles(*model.GetMesh()) : 0;
  }
};

TEST_F(JoiningTest, JoinsTilesInEachNewWorld) {
  size_t alone = 0;
  // The second round puts tiles at the same places in a new scene. A neighbour remembered from the
  // first would take the wall from the lone tile.
  for (int world = 0; world < 2; ++world) {
    Scene scene;
    const Model& tile = AddTile(scene, 0);
    HexTile::JoinAll();
    alone = TrianglesOf(tile);
    EXPECT_GT(alone, 0);
    // Twice the distance from the centre to a side: the two tiles touch along one whole side.
    SceneObject& neighbour = AddTile(scene, 2 * HexTile::SideRadius).Object();
    neighbour.GetTransform().SetLocalScale(0.5f);
    HexTile::JoinAll();
    EXPECT_EQ(TrianglesOf(tile), alone) << "while the neighbour grows, the wall stays";
    neighbour.GetTransform().SetLocalScale(1);
    HexTile::JoinAll();
    EXPECT_LT(TrianglesOf(tile), alone);
  }
}

TEST(Model, SharesAMaterialUntilItWantsItsOwn) {
  AssetRef<Material> shared;
  shared.Asset = std::make_shared<Material>();
  Model first;
  Model second;
  first.SetMaterials({shared});
  second.SetMaterials({shared});
  const int alpha = Material::HashOf("_Alpha");

  // Set on the shared material itself, so the model shows it without being told.
  shared->Set(alpha, 0.5f);
  EXPECT_EQ(first.Materials()[0]->Alpha, 0.5f);
  // From here on the first model has a copy. Writing 0.2 there must leave the 0.5 of the second
  // alone.
  first.OwnMaterial().Set(alpha, 0.2f);
  EXPECT_EQ(second.Materials()[0]->Get(alpha), 0.5f);
  EXPECT_NE(first.Materials()[0], shared) << "equal is only what is the same";
  first.SetMaterials({shared});
  EXPECT_EQ(first.Materials()[0], shared);
  EXPECT_THROW(Material::HashOf("_Colour"), std::runtime_error);
}

class MakeModelsTest : public testing::Test {
 protected:
  SceneObject& AddBox(SceneObject& parent, const std::string& name, float x) {
    SceneObject& node = parent.AddChild(name);
    node.GetTransform().SetLocalPosition({x, 0, 0});
    node.Add<Box>();
    return node;
  }

  // Belongs to no scene at first. The test of joined pieces moves it into one, after which this
  // pointer is empty.
  std::unique_ptr<SceneObject> _root = SceneObject::MakeApart("Bench");
};

TEST_F(MakeModelsTest, GivesEachNodeAModelOfItsOwn) {
  AddBox(*_root, "Left", -1);
  AddBox(*_root, "Right", 1);
  MakeModels(*_root);
  // The root has no shape and no model to begin with, so it gets none. In the children the shape
  // gives way to a model with the 6 * 2 triangles of a box.
  EXPECT_EQ(_root->Find<Model>(), nullptr);
  EXPECT_EQ(_root->Child(0).Find<Shape>(), nullptr);
  EXPECT_EQ(CountTriangles(*_root->Child(0).Find<Model>()->GetMesh()), 12);
}

TEST_F(MakeModelsTest, JoinsWhatLiesBelowAModel) {
  // A model that is already there gathers the shapes below it into its own mesh, instead of
  // leaving one model to each node.
  _root->Add<Model>();
  AddBox(AddBox(*_root, "Board", 1), "Leg", 2);
  SceneObject& hidden = AddBox(*_root, "Flag", 0);
  hidden.SetActive(false);
  MakeModels(*_root);

  const Mesh& mesh = *_root->Find<Model>()->GetMesh();
  // Board and Leg with 12 triangles each; the switched-off Flag is not among them.
  EXPECT_EQ(CountTriangles(mesh), 24);
  float farthest = 0;
  for (const MeshCorner& corner : mesh.Corners()) farthest = std::max(farthest, corner.Position.x);
  // Board at 1, Leg 2 further on, and half a box of 0.5.
  EXPECT_FLOAT_EQ(farthest, 3.5f) << "places add up on the way";
  ASSERT_EQ(_root->ChildCount(), 1) << "nodes without anything else go, what is switched off stays";
  EXPECT_NE(hidden.Find<Model>(), nullptr);
}

TEST_F(MakeModelsTest, JoinsPiecesForAsLongAsNoneIsTaken) {
  _root->Add<JoinedModels>();
  AddBox(*_root, "Foot", 0);
  AddBox(*_root, "Crown", 1);
  MakeModels(*_root);
  _root->Find<JoinedModels>()->Prepare();
  Scene scene;
  SceneObject& tree = scene.Root().AddChild(std::move(_root));
  scene.RunFrame();

  // Joins first, then lists the triangles of the models that are still drawn by themselves. One
  // entry of 24 means that both boxes are drawn as one mesh, two entries of 12 that they are drawn
  // apart.
  const auto countDrawn = [&] {
    JoinedModels::JoinAll();
    std::vector<size_t> triangles;
    for (const Model* const model : Model::AllActive()) {
      if (model->GetMesh() && !model->IsJoined()) triangles.push_back(CountTriangles(*model->GetMesh()));
    }
    return triangles;
  };
  SceneObject& crown = tree.Child(1);
  EXPECT_EQ(countDrawn(), std::vector<size_t>{24});
  // A changed scale takes the crown out, and the foot is then drawn by its own model too.
  crown.GetTransform().SetLocalScale(0.9f);
  EXPECT_EQ(countDrawn(), (std::vector<size_t>{12, 12})) << "one falls";
  crown.SetActive(false);
  EXPECT_EQ(countDrawn(), std::vector<size_t>{12}) << "and is gone";
  crown.GetTransform().SetLocalScale(1);
  crown.SetActive(true);
  crown.Find<Model>()->OwnMaterial().Alpha = 0.5f;
  EXPECT_EQ(countDrawn(), (std::vector<size_t>{12, 12})) << "one fades in";
  // Giving the materials anew drops the crown's own one with its alpha of 0.5, the last thing that
  // kept the pieces apart.
  crown.Find<Model>()->SetMaterials({});
  EXPECT_EQ(countDrawn(), std::vector<size_t>{24}) << "it has grown again";
}

TEST_F(MakeModelsTest, AreSimplerFromAfarWhereNobodySeesIt) {
  _root->Add<Model>();
  AddBox(*_root, "Board", 1);
  Lump& eye = _root->AddChild("Eye").Add<Lump>();
  eye.Radii = glm::vec3(0.1f);
  eye.Detail = 2;
  eye.Smooth = true;
  SceneObject& stone = _root->AddChild("Stone");
  // Switched off, it stays out of the root's mesh and gets a model of its own that can be asked
  // separately.
  stone.SetActive(false);
  stone.Add<Lump>().Detail = 2;
  MakeModels(*_root);

  const Mesh& near = *_root->Find<Model>()->GetMesh();
  // The board has 12 triangles. A lump starts with 20 and has four times as many with each step of
  // detail: 20 * 4 * 4 = 320. From afar one step is left out, which gives 80.
  EXPECT_EQ(CountTriangles(near), 12 + 320);
  ASSERT_NE(near.FromAfar(), nullptr);
  EXPECT_EQ(CountTriangles(*near.FromAfar()), 12 + 80);
  EXPECT_EQ(stone.Find<Model>()->GetMesh()->FromAfar(), nullptr) << "its facets are to be seen";
}

}  // namespace
}  // namespace Engine
