#include "KW/BuildParameters/BuildParameters.h"

#include "Engine/Core/Log.h"
#include "Engine/Records/Json.h"

namespace KW {

DESCRIBE(BuildParametersDataInternal, DevelopmentBuild, AllowDebugging, BranchName, BuildNumber, Revision,
         AndroidBuildAppBundle);

std::optional<BuildParametersDataInternal> BuildParametersDataInternal::Read(
    const std::filesystem::path& file) {
  BuildParametersDataInternal parameters;
  const bool isRead = std::filesystem::exists(file) &&
                      Engine::Guard("Build parameters", [&] { Engine::ReadJsonFile(file, parameters); });
  return isRead ? std::optional(parameters) : std::nullopt;
}

}  // namespace KW
