#pragma once

#include <string>

#include "Configs/Items/RarityType.h"

namespace Engine {
class Text;
class TextArgument;
}  // namespace Engine
namespace Varnholt::Common {
struct GearConfig;
}

// What gear does, in words.
namespace Varnholt::Client {

// "5% more damage"
std::string DescribeGear(const Common::GearConfig& gear, Common::RarityType rarity);
// The same with another value in its place.
std::string DescribeGear(const Common::GearConfig& gear, const Engine::TextArgument& value);

// 5 for 5 % more.
float GetShownBonus(const Common::GearConfig& gear, Common::RarityType rarity);
// "5%", or with a sign for a difference.
std::string FormatGearValue(const Common::GearConfig& gear, const Engine::TextArgument& value);

// "Rare", in the colour of rare things.
void ShowRarity(Engine::Text& text, Common::RarityType rarity);

}  // namespace Varnholt::Client
