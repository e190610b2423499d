#include "Engine/Storage/DocumentSeal.h"

#include <fmt/core.h>
#include <zlib.h>

#include <optional>

#include "Engine/Records/JsonValue.h"

namespace Engine {
namespace {

// The last member: ,"_sum":"1a2b3c4d"}
constexpr std::string_view SealStart = ",\"_sum\":\"";
constexpr std::string_view SealEnd = "\"}";
constexpr size_t SumLength = 8;
constexpr size_t SealSize = SealStart.size() + SumLength + SealEnd.size();

std::string Checksum(std::initializer_list<std::string_view> texts) {
  uLong sum = 0;
  for (const std::string_view text : texts)
    sum = crc32(sum, reinterpret_cast<const Bytef*>(text.data()), static_cast<uInt>(text.size()));
  return fmt::format("{:08x}", sum);
}

// Where the seal begins, if there is one.
std::optional<size_t> FindSeal(std::string_view stored) {
  if (stored.size() <= SealSize) return std::nullopt;
  const size_t start = stored.size() - SealSize;
  if (!stored.substr(start).starts_with(SealStart) || !stored.ends_with(SealEnd)) return std::nullopt;
  return start;
}

}  // namespace

std::string SealDocument(std::string_view collection, std::string_view id, std::string text) {
  text.pop_back();
  const std::string sum = Checksum({collection, id, text});
  return text.append(SealStart).append(sum).append(SealEnd);
}

std::string UnsealDocument(std::string stored) {
  if (const std::optional<size_t> seal = FindSeal(stored)) stored.replace(*seal, SealSize, "}");
  return stored;
}

bool IsDocumentWhole(std::string_view collection, std::string_view id, std::string_view stored) {
  if (const std::optional<size_t> seal = FindSeal(stored)) {
    return Checksum({collection, id, stored.substr(0, *seal)}) ==
           stored.substr(*seal + SealStart.size(), SumLength);
  }
  try {
    return ParseJson(stored).As<JsonValue::Object>() != nullptr;
  } catch (const JsonError&) {
    return false;
  }
}

}  // namespace Engine
