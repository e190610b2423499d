#pragma once

#include <cstddef>

namespace Engine {

// What the graphics card is asked to do: the numbers that decide whether a phone keeps up.
struct GpuWork {
  size_t DrawCalls = 0;
  size_t Triangles = 0;
  // Bytes written to buffers and textures.
  size_t Uploaded = 0;

  // All work since the program began.
  static GpuWork& Total() {
    static GpuWork total;
    return total;
  }

  GpuWork operator-(const GpuWork& earlier) const {
    return {DrawCalls - earlier.DrawCalls, Triangles - earlier.Triangles, Uploaded - earlier.Uploaded};
  }
};

}  // namespace Engine
