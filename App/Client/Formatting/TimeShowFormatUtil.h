#pragma once

#include <string>

namespace Varnholt::Client {

struct TimeShowFormatUtil {
  // "1d 4h", "05m 09s": at most so many parts, the largest first. Empty parts are left out, but for the
  // seconds.
  static std::string GetTimeString(float seconds, int maxParts);
};

}  // namespace Varnholt::Client
