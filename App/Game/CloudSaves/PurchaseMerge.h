#pragma once

#include <filesystem>
#include <vector>

#include "App/Common/Components/Shops.h"

namespace Engine {
class Clock;
}
namespace Varnholt::Server {
class StorageManager;
}

// The player goes on with one of two saves, and keeps what he has bought in the other one.
namespace Varnholt {

// Each payment that the target lacks is owed there from now on. Records from before payments had ids do not
// tell which of their products were granted already: of these, only those move that are bought once for ever.
void AddMissingPurchases(const std::vector<Common::PurchaseSaveData>& source,
                         std::vector<Common::PurchaseSaveData>& target);

// `storage` is the save of this device, `file` another save, which is closed.
void MergePurchasesIntoFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock);
// Gives whether something was missing.
bool MergePurchasesFromFile(Server::StorageManager& storage, const std::filesystem::path& file,
                            const Engine::Clock& clock);
// Both are closed.
void MergePurchasesOfFiles(const std::filesystem::path& source, const std::filesystem::path& target,
                           const Engine::Clock& clock);

}  // namespace Varnholt
