#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <memory>

#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;
struct RenderTexture;

struct Ray {
  glm::vec3 Origin{0};
  glm::vec3 Direction{0, 0, 1};

  glm::vec3 At(float distance) const { return Origin + distance * Direction; }
};

// Sees the world from where its object stands, along the object's forward. Screen points are pixels with the
// origin at the bottom left, and depth is the distance along forward; all of it works without a picture.
class Camera final : public ListedComponent<Camera> {
 public:
  static const Engine::Record& Description();

  Camera();
  ~Camera() override;

  // The one that shows the map: the main camera that was made last. Known as soon as the scene is loaded,
  // before the first creation hook.
  static Camera* Main();

  bool IsMain = false;
  bool IsOrthographic = true;
  // Half of the view's height in units, for an orthographic camera.
  float OrthographicSize = 13;
  // The view's whole height in degrees, for the other kind.
  float FieldOfView = 60;
  float Near = 0.3f;
  float Far = 150;
  // One bit for each layer of objects that it sees. Layer 13 is for preview models.
  int LayerMask = ~(1 << 13);

  bool Sees(int layer) const { return (LayerMask >> layer & 1) != 0; }

  // The size of the picture: the texture's where there is one, else the screen's.
  glm::vec2 PixelSize() const;
  static void SetScreenSize(const glm::vec2& pixels);
  // Draws into this instead of the screen.
  void SetTexture(std::shared_ptr<RenderTexture> texture) { _texture = std::move(texture); }
  const std::shared_ptr<RenderTexture>& GetTexture() const { return _texture; }

  glm::mat4 ViewMatrix() const;
  glm::mat4 ProjectionMatrix() const;

  Ray RayThrough(const glm::vec2& screenPoint) const;
  // The point's pixel and its depth.
  glm::vec3 ToScreen(const glm::vec3& worldPoint) const;
  // The point's place in the view, from 0 to 1 on each axis, and its depth.
  glm::vec3 ToView(const glm::vec3& worldPoint) const;
  glm::vec3 ToWorld(const glm::vec3& screenPointAndDepth) const;

 private:
  // Half of the view's width and height at this depth.
  glm::vec2 HalfExtent(float depth) const;

  std::shared_ptr<RenderTexture> _texture;
};

}  // namespace Engine
