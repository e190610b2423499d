#include "App/Client/Formatting/ValueShowFormatUtil.h"

#include <fmt/core.h>

#include <limits>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

constexpr int Thousand = 1'000, Million = 1'000'000;

std::string Format(int value, const std::string& kilo, const std::string& mega) {
  // The highest number of all stands for "no limit" and stays recognizable.
  if (value < Thousand || value == std::numeric_limits<int>::max()) return std::to_string(value);
  const bool isMega = value >= Million;
  const int tenths = value / (isMega ? Million / 10 : Thousand / 10);
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  return fmt::format("{}{}{}{}", tenths / 10, separator, tenths % 10, isMega ? mega : kilo);
}

// At most five letters.
std::string FormatTightly(int value) {
  if (value < 10 * Thousand) return std::to_string(value);
  const int unit = value >= Million ? Million : Thousand;
  const bool isWhole = value / unit >= 100 || value % unit < unit / 10;
  if (!isWhole) return ValueShowFormatUtil::FormatValueWithoutSpaces(value);
  return fmt::format("{}{}", value / unit, unit == Million ? "M" : "K");
}

}  // namespace

std::string ValueShowFormatUtil::FormatValue(int value) {
  const Engine::Localization& localization = Engine::Application::Current().GetLocalization();
  return Format(value, " " + localization.Text("UI", "kilo"), " " + localization.Text("UI", "mega"));
}

std::string ValueShowFormatUtil::FormatValueWithoutSpaces(int value) {
  return Format(value, "K", "M");
}

std::string ValueShowFormatUtil::FormatProgress(int progress, int goal) {
  return FormatTightly(progress) + "/" + FormatTightly(goal);
}

std::string ValueShowFormatUtil::FormatCount(int count) {
  return count < Thousand ? std::to_string(count) : fmt::format("{}K", count / Thousand);
}

}  // namespace Varnholt::Client
