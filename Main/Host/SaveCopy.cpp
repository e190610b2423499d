#include "Main/Host/SaveCopy.h"

#include <charconv>
#include <stdexcept>
#include <vector>

#include "App/Game/CloudSaves/CloudSaveChoice.h"
#include "App/Game/CloudSaves/PurchaseMerge.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/Records/ByteStream.h"
#include "Engine/Storage/Base64.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/Files.h"
#include "Engine/Storage/Gzip.h"
#include "Main/Host/DeviceClock.h"

namespace Varnholt {
namespace {

using Path = std::filesystem::path;
using Server::StorageManager;

constexpr const char* CountFile = "Copies";
// This log is only for whoever watches this run, so copies leave it out.
constexpr const char* ServiceLog = "ServiceCalls.jsonl";

struct Copy {
  int Count = 0;
  std::vector<std::string> Names, Contents;

  template <class Stream>
  void Pass(Stream& stream) {
    stream(Count, Names, Contents);
  }
};

int CountCopies(const Path& folder) {
  const std::string text = Engine::ReadFile(folder / CountFile).value_or("");
  int count = 0;
  std::from_chars(text.data(), text.data() + text.size(), count);
  return count;
}

Copy Unpack(std::string_view text) {
  const std::optional<std::string> packed = Engine::FromBase64(text);
  if (!packed) throw std::runtime_error("This is no copy of a save");
  const std::string bytes = Engine::Gunzip(*packed);
  Engine::ByteReader reader(bytes);
  Copy copy;
  copy.Pass(reader);
  if (copy.Names.size() != copy.Contents.size()) throw std::runtime_error("The copy of the save lacks files");
  return copy;
}

void Write(const Copy& copy, const Path& folder) {
  for (size_t i = 0; i < copy.Names.size(); ++i) {
    const Path file = (folder / copy.Names[i]).lexically_normal();
    if (file.lexically_relative(folder).string().starts_with(".."))
      throw std::runtime_error("The copy leaves its folder");
    std::filesystem::create_directories(file.parent_path());
    Engine::ReplaceFile(file, copy.Contents[i], Engine::PowerCut::MayCostFile);
  }
}

// The file that the game would go on from.
Path SaveIn(const Path& folder) {
  const Path file = folder / StorageManager::FileName;
  return Engine::IsDocumentFileSound(file) ? file : folder / StorageManager::BackupName;
}

// Whether the player goes on with the copy. If both have gone on, the better one gets what was bought in the
// other, which stays beside it.
bool ChooseCopy(const Path& copyFolder, const Path& folder) {
  Engine::Clock clock;
  const DeviceClock now(clock);
  const Path copyFile = SaveIn(copyFolder), saveFile = SaveIn(folder);
  const std::optional<SaveSummary> copy = SummarizeSave(copyFile, clock),
                                   save = SummarizeSave(saveFile, clock);
  if (!copy || !save) return copy.has_value();
  const bool isCopyBetter = copy->IsBetterThan(*save);
  if (isCopyBetter ? copy->Contains(*save) : save->Contains(*copy)) return isCopyBetter;
  const Path& chosen = isCopyBetter ? copyFile : saveFile;
  const Path& other = isCopyBetter ? saveFile : copyFile;
  MergePurchasesOfFiles(other, chosen, clock);
  Engine::CopyDocumentFile(other, chosen.parent_path() / Server::DatabaseHandler::PreviousName);
  return isCopyBetter;
}

}  // namespace

bool HasJourney(const Path& folder) {
  return Engine::IsDocumentFileSound(folder / StorageManager::FileName) ||
         Engine::IsDocumentFileSound(folder / StorageManager::BackupName);
}

std::string MakeSaveCopy(const Path& folder) {
  if (!std::filesystem::exists(folder / StorageManager::FileName)) return "";
  Copy copy{.Count = CountCopies(folder) + 1};
  Engine::ReplaceFile(folder / CountFile, std::to_string(copy.Count));
  for (const std::filesystem::directory_entry& entry :
       std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file() || entry.path().filename() == ServiceLog) continue;
    copy.Names.push_back(entry.path().lexically_relative(folder));
    copy.Contents.push_back(Engine::ReadFile(entry).value());
  }
  Engine::ByteWriter writer;
  copy.Pass(writer);
  return Engine::ToBase64(Engine::Gzip(writer.Bytes()));
}

bool TakeSaveCopy(const Path& folder, std::string_view text) {
  const Copy copy = Unpack(text);
  const bool hasJourney = HasJourney(folder);
  if (hasJourney && copy.Count <= CountCopies(folder)) return false;
  // The copy is unpacked beside the folder. If it cannot be used, the next copy must not hold what is left of
  // it.
  const Path fresh = Path(folder).concat(".fresh");
  std::filesystem::remove_all(fresh);
  Write(copy, fresh);
  if (!HasJourney(fresh)) throw std::runtime_error("The copy of the save holds no journey");
  const bool isTaken = !hasJourney || ChooseCopy(fresh, folder);
  std::filesystem::remove_all(isTaken ? folder : fresh);
  if (isTaken) std::filesystem::rename(fresh, folder);
  return isTaken;
}

}  // namespace Varnholt
