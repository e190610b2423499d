#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Assets/AssetRef.h"

namespace Engine {

class Assets;

// Whether this file or folder is part of the content. Editors and systems leave copies and notes of their own
// beside it: their names begin with a dot or "#", or end in "~".
bool IsContent(const std::filesystem::path& path);

// A file that cannot be loaded.
class AssetError : public std::runtime_error {
 public:
  AssetError(const std::string& text, bool isOfPart) : std::runtime_error(text), IsOfPart(isOfPart) {}

  // The mistake is in another file, which this one needs.
  const bool IsOfPart;
};

// Where the assets of one kind lie and how they are made. A kind is registered in the .cpp of its class:
//
//   const bool isRegistered = Engine::RegisterAssetKind<Sound>("sounds", [](Assets& assets, const path& file)
//   {...});
struct AssetKind {
  std::string Name;
  // Below the content folder, subfolders included. A file's key is its name without the extension.
  std::string Folder;
  // Throws when the file is wrong; the caller adds the file's name to the message.
  std::function<std::shared_ptr<void>(Assets& assets, const std::filesystem::path& file)> Load;
};

bool RegisterAssetKind(AssetKind kind);

template <class T, class LoadFile>
bool RegisterAssetKind(std::string folder, LoadFile load) {
  return RegisterAssetKind({std::string(T::AssetKind), std::move(folder),
                            [load](Assets& assets, const std::filesystem::path& file) {
                              return std::shared_ptr<void>(std::shared_ptr<T>(load(assets, file)));
                            }});
}

enum class LoadStatus { None = 0, Succeeded = 1, Failed = 2 };

// A load that was asked for. The assets stay while someone holds them, this load included: dropping it lets
// go.
class AssetLoad {
 public:
  const std::string& Key() const { return _key; }
  LoadStatus Status() const { return _status; }
  const std::string& Error() const { return _error; }

  // The asset, or none when the key names nothing of that kind.
  template <class T>
  AssetRef<T> Get() const {
    AssetRef<T> asset;
    asset.Key = _key;
    if (const auto found = _assets.find(T::AssetKind); found != _assets.end()) asset.Asset = found->second;
    return asset;
  }

 private:
  friend class Assets;

  std::string _key;
  LoadStatus _status = LoadStatus::None;
  std::string _error;
  std::map<std::string, std::shared_ptr<void>, std::less<>> _assets;
  std::function<void(const AssetLoad&)> _completed;
};

// Several keys that are loaded as one, with the progress that a loading screen shows.
class CombinedLoad {
 public:
  int64_t TotalBytes() const { return _totalBytes; }
  int64_t DownloadedBytes() const { return _downloadedBytes; }
  // 1 when there was nothing to load.
  float Fraction() const;
  // Done and the final status appear together.
  bool IsDone() const { return _status != LoadStatus::None; }
  LoadStatus Status() const { return _status; }
  const std::string& Error() const { return _error; }

 private:
  friend class Assets;

  std::vector<std::string> _keys;
  std::function<void(const std::string& key)> _loaded;
  int64_t _totalBytes = 0;
  int64_t _downloadedBytes = 0;
  LoadStatus _status = LoadStatus::None;
  std::string _error;
  std::vector<std::shared_ptr<AssetLoad>> _loads;
};

// Lets a developer see what a player with a slow or broken connection sees.
struct DownloadSimulation {
  // How much each key seems to download. 0 means that everything is there already.
  int64_t BytesPerKey = 0;
  double BytesPerSecond = 1'000'000;
  std::set<std::string> FailingKeys;
};

// Everything that is loaded by key. The keys are those of the catalogue over the content folder; a key is
// never turned into a path. One key may name an asset of each kind.
//
// 1. An asset is loaded once, shared by all who hold it, and leaves with the last of them.
// 2. Load() answers in a later frame step, in order of asking, never inside the call.
class Assets {
 public:
  explicit Assets(std::filesystem::path contentFolder);

  const std::filesystem::path& ContentFolder() const { return _contentFolder; }

  // The asset at once, for data that name other data. Throws when it is missing or wrong.
  template <class T>
  AssetRef<T> Get(const std::string& key) {
    AssetRef<T> asset;
    Fill(asset, T::AssetKind, key);
    return asset;
  }
  void Fill(AssetReference& reference, std::string_view kind, const std::string& key);
  bool Has(std::string_view kind, const std::string& key) const;
  // Whether the key names anything.
  bool Has(const std::string& key) const;
  // The sorted keys of a kind, all or those in one folder below the kind's own.
  std::vector<std::string> Keys(std::string_view kind, const std::filesystem::path& folder = {}) const;

  std::shared_ptr<AssetLoad> Load(const std::string& key,
                                  std::function<void(const AssetLoad&)> completed = nullptr);
  // `loaded` hears of each asset.
  std::shared_ptr<CombinedLoad> LoadAll(std::vector<std::string> keys,
                                        std::function<void(const std::string& key)> loaded = nullptr);
  DownloadSimulation& Simulation() { return _simulation; }

  // Finishes what was asked for before this frame.
  void RunFrame(double frameTime);

 private:
  struct File {
    std::filesystem::path Path;
    std::weak_ptr<void> Asset;
    bool IsLoading = false;
  };
  struct Catalogue {
    const AssetKind& Kind;
    // Aliases share a file.
    std::map<std::string, std::shared_ptr<File>> Files;
  };

  void ReadCatalogue();
  void ReadAliases();
  const Catalogue* Find(std::string_view kind) const;
  std::shared_ptr<void> LoadFile(const AssetKind& kind, File& file);
  void Complete(AssetLoad& load);
  void Advance(CombinedLoad& load, double frameTime);

  std::filesystem::path _contentFolder;
  std::vector<Catalogue> _catalogues;
  // Whether something that the file needs that is being loaded could not be loaded itself.
  bool _hasWrongPart = false;
  DownloadSimulation _simulation;
  std::vector<std::shared_ptr<AssetLoad>> _loads;
  std::vector<std::shared_ptr<CombinedLoad>> _combinedLoads;
};

}  // namespace Engine
