#pragma once

#include <deque>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <string>
#include <vector>

#include "Engine/Records/JsonValue.h"

namespace Engine {

// What the services were asked, a line of JSON each:
//
//   {"time":"2025-01-01T12:00:05Z","service":"AdMediation","call":"Load","parameters":{"unit":"rewarded"}}
//
// May be used from any thread, also by a listener of the log; so it never writes there itself.
class ServiceLog {
 public:
  // Begins the file anew. Without a name only the latest lines are kept, in memory.
  explicit ServiceLog(const std::filesystem::path& file);

  void SetTime(DateTime now);
  // `operation` is the service and the call, such as "AdMediation.Load".
  void Write(const std::string& operation, JsonValue::Object parameters);

  // The latest lines that belong to an operation, or to a whole service.
  std::vector<std::string> Lines(const std::string& operation) const;

 private:
  struct Entry {
    std::string Operation;
    std::string Line;
  };

  mutable std::mutex _lock;
  std::ofstream _file;
  DateTime _now;
  std::deque<Entry> _latest;
};

}  // namespace Engine
