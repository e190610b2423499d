/*
 * Walks a described object side by side with the JSON it was read from and adds a fault for what
 * is lacking. CheckRequiredFields goes through the fields of one record, and CheckWithin leads
 * back to it for records inside lists, optionals and other records. The values have to be read
 * beforehand, since they are judged along with the JSON.
 */
#include "Engine/Scene/RequiredFields.h"

#include <fmt/core.h>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Scene/EventCall.h"

namespace Engine {
namespace {

// Other kinds count as given, so a number that the file leaves out is no fault here.
bool IsEmpty(const Type& type, const void* value) {
  if (type.Kind == TypeKind::Reference) return !type.Reference.Get(value);
  if (type.Kind == TypeKind::Asset) return !static_cast<const AssetReference*>(value)->Asset;
  return false;
}

// Checks the records within a value. Only those that the file states can lack something.
void CheckWithin(JsonReader& reader, const JsonValue& json, const Type& type, const void* value) {
  if (type.Kind == TypeKind::Record) CheckRequiredFields(reader, json, type.Description(), value);
  // Elements are paired by index, which needs equal counts. With three in the JSON and two in the
  // list, none is entered.
  if (type.Kind == TypeKind::List && json.Elements().size() == type.List.Count(value)) {
    for (size_t i = 0; i < json.Elements().size(); ++i) {
      CheckWithin(reader, json.Elements()[i], type.Element(), type.List.At(const_cast<void*>(value), i));
    }
  }
  const void* const object = type.Kind == TypeKind::Optional ? type.Optional.Get(value) : nullptr;
  if (!object) return;
  // A family member is checked by its own description instead of that of the element type.
  if (const Family::Member* const member = type.Optional.Member(value)) {
    CheckRequiredFields(reader, json, *member->Description, object);
  } else {
    CheckWithin(reader, json, type.Element(), object);
  }
}

void CheckCall(JsonReader& reader, const JsonValue& json, const EventCall& call) {
  if (call.Target && !HasOperation(*call.Target, call.Call)) {
    reader.AddFault(json, fmt::format("{} has no operation {}", call.Target->Name(), call.Call));
  }
}

}  // namespace

void CheckRequiredFields(JsonReader& reader, const JsonValue& json, const Record& record,
                         const void* object) {
  for (const Field& field : record.Fields()) {
    const std::string name = JsonName(field, JsonForm::Design);
    const JsonValue* const stated = json.Find(name);
    const Type& type = field.ValueType();
    const void* const value = field.In(object);
    // A field that is stated but empty has a fault already.
    if (!stated && !field.IsOptional && IsEmpty(type, value)) {
      reader.AddFault(json, fmt::format("{} must be given", name));
    }
    // Runs for unstated fields too, so a list that is left out can still break its limit.
    if (const std::string fault = FindBrokenLimit(field, type, value); !fault.empty()) {
      reader.AddFault(json, fmt::format("{} {}", name, fault));
    }
    if (stated) CheckWithin(reader, *stated, type, value);
  }
  // The address of the description tells the type, which is what permits the cast from void.
  if (&record == &EventCall::Description()) CheckCall(reader, json, *static_cast<const EventCall*>(object));
}

}  // namespace Engine
