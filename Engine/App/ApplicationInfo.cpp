#include "Engine/App/ApplicationInfo.h"

#include <fmt/core.h>

#include <cctype>
#include <charconv>
#include <random>

#include "Engine/Storage/KeyValueStore.h"
#include "Engine/Text/Localization.h"

namespace Engine {
namespace {

const std::string DeviceIdKey = "Engine.DeviceId";

std::string MakeDeviceId() {
  std::random_device chance;
  std::string id;
  for (int i = 0; i < 4; ++i) id += fmt::format("{:08x}", chance());
  return id;
}

// "de-AT" belongs to AT.
std::string RegionOf(const std::vector<std::string>& languages) {
  for (const std::string& code : languages) {
    const std::string region = code.substr(code.rfind('-') + 1);
    if (region.size() == 2 && region.size() < code.size() && std::isupper(region[0])) return region;
  }
  return "US";
}

}  // namespace

int ApplicationInfo::BuildNumber() const {
  const std::string_view last = std::string_view(Version).substr(Version.rfind('.') + 1);
  int number = 0;
  const auto [end, error] = std::from_chars(last.data(), last.data() + last.size(), number);
  return error == std::errc() && end == last.data() + last.size() ? number : 0;
}

void ApplicationInfo::AskDevice(KeyValueStore& memory) {
  DeviceId = memory.GetText(DeviceIdKey);
  if (DeviceId.empty()) memory.SetText(DeviceIdKey, DeviceId = MakeDeviceId());
  Region = RegionOf(DeviceLanguages());
}

}  // namespace Engine
