#include "Configs/Sections.h"

#include <fmt/core.h>

#include <set>

#include "Engine/Assets/AssetResolver.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Varnholt::Common {
namespace {

void ReadSection(const std::filesystem::path& file, const Engine::Record& record, void* object,
                 Engine::AssetResolver& names) {
  const Engine::Field* const section = record.Find(file.stem().string());
  if (!section) throw Engine::JsonError(fmt::format("{}: there is no such section", file.string()));
  const Engine::JsonValue json = Engine::ParseJsonFile(file);
  Engine::JsonReader reader(file.string(), json, Engine::JsonForm::Design, &names);
  reader.Read(json, section->ValueType(), section->In(object));
  reader.ThrowFaults();
}

}  // namespace

void Faults::Throw() const {
  if (!_all.empty()) throw Engine::JsonError(_all);
}

void ReadSections(Engine::Assets& assets, std::string_view folder, const Engine::Record& record, void* object,
                  Faults& faults) {
  const std::filesystem::path path = assets.ContentFolder() / folder;
  if (!std::filesystem::is_directory(path)) return;
  Engine::AssetResolver names(assets);
  const std::filesystem::directory_iterator files(path);
  for (const std::filesystem::path& file : std::set<std::filesystem::path>(begin(files), end(files))) {
    if (Engine::IsContent(file)) faults.Collect([&] { ReadSection(file, record, object, names); });
  }
}

}  // namespace Varnholt::Common
