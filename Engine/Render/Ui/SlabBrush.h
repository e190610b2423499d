#pragma once

#include "Engine/Render/Ui/DrawQueue.h"

namespace Engine {

struct PaintedSlab;
struct Paper;

// Draws slabs with all their parts in one go. The inside of a large slab, where nothing but its face is seen,
// goes through a shader of its own that costs next to nothing.
class SlabBrush {
 public:
  SlabBrush();
  void Paint(const PaintedSlab& slab, const Paper& paper, DrawQueue& queue) const;

 private:
  Brush _edges;
  Brush _inside;
};

}  // namespace Engine
