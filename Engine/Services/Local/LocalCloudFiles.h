#pragma once

#include <map>
#include <optional>

#include "Engine/Services/CloudFiles.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// Keeps the objects in a folder. Operations: Download (gives the file to deliver instead, such as a save from
// another device), Upload, Delete; each is about the object's names joined by "/".
class LocalCloudFiles final : public CloudFiles {
 public:
  LocalCloudFiles(ServiceCalls& calls, std::filesystem::path folder)
      : _calls(calls), _folder(std::move(folder)) {}

  Future<CloudAnswer> Download(const Object& object, const std::filesystem::path& file) override;
  Future<CloudAnswer> Upload(const Object& object, const std::filesystem::path& file) override;
  Future<CloudAnswer> Delete(const Object& object) override;

 private:
  // Throws when a name could lead out of the folder.
  std::filesystem::path PathOf(const Object& object) const;

  ServiceCalls& _calls;
  std::filesystem::path _folder;
  // What each object held when this device last saw it. None where there was nothing.
  std::map<Object, std::optional<std::string>> _seen;
};

}  // namespace Engine
