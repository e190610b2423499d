#pragma once

#include <string>
#include <vector>

namespace Engine {
class Assets;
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

// The same for the texts in prefabs. Throws when a prefab cannot be read.
std::vector<std::string> CheckPrefabTexts(Engine::Assets& assets, const Engine::Language& language);

// What the language lacks of the first one, or puts together otherwise: a placeholder that is not there, or a
// tag that does not end. Also names the patterns and tags that the game does not know.
std::vector<std::string> CheckTranslation(const Engine::Language& language, const Engine::Language& first);

// Whether the language's font is there, and can show all its characters.
std::vector<std::string> CheckFont(const Engine::Language& language, Engine::Assets& assets);

}  // namespace Varnholt::Common
