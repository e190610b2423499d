#include "Configs/Checks/QuestChecks.h"

#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/Checks/Story.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Common {
namespace {

void PlayStory(const GameConfig& config, Problems& problems) {
  Story story(config);
  std::set<std::string> keys;
  QuestLocator locator = QuestLocator::ZeroLocator();
  while (const QuestConfig* const quest = config.QuestTreeConfig.GetQuestConfig(locator)) {
    const std::string place = fmt::format("QuestTreeConfig: {}", quest->DescriptionKey);
    if (!quest->DescriptionKey.empty() && !keys.insert(quest->DescriptionKey).second)
      problems.Add(place, "another quest has this DescriptionKey, by which saves know it");
    story.Begin(locator);
    for (const FullIdTag& pointer : quest->Pointers) {
      if (const std::string fault = story.FaultOf(pointer); !fault.empty())
        problems.Add(place, "it points at {}, but {}", pointer.ToString(), fault);
    }
    for (const auto& phase : quest->Phases) {
      if (const std::string fault = story.Do(*phase); !fault.empty())
        problems.Add(place, "it cannot be done when it begins: {}", fault);
    }
    story.Take(quest->Rewards);
    config.QuestTreeConfig.GetNextQuest(locator);
  }
  story.CheckEnd(problems);
}

}  // namespace

void CheckStory(const GameConfig& config, Problems& problems) {
  // Types that are missing end it.
  problems.Try("QuestTreeConfig", [&] { PlayStory(config, problems); });
}

}  // namespace Varnholt::Common
