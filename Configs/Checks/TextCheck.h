#pragma once

#include <string>
#include <vector>

namespace Engine {
struct Language;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

// Whether the language has every text that the design data name: a line for each that it lacks.
std::vector<std::string> CheckTexts(const Engine::Record& record, const void* data,
                                    const Engine::Language& language);
template <class T>
std::vector<std::string> CheckTexts(const T& data, const Engine::Language& language) {
  return CheckTexts(T::Description(), &data, language);
}

// What the language puts together otherwise than the first one: a placeholder that is not there, or a tag
// that does not end.
std::vector<std::string> CheckTranslation(const Engine::Language& language, const Engine::Language& first);

}  // namespace Varnholt::Common
