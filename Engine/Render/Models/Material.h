#pragma once

#include <map>
#include <string>
#include <string_view>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Color.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Palette.h"

namespace Engine {

// Colours of the palette that are others on some models: {"ground": "sand"}.
using Repainting = std::map<std::string, std::string>;

// How a model is painted beyond its own colours. Many models share one; Model tells who sees a change.
class Material {
 public:
  static constexpr std::string_view AssetKind = "Material";
  static const Record& Description();

  Color TintColor;
  // How much of the tint covers the model.
  float Tint = 0;
  // 1 solid, 0 gone.
  float Alpha = 1;
  // How much the model shines by itself.
  float Glow = 0;
  // How far a conveyor's belt has run on, from 0 to 1 slat.
  float YOffset = 0;
  // How much of its colour is gone. Only the interface heeds it.
  float Greyness = 0;

  // On the surroundings of a map: the palette of its world where it is not the common one, and whether the
  // land lies in a sea, which is then drawn instead of the model.
  AssetRef<Palette> World;
  bool IsSea = false;

  // The numbers of a material can be read and set by the hash of their names, such as "_Alpha". The hash of a
  // name that no number has is an error.
  static int HashOf(std::string_view property);
  float Get(int property) const;
  void Set(int property, float value);

  // One object for all materials that repaint alike; null where nothing is repainted.
  const Repainting* GetRepainting() const;

 private:
  Repainting _colors;
  mutable const Repainting* _shared = nullptr;
};

}  // namespace Engine
