/*
 * Catalogues the content folder once, at construction, and loads files by key from then on. Fill()
 * loads at once, while Load() and LoadAll() only queue a request that RunFrame() finishes through
 * Complete() and Advance(). All of them end in LoadFile(), which shares an asset as long as
 * someone holds it. Loaders receive the Assets and may ask for further files, so LoadFile() can
 * run inside itself. Kinds must be registered before an Assets is constructed, because the
 * catalogues are made only then.
 */
#include "Engine/Assets/Assets.h"

#include <fmt/core.h>

#include <stdexcept>

#include "Engine/Core/Log.h"
#include "Engine/Records/Json.h"
#include "Engine/Records/NearestNames.h"

namespace Engine {
namespace {

// By name, because the order in which modules register says nothing.
std::map<std::string, AssetKind, std::less<>>& AllKinds() {
  // Made on first use, so a kind can be registered during static initialization whichever module
  // comes first.
  static std::map<std::string, AssetKind, std::less<>> kinds;
  return kinds;
}

}  // namespace

bool IsContent(const std::filesystem::path& path) {
  const std::string name = path.filename().string();
  return !name.starts_with('.') && !name.starts_with('#') && !name.ends_with('~');
}

bool RegisterAssetKind(AssetKind kind) {
  // Copied first, because the same call below moves the kind away. A second kind of the same name
  // is not taken, and the result is then false.
  std::string name = kind.Name;
  return AllKinds().emplace(std::move(name), std::move(kind)).second;
}

float CombinedLoad::Fraction() const {
  if (_totalBytes == 0) return 1;
  return static_cast<float>(static_cast<double>(_downloadedBytes) / static_cast<double>(_totalBytes));
}

Assets::Assets(std::filesystem::path contentFolder) : _contentFolder(std::move(contentFolder)) {
  // Without a folder there are no catalogues, so Fill() throws for every kind and Has() finds
  // nothing.
  if (_contentFolder.empty()) return;
  ReadCatalogue();
  ReadAliases();
}

void Assets::ReadCatalogue() {
  for (const auto& [name, kind] : AllKinds()) {
    // A kind without a folder still gets its empty catalogue, so that asking for a key reports a
    // missing key and not an unregistered kind. The catalogue refers to the kind inside the static
    // map, whose entries never move.
    Catalogue& catalogue = _catalogues.emplace_back(Catalogue{kind, {}});
    const std::filesystem::path folder = _contentFolder / kind.Folder;
    if (!std::filesystem::is_directory(folder)) continue;
    const std::filesystem::recursive_directory_iterator end;
    for (std::filesystem::recursive_directory_iterator entry(folder); entry != end; ++entry) {
      const std::filesystem::path& path = entry->path();
      if (!IsContent(path)) {
        // Keeps the walk out of an ignored folder; for a file it changes nothing.
        entry.disable_recursion_pending();
        continue;
      }
      if (!entry->is_regular_file()) continue;
      // Subfolders and extensions are not part of the key: a/Tree.json and b/Tree.png of one kind
      // clash, while Tree.big.json has the key Tree.big.
      const auto [place, isNew] = catalogue.Files.emplace(path.stem(), std::make_shared<File>());
      if (!isNew) {
        throw std::runtime_error(
            fmt::format("{} and {} have the same key", path.string(), place->second->Path.string()));
      }
      place->second->Path = path;
    }
  }
}

// {"prefabs": {"Treee_01_02": "Tree"}}: further keys for files of a folder.
void Assets::ReadAliases() {
  const std::filesystem::path path = _contentFolder / "aliases.json";
  if (!std::filesystem::exists(path)) return;
  std::map<std::string, std::map<std::string, std::string>> folders;
  ReadJsonFile(path, folders);
  for (Catalogue& catalogue : _catalogues) {
    // Aliases come in sorted order and join the same map as the files, so an alias can stand for
    // another one only if that sorts before it.
    for (const auto& [alias, key] : folders[catalogue.Kind.Folder]) {
      const auto found = catalogue.Files.find(key);
      // Fails when the key is unknown, or when the alias is already the key of a file.
      if (found == catalogue.Files.end() || !catalogue.Files.emplace(alias, found->second).second) {
        throw std::runtime_error(
            fmt::format("{}: {}/{} cannot stand for {}", path.string(), catalogue.Kind.Folder, alias, key));
      }
    }
  }
}

const Assets::Catalogue* Assets::Find(std::string_view kind) const {
  for (const Catalogue& catalogue : _catalogues) {
    if (catalogue.Kind.Name == kind) return &catalogue;
  }
  return nullptr;
}

bool Assets::Has(std::string_view kind, const std::string& key) const {
  const Catalogue* const catalogue = Find(kind);
  return catalogue && catalogue->Files.contains(key);
}

bool Assets::Has(const std::string& key) const {
  return std::any_of(_catalogues.begin(), _catalogues.end(),
                     [&](const Catalogue& catalogue) { return catalogue.Files.contains(key); });
}

std::vector<std::string> Assets::Keys(std::string_view kind, const std::filesystem::path& folder) const {
  std::vector<std::string> keys;
  const Catalogue* const catalogue = Find(kind);
  if (!catalogue) return keys;
  const std::filesystem::path wanted = _contentFolder / catalogue->Kind.Folder / folder;
  for (const auto& [key, file] : catalogue->Files) {
    // Compares paths as they are written, and only the direct parent: files in deeper subfolders
    // are left out. Aliases are listed too, under the folder of their file.
    if (folder.empty() || file->Path.parent_path() == wanted) keys.push_back(key);
  }
  return keys;
}

void Assets::Fill(AssetReference& reference, std::string_view kind, const std::string& key) {
  const Catalogue* const catalogue = Find(kind);
  // A logic error, because the program lacks the kind; a missing key below is a mistake in the
  // data.
  if (!catalogue) throw std::logic_error(fmt::format("Nobody has registered the asset kind {}", kind));
  const auto found = catalogue->Files.find(key);
  if (found == catalogue->Files.end()) {
    throw std::runtime_error(fmt::format("There is no {} \"{}\" in {}{}", kind, key, catalogue->Kind.Folder,
                                         TellNearestNames(key, Keys(kind))));
  }
  // Keeps the key that was asked for, even when it is an alias.
  reference.Key = key;
  reference.Asset = LoadFile(catalogue->Kind, *found->second);
}

// Returns the living asset or loads the file anew. Nested loads tell their outcome through
// _hasWrongPart: if A needs B and B is wrong, B's handler reads false and leaves true, so B's
// error is its own while A's is marked as that of a part.
std::shared_ptr<void> Assets::LoadFile(const AssetKind& kind, File& file) {
  if (std::shared_ptr<void> asset = file.Asset.lock()) return asset;
  // Reached when a loader asks, directly or through other files, for the file it is making;
  // without this the calls would never end.
  if (file.IsLoading) throw std::runtime_error(fmt::format("{} contains itself", file.Path.string()));
  file.IsLoading = true;
  // Each file starts with a clean flag; on success the outer file gets its own back.
  const bool hadWrongPart = std::exchange(_hasWrongPart, false);
  try {
    std::shared_ptr<void> asset = kind.Load(*this, file.Path);
    file.Asset = asset;
    file.IsLoading = false;
    _hasWrongPart = hadWrongPart;
    return asset;
  } catch (const std::exception& error) {
    file.IsLoading = false;
    const std::string name = file.Path.string(), text = error.what();
    // Avoids naming a file twice. A wrong part gives a chain from the outside in, such as "A.json:
    // B.json: text".
    const bool isNamed = text.find(name) != std::string::npos;
    throw AssetError(isNamed ? text : name + ": " + text, std::exchange(_hasWrongPart, true));
  }
}

std::shared_ptr<AssetLoad> Assets::Load(const std::string& key,
                                        std::function<void(const AssetLoad&)> completed) {
  const std::shared_ptr<AssetLoad> load = std::make_shared<AssetLoad>();
  load->_key = key;
  load->_completed = std::move(completed);
  // The key is not checked here; an unknown one shows as a failed load after the next RunFrame().
  _loads.push_back(load);
  return load;
}

std::shared_ptr<CombinedLoad> Assets::LoadAll(std::vector<std::string> keys,
                                              std::function<void(const std::string&)> loaded) {
  const std::shared_ptr<CombinedLoad> load = std::make_shared<CombinedLoad>();
  // Must come before the keys are moved away. Three keys of 500 bytes make 1500.
  load->_totalBytes = _simulation.BytesPerKey * static_cast<int64_t>(keys.size());
  load->_keys = std::move(keys);
  load->_loaded = std::move(loaded);
  _combinedLoads.push_back(load);
  return load;
}

void Assets::RunFrame(double frameTime) {
  // Takes the whole list out first, so a load requested by a callback goes into the new list and
  // waits for the next frame.
  for (const std::shared_ptr<AssetLoad>& load : std::exchange(_loads, {})) {
    Complete(*load);
    // Taken out before it is called, so that whatever the callback has captured, perhaps this load
    // itself, is let go afterwards.
    if (load->_completed) Guard("Asset load", [&] { std::exchange(load->_completed, nullptr)(*load); });
  }
  for (const std::shared_ptr<CombinedLoad>& load : std::exchange(_combinedLoads, {})) {
    Advance(*load, frameTime);
    if (!load->IsDone()) _combinedLoads.push_back(load);
  }
}

void Assets::Complete(AssetLoad& load) {
  try {
    if (_simulation.FailingKeys.contains(load._key)) throw std::runtime_error("The download has failed");
    // Gathers the assets of all kinds that have this key; if one of them is wrong, the whole load
    // fails and keeps none.
    for (const Catalogue& catalogue : _catalogues) {
      const auto found = catalogue.Files.find(load._key);
      if (found == catalogue.Files.end()) continue;
      load._assets[catalogue.Kind.Name] = LoadFile(catalogue.Kind, *found->second);
    }
    if (load._assets.empty()) throw std::runtime_error("There is no such key");
    load._status = LoadStatus::Succeeded;
  } catch (const std::exception& error) {
    load._assets.clear();
    load._error = fmt::format("{}: {}", load._key, error.what());
    load._status = LoadStatus::Failed;
  }
}

void Assets::Advance(CombinedLoad& load, double frameTime) {
  const double remaining = static_cast<double>(load._totalBytes - load._downloadedBytes);
  // Never goes beyond the total: with 500 bytes left, a frame of 0.016 s at 1,000,000 bytes per
  // second adds 500, not 16,000. A total of 0 is complete in the first frame.
  load._downloadedBytes += static_cast<int64_t>(std::min(remaining, _simulation.BytesPerSecond * frameTime));
  if (load._downloadedBytes < load._totalBytes) return;
  // All files are loaded in the one frame in which the last bytes arrive. The first failure ends
  // it, though `loaded` may have heard of earlier keys by then.
  for (const std::string& key : load._keys) {
    const std::shared_ptr<AssetLoad> part = std::make_shared<AssetLoad>();
    part->_key = key;
    Complete(*part);
    if (part->Status() == LoadStatus::Failed) {
      load._error = part->Error();
      load._status = LoadStatus::Failed;
      load._loads.clear();
      return;
    }
    load._loads.push_back(part);
    if (load._loaded) Guard("Combined load", [&] { load._loaded(key); });
  }
  // Set after the last callback, so IsDone() is still false inside each of them.
  load._status = LoadStatus::Succeeded;
}

}  // namespace Engine
