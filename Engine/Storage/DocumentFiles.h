#pragma once

#include <filesystem>

namespace Engine {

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

enum class DocumentFileState { Sound, New, RestoredFromBackup };

// For the first opening of a run. A damaged file is kept under another name, and a copy of the backup takes
// its place. A file that is in use, forbidden or on a full disk is not damaged: it stays, and StoreError is
// thrown.
DocumentFileState PrepareDocumentFile(const std::filesystem::path& file, const std::filesystem::path& backup);

}  // namespace Engine
