#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "Engine/Records/Type.h"

namespace Engine {

// Messages as bytes: little-endian numbers, enums as int32, dates as ticks, texts and lists behind an int32
// count, optional texts that are none as empty ones. Records and maps are texts of typed JSON; so are packed
// fields, compressed.
//
// Writer and reader are called alike, so that who passes single values can state them once for both:
//
//   template <class Stream>
//   void Pass(Stream& stream) { stream(EntityId, IsShown); }
class ByteWriter {
 public:
  template <class... T>
  void operator()(const T&... values) {
    (Write(TypeOf<T>(), &values), ...);
  }
  // The fields of an object of which only the description is known, one by one.
  void WriteFields(const Record& record, const void* object);
  void WriteRaw(std::string_view bytes) { _bytes += bytes; }

  const std::string& Bytes() const { return _bytes; }

 private:
  void Write(const Type& type, const void* value);
  void WriteText(std::string_view text);

  std::string _bytes;
};

// The bytes end too early, or hold something impossible.
class ByteStreamError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Throws ByteStreamError, and JsonError for the parts that are JSON.
class ByteReader {
 public:
  // The bytes must outlive the reader.
  explicit ByteReader(std::string_view bytes) : _rest(bytes) {}

  template <class... T>
  void operator()(T&... values) {
    (Read(TypeOf<T>(), &values), ...);
  }
  void ReadFields(const Record& record, void* object);
  std::string_view ReadRaw(size_t count);

 private:
  void Read(const Type& type, void* value);
  // Reads how many things follow. Each takes at least one byte, so a count beyond the end is an error.
  size_t ReadCount();

  std::string_view _rest;
};

}  // namespace Engine
