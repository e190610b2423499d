#include "Engine/Storage/DocumentSeal.h"

#include <fmt/core.h>
#include <zlib.h>

#include <array>
#include <cstring>
#include <optional>

#include "Engine/Records/JsonValue.h"

namespace Engine {
namespace {

// How nearly all documents begin.
constexpr std::string_view IdStart = "{\"_id\":{\"$oid\":\"";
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

struct Row {
  std::string_view Id, Text;
};

Row Split(std::string_view row) {
  const size_t idSize = std::min(row.find('{'), row.size());
  return {row.substr(0, idSize), row.substr(idSize)};
}

// The id that a document really has, if it can be told.
std::optional<ObjectId> FindId(std::string_view collection, std::string_view id, std::string_view text) {
  if (!IsDocumentWhole(collection, id, text)) {
    const JsonValue document = ParseJson(text);
    const JsonValue* const own = document.Find("_id");
    const ObjectId* const other = own ? own->As<ObjectId>() : nullptr;
    if (other && IsDocumentWhole(collection, ToText(*other), text)) return *other;
  }
  return ParseObjectId(id);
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

bool IsRowWhole(std::string_view collection, std::string_view row) {
  const auto [id, text] = Split(row);
  return IsDocumentWhole(collection, id, text);
}

JsonValue ReadRow(std::string_view collection, std::string row) {
  const auto [id, text] = Split(row);
  const size_t idSize = id.size();
  const bool isRight = text.starts_with(IdStart) && text.substr(IdStart.size()).starts_with(id);
  const std::optional<ObjectId> rightId = isRight ? std::nullopt : FindId(collection, id, text);
  row = UnsealDocument(std::move(row));
  JsonValue document = ParseJson(std::string_view(row).substr(idSize));
  if (!document.As<JsonValue::Object>()) throw JsonError("a document is expected");
  if (rightId) document["_id"] = *rightId;
  return document;
}

}  // namespace Engine
