/*
 * Hands out runs of neighbouring pieces in one texture. Add looks for the first free run, marks it
 * and writes it row by row, while Remove just clears the marks. Growing doubles the height and
 * keeps the width, so the numbers given out before still lead to the same texels.
 */
#include "Engine/Render/World/TriangleStore.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr int PieceWidth = static_cast<int>(TriangleStore::PieceSize);
// Each card can have textures of 2048 × 2048.
constexpr int PiecesInRow = 2048 / PieceWidth;

std::unique_ptr<RenderTarget> MakeTarget(int height) {
  return std::make_unique<RenderTarget>(
      glm::ivec2(PiecesInRow * PieceWidth, height),
      RenderTarget::Options{.Format = PixelFormat::Words, .HasDepth = false});
}

}  // namespace

TriangleStore::TriangleStore(int height)
    : _isTaken(static_cast<size_t>(PiecesInRow) * height), _corners(MakeTarget(height)) {}

size_t TriangleStore::Add(std::vector<Corner> corners) {
  const size_t pieceCount = (corners.size() + PieceSize - 1) / PieceSize;
  corners.resize(pieceCount * PieceSize);
  const size_t first = FindRoom(pieceCount);
  std::fill_n(_isTaken.begin() + static_cast<ptrdiff_t>(first), pieceCount, true);
  for (size_t done = 0; done < pieceCount;) {
    const glm::ivec2 place = PlaceOf(first + done);
    // A run may go on in the next row, but one write covers a single row. Five pieces from number
    // 32 on are written as two at the end of row 0 and three in row 1, as a row holds 34.
    const size_t inRow = std::min(pieceCount - done, static_cast<size_t>(PiecesInRow - place.x / PieceWidth));
    _corners->GetTexture().Write(place, {static_cast<int>(inRow) * PieceWidth, 1},
                                 &corners[done * PieceSize]);
    done += inRow;
  }
  return first;
}

void TriangleStore::Remove(size_t firstPiece, size_t pieceCount) {
  std::fill_n(_isTaken.begin() + static_cast<ptrdiff_t>(firstPiece), pieceCount, false);
}

glm::ivec2 TriangleStore::PlaceOf(size_t piece) {
  const int number = static_cast<int>(piece);
  // Piece 35 is the second of row 1, so its first corner is at texel 60 of that row.
  return {number % PiecesInRow * PieceWidth, number / PiecesInRow};
}

size_t TriangleStore::FindRoom(size_t pieceCount) {
  for (;; Grow()) {
    const auto found = std::search_n(_isTaken.begin(), _isTaken.end(), pieceCount, false);
    // A count of 0 gives piece 0 at once. Otherwise the store grows until the free run is long
    // enough.
    if (found != _isTaken.end() || pieceCount == 0) return static_cast<size_t>(found - _isTaken.begin());
  }
}

void TriangleStore::Grow() {
  std::unique_ptr<RenderTarget> larger = MakeTarget(_corners->Size().y * 2);
  // Copied before the old target is released by the assignment below. A texture taken from
  // GetTexture before an Add may therefore be gone after it.
  _corners->CopyTo(larger->GetTexture(), {0, 0});
  _corners = std::move(larger);
  _isTaken.resize(_isTaken.size() * 2);
}

}  // namespace Engine
