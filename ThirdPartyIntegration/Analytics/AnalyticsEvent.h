#pragma once

#include "KW/Analytics/AnalyticsParameters.h"

namespace Varnholt::Common {

// Something that happened, as the services hear of it. What can happen is a plain struct each, in the headers
// beside this one. Names and keys are those that the services know: misspelt ones stay as they are.
struct AnalyticsEvent {
  // Without a type there is nothing worth telling.
  std::string EventType;
  KW::AnalyticsParameters Parameters;
};

}  // namespace Varnholt::Common
