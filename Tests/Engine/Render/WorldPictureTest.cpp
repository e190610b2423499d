/*
 * Builds small worlds from shapes, draws them into a texture of the camera and compares the result
 * with stored pictures. The fixture owns the application and a main camera that looks down at a
 * slant. A test adds its models, may turn the camera elsewhere, and then draws a single frame at a
 * fixed time.
 */
#include "Engine/App/Application.h"
#include "Engine/Render/Effects/Mark.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Render/World/Shore.h"
#include "Engine/Render/World/Surroundings.h"
#include "Engine/Render/World/WorldRenderer.h"
#include "Engine/Scene/Camera.h"
#include "GraphicsTest.h"
#include "Tests/ProjectFile.h"

namespace Engine {
namespace {

// Small scenes made here, so that a new model never changes a picture.
class WorldPictureTest : public GraphicsTest {
 protected:
  WorldPictureTest() {
    _camera.IsMain = true;
    _camera.OrthographicSize = 3;
    // The renderer draws cameras that have a texture into it, which is where the picture is read
    // from later.
    _camera.SetTexture(std::make_shared<RenderTexture>(glm::ivec2(128, 128)));
    LookAt({0, 0, 0});
  }

  void LookAt(const glm::vec3& point) {
    Transform& transform = _camera.Object().GetTransform();
    transform.SetAngles({50, 338, 0});
    // Steps back along the view, so the point stays in the middle for any angles. The view is
    // orthographic in size, so the 40 units do not change how large things look.
    transform.SetPosition(point - transform.Forward() * 40.0f);
  }

  // Makes a new mesh at each call. A test may therefore change its shape afterwards and add it
  // again.
  Model& AddModel(const Shape& shape, const glm::vec3& position) {
    const std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
    shape.AddTo(*mesh);
    Model& model = _application.GetScene().Root().AddChild("Model").Add<Model>();
    model.Object().GetTransform().SetPosition(position);
    model.SetMesh(mesh);
    return model;
  }

  void AddGround() {
    Box ground;
    ground.Size = {12, 1, 12};
    ground.Top = "ground";
    AddModel(ground, {0, -1, 0});
  }

  // The time is given and not measured, so that whatever moves with it looks the same in each run.
  Picture Draw(double time = 3) {
    const std::shared_ptr<const Palette> palette = _application.GetAssets().Get<Palette>("Common").Share();
    WorldRenderer().DrawTextures(palette, time);
    return _camera.GetTexture()->Drawn->Read();
  }

  Application _application{{ProjectFile("Tests/Engine/Render/content")}};
  // Refers into the scene of the application, which must therefore be declared before it.
  Camera& _camera = _application.GetScene().Root().AddChild("Camera").Add<Camera>();
};

// Sun from the left, a shadow to the right, an ink outline and a soft rim around the living, and a contact
// disc.
TEST_F(WorldPictureTest, LightsTheDeadAndTheLiving) {
  AddGround();
  Lump stone;
  stone.Noise = 0.2f;
  stone.Top = "rockLight";
  stone.Bottom = "rockDark";
  AddModel(stone, {-1.3f, 0.5f, 0});
  Lump creature;
  creature.Detail = 3;
  creature.Smooth = true;
  // The stone keeps the default kind and its facets, while the creature is smooth and living, so
  // one picture shows both ways of lighting.
  creature.Kind = Surface::Living;
  creature.Top = "coral";
  AddModel(creature, {1.2f, 0.9f, 0}).Object().Add<ContactDisc>();
  ExpectPicture(Draw(), "world-light");
}

TEST_F(WorldPictureTest, LetsTheSeaBreakOnTheLand) {
  const Assets& assets = _application.GetAssets();
  // Without the material the picture would fail for a reason that is hard to see, so the test
  // stops here.
  ASSERT_TRUE(assets.Has(Material::AssetKind, "Sea"));
  SceneObject& sea = _application.GetScene().Root().AddChild("Sea");
  sea.Add<Surroundings>().SetMaterials({_application.GetAssets().Get<Material>("Sea")});
  // The tiles share a whole side, where no surf may run between them.
  for (const float z : {0.0f, 2 * HexTile::SideRadius}) {
    SceneObject& hex = _application.GetScene().Root().AddChild("Hex");
    hex.GetTransform().SetPosition({0, 0, z});
    hex.Add<Model>();
    hex.Add<HexTile>();
    hex.Add<Shore>();
  }
  _camera.OrthographicSize = 5;
  LookAt({1, 0, 0});
  ExpectPicture(Draw(), "world-sea");
}

TEST_F(WorldPictureTest, FadesAndDissolvesModelsAndLeavesOutOthers) {
  AddGround();
  Box box;
  box.Top = "gold";
  box.Size = glm::vec3(1.4f);
  // The alpha goes into a material of this model alone, so the boxes that follow stay opaque.
  AddModel(box, {-1.5f, 0, 0}).OwnMaterial().Alpha = 0.4f;
  AddModel(box, {1.5f, 0, 0}).SetVisibleShare(0.5f);
  // This box and the next are the others of the test's name: one has an empty reference for its
  // material, one lies on layer 13.
  AddModel(box, {0, 0, 0}).SetMaterials({AssetRef<Material>()});
  AddModel(box, {0, 0, 1.5f}).Object().SetLayer(13);
  ExpectPicture(Draw(), "world-fading");
}

TEST_F(WorldPictureTest, LeavesTheGroundOfATextureOpen) {
  const Picture picture = Draw();
  // Nothing but the camera is in the scene, so the middle must stay fully transparent.
  EXPECT_EQ(picture.At(64, 64)[3], 0);
}

}  // namespace
}  // namespace Engine
