#include "KW/Analytics/AnalyticsParameters.h"

#include <fmt/core.h>

#include <stdexcept>

#include "KW/Common/Collections.h"

namespace KW {
namespace {

template <class Map, class Value>
void AddNew(Map& map, const std::string& key, Value value) {
  if (map.contains(key))
    throw std::invalid_argument(fmt::format("The event already has a parameter {}", key));
  map[key] = std::move(value);
}

template <class Map>
std::string Join(const Map& map) {
  const auto toText = [](const auto& item) { return fmt::format("{}={}", item.first, item.second); };
  return map.empty() ? "" : ToFormattedString(map, toText, '|');
}

}  // namespace

AnalyticsParameters::AnalyticsParameters(std::initializer_list<Parameter> parameters) {
  for (const Parameter& parameter : parameters) {
    std::visit([&](const auto& value) { AddParam(parameter.Key, value); }, parameter.Value);
  }
}

void AnalyticsParameters::AddParam(const std::string& key, std::string value) {
  AddNew(_stringParams, key, std::move(value));
}

void AnalyticsParameters::AddParam(const std::string& key, int value) {
  AddNew(_intParams, key, value);
}

void AnalyticsParameters::Merge(const AnalyticsParameters& parameters) {
  for (const auto& [key, value] : parameters._intParams) AddParam(key, value);
  for (const auto& [key, value] : parameters._stringParams) AddParam(key, value);
}

std::string AnalyticsParameters::ToString() const {
  const std::string texts = Join(_stringParams), numbers = Join(_intParams);
  return texts.empty() || numbers.empty() ? texts + numbers : texts + "|" + numbers;
}

}  // namespace KW
