#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Core/Bounds.h"
#include "Engine/Render/Gpu/Geometry.h"
#include "Engine/Render/Gpu/Shader.h"

namespace Engine {

class Texture;

// Draws one kind of shape: each instance is a square that the shader puts in place and fills. Its corner is
// at location 0, from (0, 0) at the lower left to (1, 1); `toClip` turns pixels into clip coordinates. Each
// shape is a little nearer than the one before. Colours come out premultiplied.
struct Brush {
  Brush(std::string name, std::string_view vertexSource, std::string_view fragmentSource,
        VertexLayout instance);

  Engine::Shader Shader;
  VertexLayout Instance;
};

// Shapes from back to front, drawn with as few calls as possible: a shape joins an earlier draw of its kind
// when it covers nothing that lies in between. What lets nothing shine through is drawn before all others,
// and the card leaves out what it hides.
class DrawQueue {
 public:
  DrawQueue();

  // `covered` and `clip` are in pixels. `texture` is bound as "image".
  template <class Instance>
  void Add(const Brush& brush, const std::shared_ptr<const Texture>& texture,
           const std::optional<Bounds>& clip, const Bounds& covered, std::span<const Instance> instances) {
    Add(brush, texture, clip, covered, std::as_bytes(instances));
  }
  // The same for a shape that lets nothing shine through. All of these have one brush.
  template <class Instance>
  void AddOpaque(const Brush& brush, const std::optional<Bounds>& clip, const Bounds& covered,
                 std::span<const Instance> instances) {
    AddOpaque(brush, clip, covered, std::as_bytes(instances));
  }

  // Draws everything into the target in use and starts anew. `drawBehind` may fill what is not yet hidden.
  void Draw(glm::ivec2 targetSize, const std::function<void()>& drawBehind);
  // How many calls the last Draw took.
  size_t CallCount() const { return _callCount; }

 private:
  struct Batch {
    const Engine::Brush* Brush;
    std::shared_ptr<const Engine::Texture> Texture;
    std::optional<Bounds> Clip;
    std::vector<Bounds> Covered;
    std::vector<std::byte> Instances;
  };

  void Add(const Brush& brush, const std::shared_ptr<const Texture>& texture,
           const std::optional<Bounds>& clip, const Bounds& covered, std::span<const std::byte> instances);
  void AddOpaque(const Brush& brush, const std::optional<Bounds>& clip, const Bounds& covered,
                 std::span<const std::byte> instances);
  std::span<Batch> Batches() { return std::span(_batches).first(_batchCount); }
  Batch& BeginBatch(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                    const std::optional<Bounds>& clip);
  Batch& FindBatch(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                   const std::optional<Bounds>& clip, const Bounds& covered);
  // The instances begin at the byte `start`, which moves on.
  void Draw(const Batch& batch, size_t& start, glm::ivec2 targetSize);

  GpuBuffer _corners;
  GpuBuffer _instances;
  Geometry _squares;
  // Shapes that let nothing shine through, from front to back, unlike the others.
  Batch _opaque{};
  // Only the first `_batchCount` are in use. The others keep their room for later frames.
  std::vector<Batch> _batches;
  size_t _batchCount = 0;
  std::vector<std::byte> _all;
  size_t _callCount = 0;
};

}  // namespace Engine
