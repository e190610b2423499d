#pragma once

#include <vector>

#include "App/Common/Saves/PlayerSaves.h"

namespace Varnholt::Server {

// Seconds of play since the quest began. The times come in order; between the end of one stay in the game and
// the start of the next nobody played.
float CalculateQuestTime(const std::vector<Common::GameTimeSerializable>& times, Engine::DateTime questStart);

}  // namespace Varnholt::Server
