#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "Engine/Core/Future.h"

namespace Engine {

enum class CloudAnswer { Done, NoSuchObject, Changed };

// Files that are kept for the player elsewhere. An object is named by its folders and itself, such as
// {"users", userId, "TestSave.db"}.
//
// 1. Operations on one object run in the order of the calls.
// 2. An upload replaces the object whole or not at all; a download that fails or is cancelled leaves no file.
// 3. An upload replaces only what this device has last seen there: what it has downloaded, uploaded or found
// missing. When there is something else by now, it answers Changed and leaves it alone.
// 4. A cancelled operation still tells its end.
//
// Whoever sends saves over a network may pack them: that makes them 18 times smaller (Engine/Storage/Gzip.h).
class CloudFiles {
 public:
  using Object = std::vector<std::string>;

  virtual ~CloudFiles() = default;

  virtual Future<CloudAnswer> Download(const Object& object, const std::filesystem::path& file) = 0;
  // The file as it is at this moment.
  virtual Future<CloudAnswer> Upload(const Object& object, const std::filesystem::path& file) = 0;
  virtual Future<CloudAnswer> Delete(const Object& object) = 0;
};

}  // namespace Engine
