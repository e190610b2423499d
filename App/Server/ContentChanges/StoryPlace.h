#pragma once

#include <string>
#include <vector>

namespace Varnholt::Server {

// Where a player goes on when the story may have changed: the index of a quest, or their number for the end
// of the story. Quests are named by their description keys. `running` is the one that he is on, if any.
//
// Each place gets a point for every quest before it that lies behind him, and loses one for every other. That
// of his quest gets one more, and nothing behind it counts. The most points win, and on a tie the later
// place.
//
// So he stays on his quest or goes back, and that only for new quests that are more than those behind them
// which he has done. If the story lacks his quest, he may also go on further ahead.
size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        const std::string& running);

}  // namespace Varnholt::Server
