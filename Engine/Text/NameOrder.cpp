#include "Engine/Text/NameOrder.h"

#include <hb.h>

#include <memory>
#include <string>

namespace Engine {
namespace {

char32_t WithoutAccent(char32_t letter) {
  hb_codepoint_t base = 0, accent = 0;
  while (hb_unicode_decompose(hb_unicode_funcs_get_default(), letter, &base, &accent) && base != letter) {
    letter = base;
  }
  return letter;
}

char32_t SmallLetter(char32_t letter) {
  const bool isCapital = (letter >= 'A' && letter <= 'Z') || (letter >= U'Α' && letter <= U'Ω') ||
                         (letter >= U'А' && letter <= U'Я');
  return isCapital ? letter + 32 : letter;
}

std::u32string PlainLetters(std::string_view name) {
  const std::unique_ptr<hb_buffer_t, void (*)(hb_buffer_t*)> buffer(hb_buffer_create(), hb_buffer_destroy);
  hb_buffer_add_utf8(buffer.get(), name.data(), static_cast<int>(name.size()), 0, -1);
  unsigned count = 0;
  const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
  std::u32string letters;
  for (unsigned i = 0; i < count; ++i) {
    const char32_t letter = infos[i].codepoint;
    if (letter == U'ß') {
      letters += U"ss";
    } else if (hb_unicode_combining_class(hb_unicode_funcs_get_default(), letter) == 0) {
      letters += SmallLetter(WithoutAccent(letter));
    }
  }
  return letters;
}

}  // namespace

bool ComesBefore(std::string_view name, std::string_view other) {
  const int order = PlainLetters(name).compare(PlainLetters(other));
  return order != 0 ? order < 0 : name < other;
}

}  // namespace Engine
