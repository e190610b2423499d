#include "App/Client/Formatting/ValueShowFormatUtil.h"

#include <fmt/core.h>

#include <limits>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

std::string Format(int value, const std::string& kilo, const std::string& mega) {
  constexpr int thousand = 1'000, million = 1'000'000;
  // The highest number of all stands for "no limit" and stays recognizable.
  if (value < thousand || value == std::numeric_limits<int>::max()) return std::to_string(value);
  const bool isMega = value >= million;
  const int tenths = value / (isMega ? million / 10 : thousand / 10);
  const std::string separator = Engine::Application::Current().GetLocalization().DecimalSeparator();
  return fmt::format("{}{}{}{}", tenths / 10, separator, tenths % 10, isMega ? mega : kilo);
}

}  // namespace

std::string ValueShowFormatUtil::FormatValue(int value) {
  const Engine::Localization& localization = Engine::Application::Current().GetLocalization();
  return Format(value, " " + localization.Text("UI", "kilo"), " " + localization.Text("UI", "mega"));
}

std::string ValueShowFormatUtil::FormatValueWithoutSpaces(int value) {
  return Format(value, "K", "M");
}

}  // namespace Varnholt::Client
