#include "App/Server/Quests/QuestTime.h"

#include <algorithm>

namespace Varnholt::Server {

using namespace Common;

float CalculateQuestTime(const std::vector<GameTimeSerializable>& times, Engine::DateTime questStart) {
  double seconds = 0;
  for (size_t i = 1; i < times.size(); ++i) {
    if (times[i].TimeType == GameTimeType::Start) continue;
    const Engine::DateTime from = std::max(times[i - 1].Time, questStart);
    seconds += std::max(0.0, (times[i].Time - from).Seconds());
  }
  return static_cast<float>(seconds);
}

}  // namespace Varnholt::Server
