#include "Configs/Quests/StoryPlace.h"

#include <algorithm>

namespace Varnholt::Common {

size_t FindPlaceInStory(const std::vector<std::string>& story, const std::vector<std::string>& done,
                        const std::string& running, size_t last) {
  std::vector<int> points{0};
  for (size_t place = 0; place < last; ++place)
    points.push_back(points.back() + (std::ranges::count(done, story[place]) ? 1 : -1));
  if (last < story.size() && story[last] == running) points.back() += 2;
  return static_cast<size_t>(std::ranges::max_element(points) - points.begin());
}

}  // namespace Varnholt::Common
