#pragma once

#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "Engine/Render/Gpu/GpuWork.h"
#include "Engine/Render/Ui/IconPainter.h"
#include "Engine/Render/Ui/PictureBrush.h"

namespace Engine {

// A drawn icon. It is larger than the image that shows it, because its outline lies outside.
struct Icon {
  TexturePart Part;
  // The icon's side in relation to that of the image.
  float Side = 1;
};

// The icons seen so far, in four sizes: for buttons and counters, for cards, for the heads of windows, and
// for pictures that fill a screen.
class IconAtlas {
 public:
  // Palette and screen size decide about the looks of all icons: a change of either draws them anew.
  void BeginFrame(std::shared_ptr<const Palette> palette, glm::ivec2 screenSize);

  // The icon for an image that is `width` units wide; one that grows or bounces keeps its icon. A new icon is
  // drawn first, into a target of its own. When many are new, as in a window that opens, or the frame has
  // drawn much already, some have to wait for the next frames, so that no frame takes long.
  std::optional<Icon> Find(const std::shared_ptr<const Sprite>& sprite, float width);
  // Whether an icon had to wait since this was last asked.
  bool TakeHasWaited() { return std::exchange(_hasWaited, false); }

 private:
  struct Cells {
    // The sizes of the model and of its outline, in units of the interface.
    float Size, Outline;
    // The largest image that its icons are good enough for.
    float LargestImage;
    // How many icons stand in a row of a page, and how many rows there are.
    int PageSide;
    std::map<std::shared_ptr<const Sprite>, Icon> Icons;
    // The page that has room left.
    std::shared_ptr<Texture> Page = nullptr;
    int UsedCount = 0;
  };

  bool HasTimeToDraw() const;
  Icon Draw(const Sprite& sprite, Cells& cells);

  IconPainter _painter;
  std::shared_ptr<const Palette> _palette;
  float _scale = 0;
  // What the graphics card had done before this frame.
  GpuWork _workBefore;
  bool _hasWaited = false;
  Cells _all[4] = {{96, 4, 96, 6}, {160, 5, 200, 6}, {300, 5, 375, 3}, {760, 7, 1080, 1}};
};

}  // namespace Engine
