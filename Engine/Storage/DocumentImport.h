#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Engine {

class Clock;

// Makes `target` a new file of the documents that `source` has in these collections. The source may come from
// anyone: nothing in it is run, and one that holds more than tables of documents, is damaged, or too large to
// be ours, is refused with a StoreError. The target is then incomplete.
void ImportDocuments(const std::filesystem::path& source, const std::filesystem::path& target,
                     const std::vector<std::string>& collections, const Clock& clock);

}  // namespace Engine
