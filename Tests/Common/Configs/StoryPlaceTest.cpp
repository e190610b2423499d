#include "Configs/Quests/StoryPlace.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Varnholt::Common {
namespace {

// Each letter is a quest.
std::vector<std::string> Quests(std::string_view letters) {
  std::vector<std::string> quests;
  for (const char letter : letters) quests.emplace_back(1, letter);
  return quests;
}

TEST(StoryPlace, IsWhereTheStoryFitsBestWhatIsDone) {
  struct Case {
    const char* What;
    const char* Story;
    const char* Done;
    const char* Running;
    // Empty at the end of the story.
    const char* Place;
  };
  for (const Case& c : {
           Case{"a new player", "abcdef", "", "a", "a"},
           {"no change", "abcdef", "ab", "c", "c"},
           {"one new quest behind him", "abxcdef", "ab", "c", "c"},
           {"two of them", "abxycdef", "ab", "c", "x"},
           {"the one behind him is gone", "acdef", "ab", "c", "c"},
           {"his quest is gone", "abdef", "ab", "c", "d"},
           {"his quest has moved ahead", "abdefc", "ab", "c", "d"},
           {"his quest has moved back", "cabdef", "ab", "c", "c"},
           {"another last quest", "abcdeg", "abcdef", "", "g"},
           {"the last two are gone", "abcd", "abcde", "f", ""},
           {"a new planet before the last quest", "abcdexyf", "abcde", "f", "x"},
           {"the same after the end", "abcdexyf", "abcdef", "", "x"},
           {"a single new quest after the end", "abcdexf", "abcdef", "", "x"},
           {"his quest there is gone, and one is left", "abcdexzf", "abcdefx", "y", "z"},
           {"a new planet in the middle", "abwxyzcdef", "abcd", "e", "w"},
           {"he has got on there", "abwxyzcdef", "abwxycd", "z", "z"},
           {"one new quest far behind him there", "anbwxyzcdef", "abwxcde", "y", "y"},
           {"that is taken back", "abcdef", "abwxcd", "y", "e"},
           {"fewer new ones than he has done behind them", "abxycdef", "abcde", "f", "f"},
           {"the planet is not known on this device", "abcdef", "abcdefxy", "z", ""},
           {"nothing is as it was", "uvw", "abc", "d", "u"},
       }) {
    const std::vector<std::string> story = Quests(c.Story);
    const auto last = std::ranges::find(story, c.Running) - story.begin();
    const size_t place = FindPlaceInStory(story, Quests(c.Done), c.Running, static_cast<size_t>(last));
    EXPECT_EQ(place < story.size() ? story[place] : "", c.Place) << c.What;
  }
}

}  // namespace
}  // namespace Varnholt::Common
