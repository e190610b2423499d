#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace Engine {

// A length of time in ticks of 100 ns. Arithmetic stops at the limits instead of overflowing.
struct TimeSpan {
  static constexpr int64_t TicksPerSecond = 10'000'000;

  int64_t Ticks = 0;

  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
  static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
  static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

  double Seconds() const { return static_cast<double>(Ticks) / TicksPerSecond; }
  double Minutes() const { return Seconds() / 60; }
  double Hours() const { return Seconds() / 3600; }
  double Days() const { return Seconds() / 86400; }

  friend TimeSpan operator+(TimeSpan a, TimeSpan b);
  friend TimeSpan operator-(TimeSpan a, TimeSpan b);
  auto operator<=>(const TimeSpan&) const = default;
};

struct CalendarDate {
  int Year = 1, Month = 1, Day = 1;
  auto operator<=>(const CalendarDate&) const = default;
};

// A moment in ticks since the start of year 1; 0 means unset. It carries no time zone: the name of
// the variable or its comment says whether it is UTC or local.
struct DateTime {
  int64_t Ticks = 0;

  static const DateTime Min;
  static const DateTime Max;
  static DateTime FromDate(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime FromUnixSeconds(double seconds);

  bool IsSet() const { return Ticks != 0; }
  double UnixSeconds() const;

  // The same day at 00:00.
  DateTime Date() const;
  CalendarDate Calendar() const;
  TimeSpan TimeOfDay() const;

  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }

  friend DateTime operator+(DateTime time, TimeSpan span);
  friend DateTime operator-(DateTime time, TimeSpan span);
  friend TimeSpan operator-(DateTime a, DateTime b);
  auto operator<=>(const DateTime&) const = default;
};

// "2025-03-07T14:05:09.1234567Z": every tick, and sortable as text.
std::string ToIsoText(DateTime time);
// Reads dates with or without a time, fraction, or zone (which is applied). False when it is no date.
bool ParseIsoText(std::string_view text, DateTime& time);

// "MM/dd/yyyy HH:mm:ss" with whole seconds, the same in every language.
std::string ToInvariantText(DateTime time);
bool ParseInvariantText(std::string_view text, DateTime& time);

// "[d.]hh:mm:ss" with whole seconds: "1.02:03:04", "-00:00:05".
std::string ToIntervalText(TimeSpan span);
bool ParseIntervalText(std::string_view text, TimeSpan& span);

}  // namespace Engine
