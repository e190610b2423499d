#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>

namespace Engine {

class Sqlite;

// The files of document stores that are closed.
//
// A store that was not closed has left a journal beside its file, which belongs to it. Left beside another
// file of the same name it would be mixed into that one; so nothing here moves a file without settling its
// journal.

// Gives `target` the content of `source`, whole or not at all. Throws StoreError or std::system_error;
// `target` is then as it was.
void CopyDocumentFile(const std::filesystem::path& source, const std::filesystem::path& target);
void DeleteDocumentFile(const std::filesystem::path& file);

// Reads the whole file. It must not be open.
bool IsDocumentFileSound(const std::filesystem::path& file);
// The same for one that is open.
bool AreDocumentsWhole(Sqlite& database);

enum class DocumentFileState {
  Sound,
  New,
  RestoredFromBackup,
  // The backup was damaged as well. All documents that could be read are still there, but some may be missing
  // or say something wrong.
  Incomplete,
  // There was a file, and nothing of it or of its backup could be read.
  Lost,
};

// Changes the file that is about to take the place of a damaged one, or makes one if nothing could be read.
// `doubtful` names collections with documents that may say something wrong.
using DocumentFileChange = std::function<void(const std::filesystem::path& file, DocumentFileState state,
                                              const std::set<std::string>& doubtful)>;

// For the first opening of a run. A copy of the backup takes the place of a file that is missing, or damaged.
// If that is damaged as well, the documents that can still be read make up a new file. What was replaced is
// kept under another name. A file that is in use, forbidden or on a full disk is not damaged: it stays, and
// StoreError or std::system_error is thrown.
//
// To begin anew, put a new file into its place; a missing one is an accident.
DocumentFileState PrepareDocumentFile(const std::filesystem::path& file, const std::filesystem::path& backup,
                                      const DocumentFileChange& change = {});

}  // namespace Engine
