#pragma once

#include <string>
#include <vector>

namespace Engine {
struct Language;
}

namespace Varnholt::Common {

struct GameConfig;

// Whether the language has every text that the design data name: a line for each that it lacks.
std::vector<std::string> CheckTexts(const GameConfig& config, const Engine::Language& language);

}  // namespace Varnholt::Common
