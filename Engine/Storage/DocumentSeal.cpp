#include "Engine/Storage/DocumentSeal.h"

#include <fmt/core.h>
#include <zlib.h>

#include <array>
#include <cstring>
#include <optional>

#include "Engine/Records/JsonValue.h"

namespace Engine {
namespace {

// The last member: ,"_sum":"1a2b3c4d5e6f7a8b"}
constexpr std::string_view SealStart = ",\"_sum\":\"";
constexpr std::string_view SealEnd = "\"}";
using Sum = std::array<char, 16>;
// The checksums of earlier versions were shorter.
constexpr size_t CrcLength = 8;

// Each step could be undone and so forgets nothing: two texts that differ in one place never have one sum.
uint64_t Add(uint64_t sum, uint64_t next) {
  sum = (sum ^ next) * 0x9E3779B97F4A7C15;
  return sum ^ sum >> 32;
}

uint64_t Add(uint64_t sum, std::string_view text) {
  uint64_t next = text.size();
  while (text.size() >= sizeof(next)) {
    sum = Add(sum, next);
    std::memcpy(&next, text.data(), sizeof(next));
    text.remove_prefix(sizeof(next));
  }
  sum = Add(sum, next);
  next = 0;
  std::memcpy(&next, text.data(), text.size());
  return Add(sum, next);
}

Sum SumOf(std::string_view collection, std::string_view id, std::string_view text) {
  uint64_t number = Add(Add(Add(0, collection), id), text);
  Sum digits;
  for (char& digit : digits) {
    digit = "0123456789abcdef"[number >> 60];
    number <<= 4;
  }
  return digits;
}

std::string CrcOf(std::initializer_list<std::string_view> texts) {
  uLong sum = 0;
  for (const std::string_view text : texts)
    sum = crc32(sum, reinterpret_cast<const Bytef*>(text.data()), static_cast<uInt>(text.size()));
  return fmt::format("{:08x}", sum);
}

struct Seal {
  size_t Start;
  std::string_view Sum;
};

std::optional<Seal> FindSeal(std::string_view stored) {
  const size_t start = stored.rfind(SealStart);
  if (start == std::string_view::npos || !stored.ends_with(SealEnd)) return std::nullopt;
  const size_t sum = start + SealStart.size();
  return Seal{start, stored.substr(sum, stored.size() - SealEnd.size() - sum)};
}

}  // namespace

std::string SealDocument(std::string_view collection, std::string_view id, std::string text) {
  text.pop_back();
  const Sum sum = SumOf(collection, id, text);
  return text.append(SealStart).append(sum.data(), sum.size()).append(SealEnd);
}

std::string UnsealDocument(std::string stored) {
  if (const std::optional<Seal> seal = FindSeal(stored)) stored.replace(seal->Start, stored.npos, "}");
  return stored;
}

bool IsDocumentWhole(std::string_view collection, std::string_view id, std::string_view stored) {
  if (const std::optional<Seal> seal = FindSeal(stored)) {
    const std::string_view text = stored.substr(0, seal->Start);
    if (seal->Sum.size() == CrcLength) return seal->Sum == CrcOf({collection, id, text});
    const Sum sum = SumOf(collection, id, text);
    return seal->Sum == std::string_view(sum.data(), sum.size());
  }
  try {
    return ParseJson(stored).As<JsonValue::Object>() != nullptr;
  } catch (const JsonError&) {
    return false;
  }
}

}  // namespace Engine
