/*
 * Writes values as untagged bytes and reads them back. The stream holds no names or types: both
 * sides follow the same Type or Record description in the same order, so a field added on one side
 * only shifts all that follows. Write and Read choose by kind between plain bytes, counted text, a
 * list of elements and typed JSON, and a change to a branch of one needs the same change in the
 * other. ByteReader cuts views off the front of _rest without copying.
 */
#include "Engine/Records/ByteStream.h"

#include <cstring>

#include "Engine/Records/Json.h"
#include "Engine/Storage/Gzip.h"

namespace Engine {
namespace {

static_assert(std::endian::native == std::endian::little, "numbers are copied as they are");

// Kinds that are one block of bytes in memory and in the stream.
bool IsPlain(TypeKind kind) {
  switch (kind) {
    case TypeKind::Bool:
    case TypeKind::Int16:
    case TypeKind::Int32:
    case TypeKind::Int64:
    case TypeKind::Float:
    case TypeKind::Double:
    case TypeKind::Enum:
    case TypeKind::DateTime:
    case TypeKind::TimeSpan:
    case TypeKind::Vector2:
    case TypeKind::Vector3: return true;
    default: return false;
  }
}

bool IsOptionalText(const Type& type) {
  return type.Kind == TypeKind::Optional && !type.Members && type.Element().Kind == TypeKind::String;
}

void FromTypedText(std::string_view text, const Type& type, void* value) {
  const JsonValue json = ParseJson(text);
  JsonReader reader("message", json, JsonForm::Typed);
  reader.Read(json, type, value);
  reader.ThrowFaults();
}

}  // namespace

void ByteWriter::Write(const Type& type, const void* value) {
  if (IsPlain(type.Kind)) {
    WriteRaw({static_cast<const char*>(value), type.Size});
  } else if (type.Kind == TypeKind::String) {
    WriteText(*static_cast<const std::string*>(value));
  } else if (type.Kind == TypeKind::List) {
    const size_t count = type.List.Count(value);
    (*this)(static_cast<int32_t>(count));
    for (size_t i = 0; i < count; ++i) Write(type.Element(), type.List.At(const_cast<void*>(value), i));
  } else if (IsOptionalText(type)) {
    const void* const text = type.Optional.Get(value);
    // None becomes a count of 0, the same as an empty text. The reader creates a text in both
    // cases, so it gives back an empty one.
    WriteText(text ? *static_cast<const std::string*>(text) : std::string_view());
  } else {
    WriteText(ToJsonText(type, value, JsonForm::Typed));
  }
}

void ByteWriter::WriteFields(const Record& record, const void* object) {
  for (const Field& field : record.Fields()) {
    if (field.IsPacked) {
      // A packed field is JSON even when its kind is plain. The count in front is that of the
      // compressed bytes, which ReadFields needs to cut them out for Gunzip.
      WriteText(Gzip(ToJsonText(field.ValueType(), field.In(object), JsonForm::Typed)));
    } else {
      Write(field.ValueType(), field.In(object));
    }
  }
}

// The text "ab" takes six bytes: the count 2 in four, then the two letters.
void ByteWriter::WriteText(std::string_view text) {
  (*this)(static_cast<int32_t>(text.size()));
  WriteRaw(text);
}

void ByteReader::ReadFields(const Record& record, void* object) {
  for (const Field& field : record.Fields()) {
    if (field.IsPacked) {
      FromTypedText(Gunzip(ReadRaw(ReadCount())), field.ValueType(), field.In(object));
    } else {
      Read(field.ValueType(), field.In(object));
    }
  }
}

std::string_view ByteReader::ReadRaw(size_t count) {
  if (count > _rest.size()) throw ByteStreamError("the bytes end too early");
  const std::string_view bytes = _rest.substr(0, count);
  _rest.remove_prefix(count);
  return bytes;
}

size_t ByteReader::ReadCount() {
  int32_t count = 0;
  (*this)(count);
  // Checked before a caller loops or cuts: a count of 1000 with 10 bytes left throws here, before
  // a list is cleared or filled.
  if (count < 0 || static_cast<size_t>(count) > _rest.size())
    throw ByteStreamError("a count goes beyond the end of the bytes");
  return static_cast<size_t>(count);
}

void ByteReader::Read(const Type& type, void* value) {
  // Not copied like the other plain kinds, because a bool in memory must hold 0 or 1; a byte of 2
  // reads as true.
  if (type.Kind == TypeKind::Bool) {
    *static_cast<bool*>(value) = ReadRaw(1)[0] != 0;
  } else if (IsPlain(type.Kind)) {
    std::memcpy(value, ReadRaw(type.Size).data(), type.Size);
  } else if (type.Kind == TypeKind::List) {
    const size_t count = ReadCount();
    type.List.Clear(value);
    for (size_t i = 0; i < count; ++i) Read(type.Element(), type.List.Append(value));
  } else {
    const std::string_view text = ReadRaw(ReadCount());
    if (type.Kind == TypeKind::String) {
      *static_cast<std::string*>(value) = text;
    } else if (IsOptionalText(type)) {
      *static_cast<std::string*>(type.Optional.Create(value, nullptr)) = text;
    } else {
      FromTypedText(text, type, value);
    }
  }
}

}  // namespace Engine
