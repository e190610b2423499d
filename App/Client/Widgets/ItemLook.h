#pragma once

#include <string>

namespace Engine {
class Image;
}
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Client {

// What the item looks like. Gear lies on the colour of its rarity, if the image has a `Slab` to lie on.
void ShowPicture(Engine::Image& image, const Common::ItemAmount& item);
// How many there are, behind the sign: "x10". Empty for what is not counted, such as a tool.
std::string FormatCount(const Common::ItemAmount& item, const std::string& sign = "");

}  // namespace Varnholt::Client
