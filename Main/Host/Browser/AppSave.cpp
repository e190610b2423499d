#include "Main/Host/Browser/AppSave.h"

#include <emscripten.h>

#include "Engine/Core/Log.h"
#include "Engine/Storage/KeyValueStore.h"
#include "KW/Notifications/NotificationWrapper.h"
#include "Main/Host/Browser/App.h"
#include "Main/Host/SaveCopy.h"

namespace Varnholt {

bool KeepSaveCopy(const std::filesystem::path& folder) {
  bool isKept = false;
  Engine::Guard("Save copy", [&] {
    const std::string copy = MakeSaveCopy(folder);
    isKept = !copy.empty() && AppKeepsSave(copy.c_str());
  });
  return isKept;
}

}  // namespace Varnholt

// Before the program begins: the browser may have lost the save, or this is a new phone. Gives whether there
// is a journey to go on with.
extern "C" EMSCRIPTEN_KEEPALIVE bool FindJourney(const char* folder) {
  Engine::Guard("Save copy", [&] {
    const std::optional<std::string> copy = Varnholt::TakeText(AppKeptSave());
    if (!copy || !Varnholt::TakeSaveCopy(folder, *copy)) return;
    Engine::Log::Warning("[Save copy] The save was lost or older, and the app's copy has taken its place");
    // A new phone has not asked whether the game may show notices.
    Engine::KeyValueStore values(std::filesystem::path(folder) / "KeyValues.json");
    values.Delete(KW::NotificationWrapper::AnswerSaveKey);
    values.Flush();
  });
  bool hasJourney = false;
  Engine::Guard("Save copy", [&] { hasJourney = Varnholt::HasJourney(folder); });
  return hasJourney;
}
