#include "App/Server/ContentChanges/StoryPlace.h"

#include <algorithm>

namespace Varnholt::Server {

size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        const std::string& running) {
  size_t best = 0;
  int most = 0;
  int points = 0;
  for (size_t place = 0; place <= story.size(); ++place) {
    const bool isHis = place < story.size() && story[place] == running;
    if (points + isHis >= most) {
      most = points + isHis;
      best = place;
    }
    if (isHis) break;
    if (place < story.size()) points += std::ranges::count(done, story[place]) ? 1 : -1;
  }
  return best;
}

}  // namespace Varnholt::Server
