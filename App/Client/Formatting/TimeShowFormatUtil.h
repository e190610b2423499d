#pragma once

#include <string>

#include "Engine/Core/DateTime.h"

namespace Varnholt::Client {

struct TimeShowFormatUtil {
  // "1d 4h", "05m 09s": at most so many parts, the largest first. Empty parts are left out, but for the
  // seconds.
  static std::string GetTimeString(float seconds, int maxParts);
  // "7 Mar 2025, 14:05"
  static std::string GetDateString(Engine::DateTime time);
};

}  // namespace Varnholt::Client
