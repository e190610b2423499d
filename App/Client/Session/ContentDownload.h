#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "Engine/Assets/Assets.h"

namespace Varnholt::Client {

// "999b", "2.345 Kb", "1.500 Mb"
std::string FormatBytes(int64_t bytes);

// Content that is fetched while the loading screen shows how far it is.
class ContentDownload {
 public:
  void Start(std::vector<std::string> keys);
  // To be called once a frame. Gives null until the download is over, and then the load, once: the assets
  // stay as long as someone keeps it.
  std::shared_ptr<Engine::CombinedLoad> Update();

 private:
  std::shared_ptr<Engine::CombinedLoad> _load;
  // Files that are already there need no bar of their own.
  bool _isShown = false;
  float _progressBefore = 0;
};

}  // namespace Varnholt::Client
