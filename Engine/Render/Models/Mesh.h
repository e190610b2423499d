#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Records/Enum.h"

namespace Engine {

// How a surface takes the light: dead matter is faceted, living things have a rim of light and an outline,
// glowing ones need no sun, and crystals are half of this and half of that. Leaves are scenery that moves in
// the wind.
DESCRIBED_ENUM(Surface, Scenery, Living, Glowing, Crystal, Leaves);

// A colour of a mesh: two of its named ones, mixed.
struct Paint {
  int From = 0;
  int To = 0;
  float Share = 0;
  float Brightness = 1;

  bool operator==(const Paint&) const = default;
  Paint Brighter(float factor) const { return {From, To, Share, Brightness * factor}; }
};

struct MeshCorner {
  glm::vec3 Position{0};
  glm::vec3 Normal{0, 1, 0};
  Paint Color;
  // How much light comes to the corner: 1 in the open, less near the ground and in nooks.
  float Openness = 1;
  Surface Kind = Surface::Scenery;

  bool operator==(const MeshCorner&) const = default;
};

// Triangles in the colours of a palette that is chosen when they are drawn. Seen from outside, the corners of
// a triangle run clockwise.
class Mesh {
 public:
  static constexpr std::string_view AssetKind = "Mesh";

  const std::vector<MeshCorner>& Corners() const { return _corners; }
  // The colours as Palette::Mix reads them.
  const std::vector<std::string>& Colors() const { return _colors; }
  // For each material slot its triangles, with three corners each.
  const std::vector<std::vector<int>>& Slots() const { return _slots; }
  bool IsEmpty() const { return _corners.empty(); }

  int AddColor(std::string_view color);
  int AddCorner(const MeshCorner& corner);
  // A triangle of corners that smooth faces share.
  void AddTriangle(int a, int b, int c, int slot = 0);
  // A triangle with corners and a normal of its own.
  void AddFacet(MeshCorner a, MeshCorner b, MeshCorner c, int slot = 0);
  void Add(const Mesh& other, const glm::mat4& place);

  // An equal mesh that is in use already, or else this one. Models that share a mesh are drawn at once.
  static std::shared_ptr<Mesh> Share(std::shared_ptr<Mesh> mesh);

  // The same mesh with fewer triangles, for views in which it is small. None where that would make no
  // difference.
  const std::shared_ptr<const Mesh>& FromAfar() const { return _fromAfar; }
  void SetFromAfar(std::shared_ptr<const Mesh> mesh) { _fromAfar = std::move(mesh); }
  // The mesh that casts the shadow, where a simpler one is enough.
  const std::shared_ptr<const Mesh>& Caster() const { return _caster; }
  void SetCaster(std::shared_ptr<const Mesh> mesh) { _caster = std::move(mesh); }

 private:
  bool LooksLike(const Mesh& other) const;

  std::vector<MeshCorner> _corners;
  std::vector<std::string> _colors;
  std::vector<std::vector<int>> _slots;
  std::shared_ptr<const Mesh> _fromAfar;
  std::shared_ptr<const Mesh> _caster;
};

}  // namespace Engine
