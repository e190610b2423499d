#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// None when there is no such file or it cannot be read.
std::optional<std::string> ReadFile(const std::filesystem::path& file);

enum class PowerCut {
  CostsNothing,
  // Does not wait for the disk.
  MayCostFile,
};

// Gives the file a new content, whole or not at all: whatever happens meanwhile, one finds the old one or the
// new. Throws std::system_error when it does not work, and the old content stays.
void ReplaceFile(const std::filesystem::path& file, std::string_view content,
                 PowerCut powerCut = PowerCut::CostsNothing);

// A folder that one program uses at a time. Throws std::system_error when another one does.
class FolderLock {
 public:
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

 private:
  int _handle;
};

// For a file that cannot be read: keeps it under another name, so that a new one can take its place, and says
// so in the log.
void SetAside(const std::filesystem::path& file, std::string_view reason);

// A free name beside the file, under which it can be kept to find out what happened.
std::filesystem::path NameForDamaged(const std::filesystem::path& file);

}  // namespace Engine
