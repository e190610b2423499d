#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace Engine {
class Record;
}

namespace KW {

// What the build notes about itself, for those who wonder which game they are looking at.
struct BuildParametersDataInternal {
  static const Engine::Record& Description();

  bool DevelopmentBuild = false;
  bool AllowDebugging = false;
  std::string BranchName;
  int BuildNumber = 0;
  std::string Revision;
  bool AndroidBuildAppBundle = false;

  // None when the build has noted nothing.
  static std::optional<BuildParametersDataInternal> Read(const std::filesystem::path& file);
};

}  // namespace KW
