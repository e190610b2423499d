#include "App/Client/Formatting/TimeShowFormatUtil.h"

#include <cmath>
#include <sstream>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

struct Unit {
  int64_t Seconds;
  const char* TextKey;
  const char* Pattern;
};
constexpr Unit Units[] = {{604'800, "week_short", ""},
                          {86'400, "day_short", ""},
                          {3'600, "hour_short", ""},
                          {60, "minute_short", "00"},
                          {1, "second_short", "00"}};

}  // namespace

std::string TimeShowFormatUtil::GetTimeString(float seconds, int maxParts) {
  const Engine::Localization& localization = Engine::Application::Current().GetLocalization();
  int64_t left = Engine::TimeSpan::FromSeconds(std::ceil(seconds)).Ticks / Engine::TimeSpan::TicksPerSecond;
  std::string text;
  for (const Unit& unit : Units) {
    const int64_t amount = left / unit.Seconds;
    left %= unit.Seconds;
    if (maxParts <= 0 || (amount <= 0 && unit.Seconds > 1)) continue;
    if (!text.empty()) text += ' ';
    text += Engine::FormatValue(amount, unit.Pattern) + localization.Text("UI", unit.TextKey);
    --maxParts;
  }
  return text;
}

std::string TimeShowFormatUtil::GetDateString(Engine::DateTime time) {
  const Engine::Localization& localization = Engine::Application::Current().GetLocalization();
  const Engine::CalendarDate date = time.Calendar();
  std::istringstream months(localization.Text("UI", "months_short"));
  std::string month;
  for (int i = 0; i < date.Month; ++i) months >> month;
  const int minutes = static_cast<int>(time.TimeOfDay().Minutes());
  const Engine::TextArgument parts[] = {date.Day, month, date.Year, minutes / 60, minutes % 60};
  return Engine::FormatText(localization.Text("UI", "date_and_time"), parts);
}

}  // namespace Varnholt::Client
