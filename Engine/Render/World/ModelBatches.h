#pragma once

#include <array>
#include <map>
#include <memory>
#include <tuple>
#include <utility>
#include <vector>

#include "Engine/Render/Models/Model.h"
#include "Engine/Render/World/ModelPieces.h"
#include "Engine/Render/World/StoredMesh.h"
#include "Engine/Render/World/TriangleStore.h"

namespace Engine {

class Camera;
class Palette;

// Sorts the models of a frame into groups that are drawn at once, each in one call. What is out of sight is
// left out.
class ModelBatches {
 public:
  enum class Group {
    Scenery,
    // What is alive. It is drawn a second time for its outlines.
    Living,
    // Models that are partly gone.
    Fading,
    // Models whose shadow may fall into the view.
    Casting,
  };

  void Collect(const Camera& camera, const glm::mat4& toClip, std::shared_ptr<const Palette> palette);
  void Draw(Group group, const Shader& shader) const { Pieces(group).Draw(shader, _store); }
  bool IsEmpty(Group group) const { return Pieces(group).IsEmpty(); }

 private:
  using Key = std::tuple<const Mesh*, size_t, const Repainting*>;
  using Planes = std::array<glm::vec4, 6>;

  struct Entry {
    std::weak_ptr<const Mesh> Source;
    std::unique_ptr<StoredMesh> Stored;
  };

  void Add(const Model& model, const Planes& view);
  void AddSlot(const Model& model, size_t slot, const Material& material, const Planes& view);
  const StoredMesh* FindCaster(const Mesh& mesh, size_t slot, const StoredMesh& seen,
                               const Repainting* repainting);
  const StoredMesh& Store(const std::shared_ptr<const Mesh>& mesh, size_t slot, const Repainting* repainting);
  ModelPieces& Pieces(Group group) { return _groups[static_cast<size_t>(group)]; }
  const ModelPieces& Pieces(Group group) const { return _groups[static_cast<size_t>(group)]; }

  std::shared_ptr<const Palette> _palette;
  bool _isFromAfar = false;
  TriangleStore _store;
  std::map<Key, Entry> _meshes;
  std::vector<std::pair<float, const Model*>> _nearestFirst;
  std::array<ModelPieces, 4> _groups;
};

}  // namespace Engine
