#pragma once

#include <filesystem>

#include "Engine/Records/JsonValue.h"
#include "Engine/Records/Record.h"

namespace Engine {

struct AssetReference;

// The forms in which described values become JSON. In all of them a missing field keeps its default, and a
// list or map in the data replaces the default one.
enum class JsonForm {
  // Content files. Enums by name, colours "RRGGBB", vectors [x, y, z], time spans in seconds, members of a
  // family by "type". A private field `_openingTime` is called "OpeningTime". Unknown fields are errors.
  Design,
  // Short texts inside of saves and messages: fields in order of declaration, enums as integers.
  Compact,
  // The same, but every object begins with its type: {"$type": "Game.Save.Hero, MainAssembly", ...}.
  Typed,
  // Rows of the save database: dates and object ids are marked, the document's own id is "_id".
  Document,
};

// What a field is called in this form.
const std::string& JsonName(const Field& field, JsonForm form);
// The member that names an object's type.
std::string_view JsonTypeMember(JsonForm form);

// Knows what names in design data stand for. Errors are thrown as any std::exception, in words; the reader
// adds the place.
class NameResolver {
 public:
  virtual ~NameResolver() = default;
  // Fills a Ref through type.Reference. Only prefabs have nodes to refer to.
  virtual void ResolveReference(const std::string& path, const Type& type, void* reference);
  // Fills an AssetRef, whose kind of asset is type.Name. By default it only gets its key.
  virtual void ResolveAsset(const std::string& key, const Type& type, AssetReference& asset);
  // Knows "RRGGBB" and "RRGGBBAA"; a palette knows more.
  virtual Color ResolveColor(const std::string& text);
};

// Reads described values out of one piece of JSON. What is wrong is noted, all else is read; so an author
// sees all mistakes of a file at once, each with file, line, path and field:
//
//   prefabs/Tree.json:12: children[1].Lump.Radii: a list of 3 numbers is expected
class JsonReader {
 public:
  // `source` is the name of the file or setting. `root` must outlive the reader.
  JsonReader(std::string source, const JsonValue& root, JsonForm form = JsonForm::Design,
             NameResolver* names = nullptr);

  template <class T>
  void Read(const JsonValue& json, T& value) {
    Read(json, TypeOf<T>(), &value);
  }
  void Read(const JsonValue& json, const Type& type, void* value);
  // The fields of an object of which only the description is known.
  void ReadFields(const JsonValue& json, const Record& record, void* object);

  // For callers that walk a part of the tree by themselves.
  void AddFault(const JsonValue& place, std::string_view fault);
  const std::vector<std::string>& Faults() const { return _faults; }
  // Throws JsonError with all faults, one a line.
  void ThrowFaults() const;

 private:
  void ReadValue(const JsonValue& json, const Type& type, void* value);
  void ReadNull(const Type& type, void* value);
  void CheckType(const JsonValue& json, const Record& record);
  void ReadOptional(const JsonValue& json, const Type& type, void* optional);
  void ReadList(const JsonValue& json, const Type& type, void* list);
  void ReadMap(const JsonValue& json, const Type& type, void* map);

  std::string _source;
  const JsonValue& _root;
  JsonForm _form;
  NameResolver* _names;
  std::vector<std::string> _faults;
};

// A file's content. All errors name the file.
JsonValue ParseJsonFile(const std::filesystem::path& file);

// Reads a content file into `value`.
template <class T>
void ReadJsonFile(const std::filesystem::path& file, T& value, NameResolver* names = nullptr) {
  const JsonValue json = ParseJsonFile(file);
  JsonReader reader(file.string(), json, JsonForm::Design, names);
  reader.Read(json, value);
  reader.ThrowFaults();
}

// Reads a stored value. Throws JsonError when it cannot be read whole.
template <class T>
void FromJson(const JsonValue& json, T& value, JsonForm form) {
  JsonReader reader(TypeOf<T>().Name, json, form);
  reader.Read(json, value);
  reader.ThrowFaults();
}
template <class T>
void FromJsonText(std::string_view text, T& value, JsonForm form) {
  FromJson(ParseJson(text), value, form);
}

JsonValue ToJson(const Type& type, const void* value, JsonForm form);
// The fields of an object of which only the description is known.
JsonValue ToJson(const Record& record, const void* object, JsonForm form);

template <class T>
JsonValue ToJson(const T& value, JsonForm form) {
  return ToJson(TypeOf<T>(), &value, form);
}

// The same as text, made without a tree of JsonValues.
std::string ToJsonText(const Type& type, const void* value, JsonForm form);
std::string ToJsonText(const Record& record, const void* object, JsonForm form);
template <class T>
std::string ToJsonText(const T& value, JsonForm form) {
  return ToJsonText(TypeOf<T>(), &value, form);
}

}  // namespace Engine
