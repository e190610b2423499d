#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {

// Where a player goes on when the story may have changed. Quests are named by their description keys, and
// places are their indices; that behind the last one is the end of the story. `running` is the place of the
// quest that he is on, or the end if he is on none that the story has.
//
// Each place gets a point for every quest before it that he has done, and loses one for every other. That of
// his quest gets one more, the end gets one less, and no later place counts. The most points win, and on a
// tie the later place.
//
// So he stays on his quest, or goes back for new ones if they are more than the old ones from there to his,
// his own included. From the end he also goes back for as many.
size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        size_t running);

}  // namespace Varnholt::Common
