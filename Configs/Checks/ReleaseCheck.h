#pragma once

#include <string>
#include <vector>

namespace Varnholt::Common {

struct GameConfig;

// What the last release has and the new one lacks, by place.
struct MissingIds {
  // Players have paid or bought something there, and only its id leads to that.
  std::vector<std::string> Lost;
  // Nobody is poorer without it.
  std::vector<std::string> Gone;
};
MissingIds FindMissingIds(const GameConfig& config, const GameConfig& lastRelease);

// The new quests that nobody sees who had finished the story of the last release.
std::vector<std::string> FindSkippedQuests(const GameConfig& config, const GameConfig& lastRelease);

// The quests that have moved from ahead of players to behind them, each with the quests that these are on.
std::vector<std::string> FindMovedQuests(const GameConfig& config, const GameConfig& lastRelease);

}  // namespace Varnholt::Common
