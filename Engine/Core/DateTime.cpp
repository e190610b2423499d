/*
 * Calculates with moments and lengths of time as whole ticks, and converts them to calendar dates,
 * Unix seconds and three text forms. Sums first stop at the limits of int64_t, and moments are
 * then held between Min and Max. The calendar comes from std::chrono, which counts days from 1970,
 * so DaysToUnix is added or taken off on the way. The parsers check the parts with IsDate before
 * they calculate, and set their result only when the whole text fits.
 */
#include "Engine/Core/DateTime.h"

#include <fmt/core.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <limits>

namespace Engine {
namespace {

constexpr int64_t Second = TimeSpan::TicksPerSecond;
constexpr int64_t Day = 86400 * Second;
// Days from the start of year 1 to the start of 1970.
constexpr int64_t DaysToUnix = 719162;

// An overflow goes the way b points, so the sign of b picks the limit.
int64_t AddWithoutOverflow(int64_t a, int64_t b) {
  int64_t sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b > 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}

// Taking away a negative number can only overflow upwards, hence the test is the reverse of the
// one for sums.
int64_t SubtractWithoutOverflow(int64_t a, int64_t b) {
  int64_t difference;
  if (!__builtin_sub_overflow(a, b, &difference)) return difference;
  return b < 0 ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min();
}

int64_t WithinLimits(int64_t ticks) {
  return std::clamp(ticks, DateTime::Min.Ticks, DateTime::Max.Ticks);
}

bool IsDate(int year, int month, int day, int hour, int minute, int second) {
  // ok() knows the length of each month, leap years included: February 29 passes in 2024 but not
  // in 2023.
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                         std::chrono::day(day)};
  return year >= 1 && year <= 9999 && date.ok() && hour >= 0 && hour < 24 && minute >= 0 && minute < 60 &&
         second >= 0 && second < 60;
}

}  // namespace

// The same value as an unset moment.
const DateTime DateTime::Min{0};
// The last tick of the year 9999.
const DateTime DateTime::Max{3'155'378'975'999'999'999};

TimeSpan TimeSpan::FromSeconds(double seconds) {
  const double ticks = seconds * Second;
  if (std::isnan(ticks)) return {};
  // llround has no defined result outside int64_t, which ends near 9.22e18, so such values are cut
  // off beforehand.
  if (ticks >= 9.2e18) return {std::numeric_limits<int64_t>::max()};
  if (ticks <= -9.2e18) return {std::numeric_limits<int64_t>::min()};
  return {std::llround(ticks)};
}

TimeSpan operator+(TimeSpan a, TimeSpan b) {
  return {AddWithoutOverflow(a.Ticks, b.Ticks)};
}
TimeSpan operator-(TimeSpan a, TimeSpan b) {
  return {SubtractWithoutOverflow(a.Ticks, b.Ticks)};
}
DateTime operator+(DateTime time, TimeSpan span) {
  return {WithinLimits(AddWithoutOverflow(time.Ticks, span.Ticks))};
}
DateTime operator-(DateTime time, TimeSpan span) {
  return {WithinLimits(SubtractWithoutOverflow(time.Ticks, span.Ticks))};
}
TimeSpan operator-(DateTime a, DateTime b) {
  return {a.Ticks - b.Ticks};
}

// Does not check its parts; text has to pass IsDate first. January 1, 1970 is day 0 for chrono and
// becomes 719162 days here.
DateTime DateTime::FromDate(int year, int month, int day, int hour, int minute, int second) {
  const std::chrono::sys_days days{std::chrono::year(year) / month / day};
  return {(days.time_since_epoch().count() + DaysToUnix) * Day +
          ((hour * 60 + minute) * 60 + second) * Second};
}

DateTime DateTime::FromUnixSeconds(double seconds) {
  return DateTime{DaysToUnix * Day} + TimeSpan::FromSeconds(seconds);
}

double DateTime::UnixSeconds() const {
  // Subtracts in whole ticks first, so that the double only has to hold the smaller distance from
  // 1970.
  return static_cast<double>(Ticks - DaysToUnix * Day) / Second;
}
DateTime DateTime::Date() const {
  // Tick 0 is a midnight, so the remainder of a day is the time since 00:00.
  return {Ticks - Ticks % Day};
}
TimeSpan DateTime::TimeOfDay() const {
  return {Ticks % Day};
}

CalendarDate DateTime::Calendar() const {
  const std::chrono::year_month_day date{
      std::chrono::sys_days{std::chrono::days{static_cast<int>(Ticks / Day - DaysToUnix)}}};
  return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
          static_cast<int>(static_cast<unsigned>(date.day()))};
}

// Digit by digit, which is the quickest way: saves are full of dates.
std::string ToIsoText(DateTime time) {
  std::string text = "0000-00-00T00:00:00.0000000Z";
  // Fills in digits leftwards from `end` and leaves the template's zeros in front: write(7, 3)
  // changes only the last digit of the month, giving "03".
  const auto write = [&text](size_t end, int64_t number) {
    for (; number > 0; number /= 10) text[--end] = static_cast<char>('0' + number % 10);
  };
  // It may come from a message, and the text has room for four digits of a year.
  time.Ticks = WithinLimits(time.Ticks);
  const CalendarDate date = time.Calendar();
  const int64_t ticks = time.TimeOfDay().Ticks;
  const int64_t seconds = ticks / Second;
  write(4, date.Year), write(7, date.Month), write(10, date.Day);
  write(13, seconds / 3600), write(16, seconds / 60 % 60), write(19, seconds % 60);
  write(27, ticks % Second);
  return text;
}

