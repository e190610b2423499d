#pragma once

#include <array>
#include <map>
#include <memory>
#include <tuple>
#include <vector>

#include "Engine/Render/Models/Model.h"
#include "Engine/Render/World/PaintedMesh.h"

namespace Engine {

class Camera;
class Palette;

// Sorts the models of a frame so that all with the same mesh and colours are drawn at once. What is out of
// sight is left out.
class ModelBatches {
 public:
  enum class Group {
    Solid,
    // Those that are partly gone.
    Fading,
    // Those whose shadow may fall into the view.
    Casting,
  };

  void Collect(const Camera& camera, const glm::mat4& toClip, std::shared_ptr<const Palette> palette);
  void Draw(Group group, PaintedMesh::Part part = PaintedMesh::Part::All);
  bool IsEmpty(Group group) const { return _counts[static_cast<size_t>(group)] == 0; }

 private:
  static constexpr size_t GroupCount = 3;
  using Key = std::tuple<const Mesh*, size_t, const Repainting*>;
  using Planes = std::array<glm::vec4, 6>;

  struct Batch {
    std::weak_ptr<const Mesh> Source;
    std::unique_ptr<PaintedMesh> Painted;
    std::array<std::vector<ModelInstance>, GroupCount> Instances;
    // Where each group begins in the buffer of the frame.
    std::array<size_t, GroupCount> First{};
  };

  void Add(const Model& model, const Planes& view);
  void AddSlot(const Model& model, size_t slot, const Material& material, const Planes& view);
  Batch& FindBatch(const std::shared_ptr<const Mesh>& mesh, size_t slot, const Repainting* repainting);
  void Upload();

  std::shared_ptr<const Palette> _palette;
  bool _isFromAfar = false;
  std::map<Key, Batch> _batches;
  // As they came, for a picture that does not depend on addresses.
  std::vector<Batch*> _inOrder;
  std::array<size_t, GroupCount> _counts{};
  GpuBuffer _instances;
};

}  // namespace Engine
