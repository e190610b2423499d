#include "Engine/Services/Local/LocalCloudFiles.h"

#include <fmt/ranges.h>

#include <stdexcept>

#include "Engine/Storage/Files.h"

namespace Engine {
namespace {

std::string NameOf(const CloudFiles::Object& object) {
  return fmt::format("{}", fmt::join(object, "/"));
}

// None where there is no file.
std::optional<std::string> Read(const std::filesystem::path& file) {
  std::optional<std::string> content = ReadFile(file);
  if (!content && std::filesystem::exists(file)) throw std::runtime_error(file.string() + " cannot be read");
  return content;
}

}  // namespace

std::filesystem::path LocalCloudFiles::PathOf(const Object& object) const {
  std::filesystem::path path = _folder;
  for (const std::string& name : object) {
    if (name.empty() || name == "." || name == ".." || name.find_first_of("/\\") != name.npos) {
      throw std::runtime_error(fmt::format("\"{}\" is no name for an object", name));
    }
    path /= name;
  }
  return path;
}

Future<CloudAnswer> LocalCloudFiles::Download(const Object& object, const std::filesystem::path& file) {
  return _calls.Answer<CloudAnswer>("CloudFiles.Download", {{"object", NameOf(object)}},
                                    [this, object, file](const std::string& other) {
                                      std::optional<std::string> content = Read(PathOf(object));
                                      _seen[object] = content;
                                      if (!other.empty()) content = Read(other);
                                      if (!content) return CloudAnswer::NoSuchObject;
                                      ReplaceFile(file, *content);
                                      return CloudAnswer::Done;
                                    });
}

Future<CloudAnswer> LocalCloudFiles::Upload(const Object& object, const std::filesystem::path& file) {
  return _calls.Answer<CloudAnswer>("CloudFiles.Upload", {{"object", NameOf(object)}},
                                    [this, object, file, content = ReadFile(file)](const std::string&) {
                                      if (!content)
                                        throw std::runtime_error(file.string() + " cannot be read");
                                      const std::filesystem::path target = PathOf(object);
                                      std::optional<std::string>& seen = _seen[object];
                                      if (Read(target) != seen) return CloudAnswer::Changed;
                                      std::filesystem::create_directories(target.parent_path());
                                      ReplaceFile(target, *content);
                                      seen = content;
                                      return CloudAnswer::Done;
                                    });
}

Future<CloudAnswer> LocalCloudFiles::Delete(const Object& object) {
  return _calls.Answer<CloudAnswer>(
      "CloudFiles.Delete", {{"object", NameOf(object)}}, [this, object](const std::string&) {
        _seen[object].reset();
        return std::filesystem::remove(PathOf(object)) ? CloudAnswer::Done : CloudAnswer::NoSuchObject;
      });
}

}  // namespace Engine
