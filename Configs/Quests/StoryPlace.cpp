#include "Configs/Quests/StoryPlace.h"

#include <algorithm>

namespace Varnholt::Common {

size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        size_t running) {
  size_t best = 0;
  int most = 0;
  int points = 0;
  for (size_t place = 0; place <= running; ++place) {
    if (place == running) points += place < story.size() ? 1 : -1;
    if (points >= most) {
      most = points;
      best = place;
    }
    if (place < running) points += std::ranges::count(done, story[place]) ? 1 : -1;
  }
  return best;
}

}  // namespace Varnholt::Common
