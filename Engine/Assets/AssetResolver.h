#pragma once

#include "Engine/Records/Json.h"

namespace Engine {

class Assets;

// Names in data stand for assets by key, and for the colours of the common palette.
class AssetResolver : public NameResolver {
 public:
  explicit AssetResolver(Assets& assets) : _assets(assets) {}

  void ResolveAsset(const std::string& key, const Type& type, AssetReference& asset) override;
  Color ResolveColor(const std::string& text) override;

 protected:
  Assets& _assets;
};

}  // namespace Engine
