#pragma once

#include <cstddef>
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
// at location 0, from (0, 0) at the lower left to (1, 1); `toClip` turns pixels into clip coordinates.
// Colours come out premultiplied.
struct Brush {
  Brush(std::string name, std::string_view vertexSource, std::string_view fragmentSource,
        VertexLayout instance);

  Engine::Shader Shader;
  VertexLayout Instance;
};

// Shapes from back to front, drawn with as few calls as possible: a shape joins an earlier draw of its kind
// when it covers nothing that lies in between.
class DrawQueue {
 public:
  DrawQueue();

  // `covered` and `clip` are in pixels. `texture` is bound as "image".
  template <class Instance>
  void Add(const Brush& brush, const std::shared_ptr<const Texture>& texture,
           const std::optional<Bounds>& clip, const Bounds& covered, std::span<const Instance> instances) {
    Add(brush, texture, clip, covered, std::as_bytes(instances));
  }

  // Draws everything into the target in use and starts anew.
  void Draw(glm::ivec2 targetSize);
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
  Batch& FindBatch(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                   const std::optional<Bounds>& clip, const Bounds& covered);

  GpuBuffer _corners;
  GpuBuffer _instances;
  Geometry _squares;
  std::vector<Batch> _batches;
  size_t _callCount = 0;
};

}  // namespace Engine
