/*
 * Loads materials from JSON and gives access to their numbers by name. HashOf turns a name into a
 * place in the list of described fields, which Get and Set then use to reach the value.
 */
#include "Engine/Render/Models/Material.h"

#include <fmt/core.h>

#include <set>
#include <stdexcept>

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {
namespace {

const bool areMaterialsRegistered =
    RegisterAssetKind<Material>("materials", [](Assets& assets, const std::filesystem::path& file) {
      std::shared_ptr<Material> material = std::make_shared<Material>();
      ReadJsonFile(file, *material);
      if (!material->World.Key.empty()) assets.Fill(material->World, Palette::AssetKind, material->World.Key);
      return material;
    });

}  // namespace

DESCRIBE(Material, _colors, TintColor, Tint, Alpha, Glow, YOffset, Greyness, World, IsSea);

int Material::HashOf(std::string_view property) {
  const std::vector<Field>& fields = Description().Fields();
  for (size_t i = 0; i < fields.size(); ++i) {
    // With the list above, "_Alpha" gives 3. The result changes with the order of the fields, so
    // it should not be stored beyond the run.
    if ("_" + fields[i].Name == property && fields[i].ValueType().Kind == TypeKind::Float)
      return static_cast<int>(i);
  }
  throw std::runtime_error(fmt::format("materials have no number \"{}\"", property));
}

float Material::Get(int property) const {
  // Nothing is checked here: the property must come from HashOf, which lets only floats through.
  return *static_cast<const float*>(Description().Fields()[static_cast<size_t>(property)].In(this));
}

void Material::Set(int property, float value) {
  *static_cast<float*>(Description().Fields()[static_cast<size_t>(property)].In(this)) = value;
}

const Repainting* Material::GetRepainting() const {
  static std::set<Repainting> all;
  // A set does not move its elements, so the pointer stays good, and equal repaintings give the
  // same one. Once found it is kept, even if _colors changes later.
  if (!_shared && !_colors.empty()) _shared = &*all.insert(_colors).first;
  return _shared;
}

}  // namespace Engine
