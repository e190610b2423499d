#pragma once

#include <stdlib.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

namespace Engine {

// A folder of its own for one test, gone with its end.
class TemporaryFolder {
 public:
  explicit TemporaryFolder(const std::filesystem::path& place = std::filesystem::temp_directory_path()) {
    std::string name = (place / "varnholt-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("No temporary folder can be made");
    _path = name;
  }
  ~TemporaryFolder() { std::filesystem::remove_all(_path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  const std::filesystem::path& Path() const { return _path; }

  void Write(const std::filesystem::path& name, const std::string& text) const {
    std::filesystem::create_directories((_path / name).parent_path());
    std::ofstream(_path / name, std::ios::binary) << text;
  }

 private:
  std::filesystem::path _path;
};

}  // namespace Engine
