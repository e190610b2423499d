#include "Engine/Storage/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <fstream>
#include <system_error>
#include <utility>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

class OpenFile {
 public:
  OpenFile(const std::filesystem::path& path, int flags)
      : _path(path), _handle(open(path.c_str(), flags, 0644)) {
    Check(_handle >= 0);
  }
  ~OpenFile() {
    if (_handle >= 0) close(_handle);
  }
  OpenFile(const OpenFile&) = delete;
  OpenFile& operator=(const OpenFile&) = delete;

  void Write(std::string_view content) {
    while (!content.empty()) {
      const ssize_t written = write(_handle, content.data(), content.size());
      if (written < 0 && errno == EINTR) continue;
      Check(written > 0);
      content.remove_prefix(static_cast<size_t>(written));
    }
  }
  void Flush() { Check(fsync(_handle) == 0); }
  void Close() { Check(close(std::exchange(_handle, -1)) == 0); }

 private:
  void Check(bool hasWorked) const {
    if (!hasWorked) throw std::system_error(errno, std::generic_category(), _path.string());
  }

  const std::filesystem::path& _path;
  int _handle;
};

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
  if (std::filesystem::is_directory(file)) return std::nullopt;
  std::ifstream stream(file, std::ios::binary);
  if (!stream) return std::nullopt;
  std::string content;
  std::array<char, 1 << 16> block;
  while (stream.read(block.data(), block.size()) || stream.gcount() > 0)
    content.append(block.data(), static_cast<size_t>(stream.gcount()));
  if (stream.bad()) return std::nullopt;
  return content;
}

void ReplaceFile(const std::filesystem::path& file, std::string_view content, PowerCut powerCut) {
  std::filesystem::path fresh = file;
  fresh += ".new";
  try {
    OpenFile output(fresh, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC);
    output.Write(content);
    if (powerCut == PowerCut::CostsNothing) output.Flush();
    output.Close();
    std::filesystem::rename(fresh, file);
  } catch (...) {
    std::error_code ignored;
    std::filesystem::remove(fresh, ignored);
    throw;
  }
  if (powerCut == PowerCut::MayCostFile) return;
  // The new name itself reaches the disk with its folder.
  const std::filesystem::path folder = file.has_parent_path() ? file.parent_path() : ".";
  OpenFile(folder, O_RDONLY | O_DIRECTORY | O_CLOEXEC).Flush();
}

FolderLock::FolderLock(const std::filesystem::path& folder)
    : _handle(open((folder / "InUse.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644)) {
  if (_handle >= 0 && flock(_handle, LOCK_EX | LOCK_NB) == 0) return;
  const int error = errno;
  if (_handle >= 0) close(_handle);
  throw std::system_error(error, std::generic_category(), folder.string() + " is in use");
}

FolderLock::~FolderLock() {
  close(_handle);
}

void SetAside(const std::filesystem::path& file, std::string_view reason) {
  const std::filesystem::path aside = NameForDamaged(file);
  std::error_code error;
  std::filesystem::rename(file, aside, error);
  const std::string fate =
      error ? "cannot be moved away: " + error.message() : "was kept as " + aside.string();
  Log::Error("{} cannot be read ({}) and {}", file.string(), reason, fate);
}

std::filesystem::path NameForDamaged(const std::filesystem::path& file) {
  std::filesystem::path name = file;
  name += ".damaged";
  for (int i = 2; std::filesystem::exists(name); ++i) {
    name = file;
    name += ".damaged" + std::to_string(i);
  }
  return name;
}

}  // namespace Engine
