#include "Configs/Checks/DataWalk.h"

#include <fmt/core.h>

namespace Varnholt::Common {
namespace {

// An author finds a quest by its name rather than by its number.
std::string NameOf(const Engine::Type& type, const void* element, size_t index) {
  if (type.Kind == Engine::TypeKind::Record) {
    for (const std::string_view name : {"InternalId", "Name", "Id", "DescriptionKey"}) {
      for (const Engine::Field& field : type.Description().Fields()) {
        if (field.DesignName != name || field.ValueType().Kind != Engine::TypeKind::String) continue;
        const auto& text = *static_cast<const std::string*>(field.In(element));
        if (!text.empty()) return text;
      }
    }
  }
  return std::to_string(index);
}

class DataWalk {
 public:
  explicit DataWalk(const VisitValue& visit) : _visit(visit) {}

  void Walk(const Engine::Record& record, const void* object, const std::string& path) {
    for (const Engine::Field& field : record.Fields()) {
      const std::string place =
          path.empty() ? field.DesignName : fmt::format("{}.{}", path, field.DesignName);
      Walk(field, field.ValueType(), field.In(object), place);
    }
  }

 private:
  void Walk(const Engine::Field& field, const Engine::Type& type, const void* value,
            const std::string& path) {
    using Engine::TypeKind;
    _visit(path, field, type, value);
    if (type.Kind == TypeKind::Record) return Walk(type.Description(), value, path);
    if (type.Kind == TypeKind::Optional) return WalkOptional(field, type, value, path);
    if (type.Kind == TypeKind::List) {
      for (size_t i = 0; i < type.List.Count(value); ++i) {
        const void* const element = type.List.At(const_cast<void*>(value), i);
        Walk(field, type.Element(), element, fmt::format("{}[{}]", path, NameOf(type.Element(), element, i)));
      }
    }
    if (type.Kind == TypeKind::Map) {
      const auto walk = [&](const void* element) { Walk(field, type.Element(), element, path); };
      type.Map.Visit(value, const_cast<void*>(static_cast<const void*>(&walk)),
                     [](void* context, const void*, const void* element) {
                       (*static_cast<decltype(walk)*>(context))(element);
                     });
    }
  }

  void WalkOptional(const Engine::Field& field, const Engine::Type& type, const void* value,
                    const std::string& path) {
    const void* const object = type.Optional.Get(value);
    if (!object) return;
    if (const Engine::Family::Member* const member = type.Optional.Member(value)) {
      Walk(*member->Description, object, path);
    } else {
      Walk(field, type.Element(), object, path);
    }
  }

  const VisitValue& _visit;
};

}  // namespace

void WalkData(const Engine::Record& record, const void* object, const std::string& path,
              const VisitValue& visit) {
  DataWalk(visit).Walk(record, object, path);
}

}  // namespace Varnholt::Common
