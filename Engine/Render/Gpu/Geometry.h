#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <ranges>
#include <vector>

namespace Engine {

// Bytes on the graphics card.
class GpuBuffer {
 public:
  enum class Use { Vertices, Indices };

  explicit GpuBuffer(Use use = Use::Vertices);
  ~GpuBuffer();
  GpuBuffer(const GpuBuffer&) = delete;
  GpuBuffer& operator=(const GpuBuffer&) = delete;

  // Replaces everything. `isForOneFrame` says that this happens each frame.
  template <std::ranges::contiguous_range Items>
  void Write(const Items& items, bool isForOneFrame = false) {
    Write(std::data(items), std::size(items) * sizeof(*std::data(items)), isForOneFrame);
  }
  void Write(const void* data, size_t size, bool isForOneFrame = false);

  unsigned int Id() const { return _id; }
  Use Kind() const { return _use; }

 private:
  Use _use;
  unsigned int _id = 0;
};

// One input of a vertex shader, at the given location.
struct VertexField {
  enum class Type {
    Float,
    // 0..255, read as 0..1.
    Share,
    // -127..127, read as -1..1.
    SignedShare,
  };

  int Location;
  int Count;
  size_t Offset;
  Type Element = Type::Float;
};

struct VertexLayout {
  size_t Stride;
  std::vector<VertexField> Fields;
  // One element for each instance instead of each vertex.
  bool IsPerInstance = false;
};

enum class Primitive { Triangles, TriangleStrip, Lines };

// Buffers bound together, ready to be drawn.
class Geometry {
 public:
  Geometry();
  ~Geometry();
  Geometry(const Geometry&) = delete;
  Geometry& operator=(const Geometry&) = delete;

  // The buffers must outlive the geometry. `start` skips bytes at the buffer's beginning.
  void SetVertices(const GpuBuffer& buffer, const VertexLayout& layout, size_t start = 0);
  // Indices are 32 bits wide.
  void SetIndices(const GpuBuffer& buffer);

  // `count` is in vertices, or in indices where there are some.
  void Draw(size_t count, size_t first = 0, Primitive primitive = Primitive::Triangles) const;
  void DrawInstances(size_t instances, size_t count, size_t first = 0,
                     Primitive primitive = Primitive::Triangles) const;

 private:
  unsigned int _id = 0;
  bool _hasIndices = false;
  // For each location, whether its field changes with the instance; none where no buffer is bound. Every card
  // has this many locations.
  std::array<std::optional<bool>, 16> _isPerInstance;
};

}  // namespace Engine
