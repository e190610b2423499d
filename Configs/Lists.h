#pragma once

#include <filesystem>

namespace Engine {
struct Language;
}

namespace Varnholt::Common {

struct DialogsConfig;
struct ShopConfig;

// Tables for those who write dialogues and plan sales, each a file in the folder.
void ExportDialogIds(const DialogsConfig& dialogs, const std::filesystem::path& folder);
void ExportOffers(const ShopConfig& shop, const Engine::Language& language,
                  const std::filesystem::path& folder);

}  // namespace Varnholt::Common