bool ParseIsoText(std::string_view text, DateTime& time) {
  const std::string copy(text);
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
  // %n stores how many characters were read. Demanding 10 refuses short forms such as "2025-3-7".
  if (std::sscanf(copy.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &length) != 3 || length != 10)
    return false;
  const char* rest = copy.c_str() + length;
  int64_t fraction = 0;
  if (*rest == 'T' || *rest == ' ') {
    if (std::sscanf(rest + 1, "%2d:%2d%n", &hour, &minute, &length) != 2) return false;
    rest += 1 + length;
    if (*rest == ':') {
      if (std::sscanf(rest + 1, "%2d%n", &second, &length) != 1) return false;
      rest += 1 + length;
    }
    if (*rest == '.') {
      int64_t unit = Second;
      // The unit shrinks before each digit counts: ".25" gives 2 * 1'000'000 + 5 * 100'000 =
      // 2'500'000 ticks. After seven digits it is 0, and further ones add nothing.
      for (++rest; *rest >= '0' && *rest <= '9'; ++rest) fraction += (*rest - '0') * (unit /= 10);
    }
  }
  int64_t zone = 0;
  if (*rest == 'Z') {
    ++rest;
  } else if (*rest == '+' || *rest == '-') {
    int zoneHours = 0, zoneMinutes = 0;
    if (std::sscanf(rest + 1, "%2d:%2d%n", &zoneHours, &zoneMinutes, &length) != 2) return false;
    // A zone ahead of UTC is taken off below: 14:00+02:00 becomes 12:00.
    zone = (*rest == '-' ? -1 : 1) * (zoneHours * 60 + zoneMinutes) * 60 * Second;
    rest += 1 + length;
  }
  if (*rest != '\0' || !IsDate(year, month, day, hour, minute, second)) return false;
  // The zone can push a date at the edge out of range, so the result is clamped once more.
  time = {WithinLimits(DateTime::FromDate(year, month, day, hour, minute, second).Ticks + fraction - zone)};
  return true;
}

// Fractions of a second are dropped, so reading the text back may give a slightly earlier moment.
std::string ToInvariantText(DateTime time) {
  const CalendarDate date = time.Calendar();
  const int64_t seconds = time.TimeOfDay().Ticks / Second;
  return fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", date.Month, date.Day, date.Year, seconds / 3600,
                     seconds / 60 % 60, seconds % 60);
}

bool ParseInvariantText(std::string_view text, DateTime& time) {
  const std::string copy(text);
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
  // Widths are upper limits: "3/7/2025 4:05:09" is read too. The length check refuses anything
  // after the seconds.
  if (std::sscanf(copy.c_str(), "%2d/%2d/%4d %2d:%2d:%2d%n", &month, &day, &year, &hour, &minute, &second,
                  &length) != 6 ||
      static_cast<size_t>(length) != copy.size() || !IsDate(year, month, day, hour, minute, second)) {
    return false;
  }
  time = DateTime::FromDate(year, month, day, hour, minute, second);
  return true;
}

std::string ToIntervalText(TimeSpan span) {
  // Divides before taking the absolute value, since the lowest int64_t has no positive
  // counterpart.
  const int64_t seconds = std::abs(span.Ticks / Second);
  const int64_t days = seconds / 86400;
  // The minus needs a whole second, so that -0.5 s becomes "00:00:00" without a sign. 93784 s
  // becomes "1.02:03:04".
  return fmt::format("{}{}{:02}:{:02}:{:02}", span.Ticks <= -Second ? "-" : "",
                     days > 0 ? fmt::format("{}.", days) : "", seconds / 3600 % 24, seconds / 60 % 60,
                     seconds % 60);
}

bool ParseIntervalText(std::string_view text, TimeSpan& span) {
  // The sign belongs to the whole interval and is taken off first, so that days and time are both
  // read as positive.
  const bool isNegative = text.starts_with('-');
  const std::string copy(text.substr(isNegative ? 1 : 0));
  const size_t point = copy.find('.');
  int days = 0, hour = 0, minute = 0, second = 0, daysEnd = 0, timeEnd = 0;
  // Only a point announces days; without one daysEnd stays 0 and the time is read from the
  // beginning.
  if (point != copy.npos && (std::sscanf(copy.c_str(), "%8d.%n", &days, &daysEnd) != 1 || days < 0))
    return false;
  // January 1 of year 1 is just a valid date that lets IsDate check the time. Hours end at 23, as
  // more belong in the days.
  if (std::sscanf(copy.c_str() + daysEnd, "%2d:%2d:%2d%n", &hour, &minute, &second, &timeEnd) != 3 ||
      static_cast<size_t>(daysEnd + timeEnd) != copy.size() || !IsDate(1, 1, 1, hour, minute, second)) {
    return false;
  }
  const TimeSpan length = TimeSpan::FromSeconds(days * 86400.0 + hour * 3600 + minute * 60 + second);
  span = isNegative ? TimeSpan{} - length : length;
  return true;
}

}  // namespace Engine
