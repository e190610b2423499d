#pragma once

#include <memory>
#include <string>

#include "Engine/Records/Type.h"

namespace Engine {

// Something loaded by key that a field of a prefab or of design data names. Loading the data fills it.
struct AssetReference {
  std::string Key;
  std::shared_ptr<void> Asset;

  friend bool operator==(const AssetReference& a, const AssetReference& b) { return a.Asset == b.Asset; }
};

// T is Prefab, Sprite, Material, Sound, Font ...: a class with `static constexpr std::string_view AssetKind`.
template <class T>
struct AssetRef : AssetReference {
  T* Get() const { return static_cast<T*>(Asset.get()); }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  // For callers that hold on to the asset.
  std::shared_ptr<T> Share() const { return std::static_pointer_cast<T>(Asset); }
  explicit operator bool() const { return Asset != nullptr; }
};

template <class T>
struct TypeBuilder<AssetRef<T>> {
  static Type Build() { return {TypeKind::Asset, std::string(T::AssetKind), sizeof(AssetRef<T>)}; }
};

}  // namespace Engine
