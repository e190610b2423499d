/*
 * Passes web links to the opener that was set; the check knows only lower-case schemes.
 */
#include "Engine/App/Links.h"

#include "Engine/Core/Log.h"

namespace Engine {

void Links::Open(const std::string& link) {
  if (!link.starts_with("https://") && !link.starts_with("http://")) {
    Log::Warning("[Links] message: \"{}\" is not a web page", link);
    return;
  }
  if (_opener) _opener(link);
}

}  // namespace Engine
