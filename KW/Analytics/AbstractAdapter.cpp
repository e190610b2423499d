#include "KW/Analytics/AbstractAdapter.h"

#include <fmt/format.h>

#include "Engine/App/Application.h"
#include "KW/Common/DateTimeUtils.h"

namespace KW {

std::string AbstractAdapter::GetEventLogString(const std::string& eventName,
                                               const AnalyticsParameters& parameters) {
  return fmt::format("{} {} params : {}", RealtimeNFrame(Engine::Application::Current().GetClock()),
                     eventName, parameters.ToString());
}

}  // namespace KW
