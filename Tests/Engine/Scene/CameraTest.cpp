/*
 * Checks that a camera's ways between world and screen agree with each other: points to the
 * screen, back again, as rays, and through the matrices used for drawing. Each test runs once with
 * an orthographic and once with a perspective camera, both at the same place.
 */
#include <gtest/gtest.h>

#include "Engine/Scene/Camera.h"

#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

class CameraTest : public testing::TestWithParam<bool> {
 protected:
  CameraTest() {
    _camera.IsMain = true;
    _camera.IsOrthographic = GetParam();
    // Chosen with the angles below so that the origin lies straight ahead, about 41 units away:
    // the root of 9.86² + 31.57² + 24.11² is 40.9.
    _camera.Object().GetTransform().SetPosition({9.86f, 31.57f, -24.11f});
    _camera.Object().GetTransform().SetAngles({50.47f, 337.76f, 0});
  }

  Scene _scene;
  Camera& _camera = _scene.Root().AddChild("Camera").Add<Camera>();
};

INSTANTIATE_TEST_SUITE_P(Projections, CameraTest, testing::Values(true, false));

TEST_P(CameraTest, SeesThePointItLooksAtInTheMiddleOfTheScreen) {
  EXPECT_EQ(Camera::Main(), &_camera);
  const glm::vec2 middle = _camera.PixelSize() / 2.0f;
  const glm::vec3 origin = _camera.ToScreen({0, 0, 0});
  EXPECT_NEAR(origin.x, middle.x, 2);
  EXPECT_NEAR(origin.y, middle.y, 2);
  // The third value on the screen is the distance along the view in world units, for both
  // projections. ToWorld needs it to find the way back.
  EXPECT_NEAR(origin.z, 41, 0.1f);
  EXPECT_GT(_camera.ToScreen({1, 0, 0}).x, middle.x);
  EXPECT_GT(_camera.ToScreen({0, 0, 1}).y, middle.y);
}

TEST_P(CameraTest, FindsItsWayBackFromTheScreen) {
  const glm::vec3 point(3, 1, -2);
  const glm::vec3 onScreen = _camera.ToScreen(point);
  EXPECT_LT(glm::distance(_camera.ToWorld(onScreen), point), 1e-3f);

  const Ray ray = _camera.RayThrough(onScreen);
  // The point of the ray nearest to the sought one. The dot product is its distance along the ray
  // only because the direction has length 1.
  const glm::vec3 closest = ray.At(glm::dot(point - ray.Origin, ray.Direction));
  EXPECT_LT(glm::distance(closest, point), 1e-3f);
}

// The picture must show things where touches look for them.
TEST_P(CameraTest, ProjectsAsItsMatricesDo) {
  const glm::vec4 clip = _camera.ProjectionMatrix() * _camera.ViewMatrix() * glm::vec4(3, 1, -2, 1);
  const glm::vec3 view = _camera.ToView({3, 1, -2});
  // Clip space runs from -1 to 1 and the view from 0 to 1, hence half of it plus a half.
  EXPECT_NEAR(clip.x / clip.w * 0.5f + 0.5f, view.x, 1e-4f);
  EXPECT_NEAR(clip.y / clip.w * 0.5f + 0.5f, view.y, 1e-4f);
  // Beyond these bounds the point would be cut off by the near or far plane.
  EXPECT_GT(clip.z / clip.w, -1);
  EXPECT_LT(clip.z / clip.w, 1);
}

}  // namespace
}  // namespace Engine
