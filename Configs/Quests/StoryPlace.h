#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {

// Where a player goes on when the story may have changed. Quests are named by their description keys, and
// places are their indices; that behind the last one is the end of the story. `running` is the quest that he
// is on, if any, and `last` the place that he is not led past: that of his quest, or the end if it is gone.
//
// Each place gets a point for every quest before it that he has done, and loses one for every other. That of
// his quest gets two more. The most points win, and on a tie the earliest place.
//
// So he stays on his quest, or goes back for new ones if they are more than the old ones from there to his,
// his own included. From the end he also goes back for as many.
size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        const std::string& running, size_t last);

}  // namespace Varnholt::Common
