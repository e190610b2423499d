#pragma once

#include <string>
#include <vector>

namespace Engine {

class SceneObject;
struct Screen;

// What a player would see at once of the interface, a line each: texts that are cut off, touch
// each other, leave the slab that they stand on, are half covered, or lie below the notch or an ad's banner;
// rows that are longer than their place; pictures and slabs that leave their panel; and buttons that a thumb
// would miss. What lies behind the shade of a window does not count. Labels on the map may be covered or cut
// off by the screen, for the hero walks on.
std::vector<std::string> FindLayoutFlaws(SceneObject& root, const Screen& screen);

}  // namespace Engine
