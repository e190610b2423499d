#pragma once

#include <string>

#include "Configs/Items/RarityType.h"

namespace Engine {
class Text;
class TextArgument;
struct Color;
}  // namespace Engine
namespace Varnholt::Common {
struct GearConfig;
}

// What gear does, in words.
namespace Varnholt::Client {

// "5% more damage"
std::string DescribeGear(const Common::GearConfig& gear, Common::RarityType rarity);
// The same text with another value in place of the gear's own.
std::string DescribeGear(const Common::GearConfig& gear, const Engine::TextArgument& value);

// Percents count as whole numbers: 5 for "5%", also for "5% slower".
float GetShownBonus(const Common::GearConfig& gear, Common::RarityType rarity);
// "5%", or "+5%" for a difference.
std::string FormatGearValue(const Common::GearConfig& gear, const Engine::TextArgument& value);

// "Rare", in the colour of rare things.
void ShowRarity(Engine::Text& text, Common::RarityType rarity);
std::string GetRarityName(Common::RarityType rarity);
Engine::Color GetRarityColor(Common::RarityType rarity);
// "Rare 15%", where the chance is 0.15.
std::string DescribeRarityChance(Common::RarityType rarity, float chance);

}  // namespace Varnholt::Client
