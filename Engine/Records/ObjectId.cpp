/*
 * Makes ids that grow within a run, and converts them to and from hexadecimal text. Make keeps the
 * last id in a static variable and counts on from it whenever the clock has not moved forward.
 */
#include "Engine/Records/ObjectId.h"

#include <charconv>
#include <chrono>

namespace Engine {
namespace {

// The highest byte comes first, so comparing the bytes in order compares the numbers. Higher bits
// that do not fit are dropped.
template <size_t Count>
void WriteBigEndian(uint8_t* bytes, uint64_t value) {
  for (size_t i = 0; i < Count; ++i) bytes[i] = static_cast<uint8_t>(value >> 8 * (Count - 1 - i));
}

// The game's clock may start at the same second again, in tests above all. Real time keeps the runs apart.
uint64_t RunNumber() {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return static_cast<uint64_t>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

}  // namespace

ObjectId ObjectId::Make(DateTime utc) {
  static const uint64_t run = RunNumber();
  static ObjectId last;
  ObjectId next;
  WriteBigEndian<4>(&next.Bytes[0], static_cast<uint64_t>(std::max(utc.UnixSeconds(), 0.0)));
  WriteBigEndian<5>(&next.Bytes[4], run);
  if (next <= last) {
    next = last;
    // Adds one to the whole id, from the last byte forward while a byte wraps to 0: an end of 00
    // 00 FF becomes 00 01 00.
    for (size_t i = next.Bytes.size(); i-- > 0 && ++next.Bytes[i] == 0;) {
    }
  }
  return last = next;
}

std::string ToText(const ObjectId& id) {
  constexpr std::string_view Digits = "0123456789abcdef";
  std::string text(id.Bytes.size() * 2, '0');
  for (size_t i = 0; i < id.Bytes.size(); ++i) {
    text[i * 2] = Digits[id.Bytes[i] >> 4];
    text[i * 2 + 1] = Digits[id.Bytes[i] & 0xF];
  }
  return text;
}

std::optional<ObjectId> ParseObjectId(std::string_view text) {
  ObjectId id;
  if (text.size() != id.Bytes.size() * 2) return std::nullopt;
  for (size_t i = 0; i < id.Bytes.size(); ++i) {
    const char* const digits = text.data() + i * 2;
    // Both characters have to be digits: "4g" stops after one and is refused. Capitals are
    // accepted, though ToText writes small letters.
    if (std::from_chars(digits, digits + 2, id.Bytes[i], 16).ptr != digits + 2) return std::nullopt;
  }
  return id;
}

}  // namespace Engine
