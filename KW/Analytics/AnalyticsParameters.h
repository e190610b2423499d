#pragma once

#include <initializer_list>
#include <string>
#include <variant>

#include "Engine/Core/OrderedMap.h"

namespace KW {

// What an event tells beside its name. A name may stand for a text and for a number at the same time.
class AnalyticsParameters {
 public:
  using Texts = Engine::OrderedMap<std::string, std::string>;
  using Numbers = Engine::OrderedMap<std::string, int>;
  struct Parameter {
    std::string Key;
    std::variant<int, std::string> Value;
  };

  AnalyticsParameters() = default;
  AnalyticsParameters(std::initializer_list<Parameter> parameters);

  const Texts& StringParams() const { return _stringParams; }
  const Numbers& IntParams() const { return _intParams; }
  bool IsEmpty() const { return _stringParams.empty() && _intParams.empty(); }

  // Throw when there already is such a text, or such a number.
  void AddParam(const std::string& key, std::string value);
  void AddParam(const std::string& key, int value);
  void Merge(const AnalyticsParameters& parameters);

  // "map=lab| mode=raid|quest=3| level=7"
  std::string ToString() const;

 private:
  Texts _stringParams;
  Numbers _intParams;
};

}  // namespace KW
