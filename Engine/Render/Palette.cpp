/*
 * Reads palettes from JSON and turns colour texts into colours. A text is taken apart from the
 * left: a name, then changes that each work on the result so far. Names are looked up in the
 * palette, then in its base, and last read as a stated colour.
 */
#include "Engine/Render/Palette.h"

#include <fast_float/fast_float.h>
#include <fmt/core.h>

#include <stdexcept>

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {
namespace {

// Reads the number at the beginning of `text` and moves past it.
float TakeNumber(std::string_view& text) {
  float number = 0;
  const auto [end, error] = fast_float::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc()) throw std::runtime_error(fmt::format("a number is expected at \"{}\"", text));
  text.remove_prefix(static_cast<size_t>(end - text.data()));
  return number;
}

std::shared_ptr<Palette> Load(Assets& assets, const std::filesystem::path& file) {
  std::map<std::string, Color> colors;
  ReadJsonFile(file, colors);
  std::shared_ptr<const Palette> common;
  // The common palette gets no base, since it would otherwise ask for itself while loading.
  if (file.stem() != "Common") common = assets.Get<Palette>("Common").Share();
  return std::make_shared<Palette>(Palette::Colors(colors.begin(), colors.end()), std::move(common));
}

const bool arePalettesRegistered = RegisterAssetKind<Palette>("palettes", Load);

}  // namespace

const Color* Palette::Find(std::string_view name) const {
  const auto found = _colors.find(name);
  if (found != _colors.end()) return &found->second;
  return _base ? _base->Find(name) : nullptr;
}

Color Palette::Plain(std::string_view name) const {
  // The palette goes first, so a name that also reads as a colour code means the palette's entry.
  if (const Color* const color = Find(name)) return *color;
  if (const std::optional<Color> color = ParseColor(name)) return *color;
  throw std::runtime_error(fmt::format("the palette has no colour \"{}\"", name));
}

Color Palette::Mix(std::string_view text) const {
  static constexpr std::string_view Changes = "+*";
  const auto takeName = [&text] {
    const std::string_view name = text.substr(0, text.find_first_of(Changes));
    text.remove_prefix(name.size());
    return name;
  };
  // "leafLight+7%white" starts as leafLight; then the amount is 7, the % is dropped, and the
  // colour goes 7 / 100 of the way to white, alpha included. A factor as in "bark*.9" leaves alpha
  // alone.
  Color color = Plain(takeName());
  while (!text.empty()) {
    const char change = text.front();
    text.remove_prefix(1);
    const float amount = TakeNumber(text);
    if (change == '*') {
      color = Color(glm::vec4(glm::vec3(color) * amount, color.a));
      continue;
    }
    if (!text.starts_with('%')) throw std::runtime_error("a colour is mixed in like this: \"+20%white\"");
    text.remove_prefix(1);
    color = Color(glm::mix(glm::vec4(color), glm::vec4(Plain(takeName())), amount / 100));
  }
  return color;
}

}  // namespace Engine
