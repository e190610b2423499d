#pragma once

#include <string>

#include "Engine/Assets/Assets.h"
#include "Engine/Text/Localization.h"

namespace Engine {

class Record;

// An asset of which each language may have its own, such as a font. Its key is a text of the language.
struct LocalizedAsset {
  static const Engine::Record& Description();

  std::string Table;
  std::string Entry;

  // None when the language has no such asset: the caller then keeps the one it has.
  template <class T>
  AssetRef<T> Load(const Localization& localization, Assets& assets, size_t language) const {
    const std::string* const key = localization.Find(Table, Entry, language);
    return key ? assets.Get<T>(*key) : AssetRef<T>();
  }
  template <class T>
  AssetRef<T> Load(const Localization& localization, Assets& assets) const {
    return Load<T>(localization, assets, localization.SelectedIndex());
  }
};

}  // namespace Engine
