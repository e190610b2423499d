#pragma once

#include "Engine/Render/Ui/DrawQueue.h"
#include "Engine/Render/Ui/GlyphAtlas.h"

namespace Engine {

struct PaintedText;
struct Paper;

// Draws texts of any size from the atlas of glyphs. Thickening, outline and shadow all move the edge outwards
// in the same distance field.
class TextBrush {
 public:
  TextBrush();
  void Paint(const PaintedText& text, const Paper& paper, DrawQueue& queue);

 private:
  Brush _brush;
  GlyphAtlas _atlas;
};

}  // namespace Engine
