#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "Engine/Render/Models/Mesh.h"
#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// A piece of a model, as a node of a prefab states it. When the prefab is loaded, the pieces become meshes
// (see Model) and their components go.
class Shape : public Component {
 public:
  Surface Kind = Surface::Scenery;
  // The material slot that the shape belongs to.
  int Slot = 0;
  // How open the foot is: 1 in the open.
  float Occlusion = 1;
  // Unevenness, as a share of the size, and which one of many.
  float Noise = 0;
  int Seed = 1;

  // Throws in words when the fields make no sense.
  virtual void AddTo(Mesh& mesh) const = 0;
  // Adds the shape with fewer triangles, none of which strays further than this from the exact ones. False,
  // and nothing is added, where there would be as many.
  virtual bool AddSimplerTo(Mesh& /*mesh*/, float /*tolerance*/) const { return false; }
};

// A profile turned about the y axis. It runs from the top centre outwards and down, as points like "1@.5" for
// a radius at a height; ":colour" behind a point paints the band that ends there, and all after it.
class Lathe final : public Shape {
 public:
  static const Record& Description();

  int Sides = 8;
  bool Smooth = false;
  std::string Profile;
  // The colour of the bands before the first one that the profile names.
  std::string Color = "cream";
  // The outline that is turned, where it is not a circle: points around the axis at radius 1.
  std::vector<glm::vec2> Outline;

  void AddTo(Mesh& mesh) const override;
};

// A round thing: an icosahedron, each face of which is halved Detail times.
class Lump final : public Shape {
 public:
  static const Record& Description();

  Lump() { Occlusion = 0.72f; }

  glm::vec3 Radii{1};
  int Detail = 1;
  bool Smooth = false;
  std::string Top = "cream";
  // Empty: the same as the top.
  std::string Bottom;

  void AddTo(Mesh& mesh) const override { Add(mesh, Detail); }
  bool AddSimplerTo(Mesh& mesh, float tolerance) const override;

 private:
  void Add(Mesh& mesh, int detail) const;
};

// Stands on its place. Its upper edge is cut off and catches the light.
class Box final : public Shape {
 public:
  static const Record& Description();

  Box() { Occlusion = 0.8f; }

  glm::vec3 Size{1};
  float Bevel = 0;
  std::string Top = "cream";
  // Empty: the same as the top.
  std::string Side;

  void AddTo(Mesh& mesh) const override;
};

}  // namespace Engine
