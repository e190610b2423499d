#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <vector>

#include "Engine/Render/Gpu/RenderTarget.h"

namespace Engine {

// The triangles of all painted meshes, in a texture of the graphics card and in pieces of one size. A vertex
// shader looks its corner up there, so one call can draw any number of models that have nothing in common.
class TriangleStore {
 public:
  // Four words that only the shader understands.
  using Corner = std::array<uint32_t, 4>;
  // The corners of twenty triangles, because all round things consist of a multiple of twenty.
  static constexpr size_t PieceSize = 60;

  // Begins with so many rows of 680 triangles, and grows.
  explicit TriangleStore(int height = 64);

  // Fills the last piece up with corners that draw nothing. Gives the number of the first piece.
  size_t Add(std::vector<Corner> corners);
  void Remove(size_t firstPiece, size_t pieceCount);
  // The texel with a piece's first corner. The others follow in its row.
  static glm::ivec2 PlaceOf(size_t piece);

  const Texture& GetTexture() const { return _corners->GetTexture(); }

 private:
  size_t FindRoom(size_t pieceCount);
  void Grow();

  std::vector<bool> _isTaken;
  // A render target, because the card can copy from one when the store grows.
  std::unique_ptr<RenderTarget> _corners;
};

}  // namespace Engine
