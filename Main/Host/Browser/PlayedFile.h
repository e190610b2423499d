#pragma once

#include <filesystem>
#include <memory>
#include <string>

namespace Varnholt {

class Host;
class PlayScript;

// A script that plays beside the player's own touches: the page's tests write one and ask how it went.
class PlayedFile {
 public:
  static PlayedFile& Current();

  void Begin(const std::filesystem::path& file);
  void BeginFrame(Host& host);
  // "playing", "done", or "error: " and what could not be done.
  const std::string& State() const { return _state; }

 private:
  std::unique_ptr<PlayScript> _script;
  std::string _state = "done";
};

}  // namespace Varnholt
