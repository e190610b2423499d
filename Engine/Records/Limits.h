#pragma once

#include <limits>
#include <string>

namespace Engine {

struct Field;
struct Type;

// What a number may be that is written into data.
struct Limits {
  // The first number that is still too small.
  double Above = -std::numeric_limits<double>::infinity();
  double Least = -std::numeric_limits<double>::infinity();
  double Most = std::numeric_limits<double>::infinity();

  bool Allow(double number) const { return number > Above && number >= Least && number <= Most; }
  // "more than 0", "1 to 4", "at least 2"; empty when every number will do.
  std::string InWords() const;
};

// What is wrong with the value, which the field or a list in it holds: "must be 1 to 4". Empty when it keeps
// the limits of its field.
std::string FindBrokenLimit(const Field& field, const Type& type, const void* value);

}  // namespace Engine
