#pragma once

#include <string>
#include <vector>

#include "Engine/Assets/AssetRef.h"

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

// Whether phones find each of these languages by its name, and each has a Position of its own, by which they
// are sorted.
std::vector<std::string> CheckLanguages(const std::vector<Engine::AssetRef<Engine::Language>>& languages);

// What one of the language and the first one lacks of the other, or what it puts together otherwise: a
// placeholder that is not there, or a tag that does not end. Also names the patterns and tags that the game
// does not know.
std::vector<std::string> CheckTranslation(const Engine::Language& language, const Engine::Language& first);

// Whether the language's font is there, and can show all its characters.
std::vector<std::string> CheckFont(const Engine::Language& language, Engine::Assets& assets);

}  // namespace Varnholt::Common
