#include "Configs/Checks/TextCheck.h"

#include "Configs/Checks/Problems.h"
#include "Engine/Records/Record.h"
#include "Engine/Text/Language.h"

namespace Varnholt::Common {
namespace {

// Walks over all data and looks at the fields that are described as keys of texts.
class TextCheck {
 public:
  explicit TextCheck(const Engine::Language& language) : _language(language) {}

  void Walk(const Engine::Record& record, const void* object, const std::string& path) {
    for (const Engine::Field& field : record.Fields()) {
      const std::string place =
          path.empty() ? field.DesignName : fmt::format("{}.{}", path, field.DesignName);
      if (field.TextTable.empty()) {
        Walk(field.ValueType(), field.In(object), place);
      } else {
        CheckKey(field.TextTable, *static_cast<const std::string*>(field.In(object)), place);
      }
    }
  }

  const std::vector<std::string>& Found() const { return _problems.All(); }

 private:
  void CheckKey(const std::string& table, const std::string& key, const std::string& place) {
    if (key.empty() || _language.Find(table, key)) return;
    _problems.Add(place, "there is no text \"{}\" in {}", key, table);
  }

  void Walk(const Engine::Type& type, const void* value, const std::string& path) {
    using Engine::TypeKind;
    if (type.Kind == TypeKind::Record) return Walk(type.Description(), value, path);
    if (type.Kind == TypeKind::Optional) return WalkOptional(type, value, path);
    if (type.Kind == TypeKind::List) {
      for (size_t i = 0; i < type.List.Count(value); ++i) {
        Walk(type.Element(), type.List.At(const_cast<void*>(value), i), fmt::format("{}[{}]", path, i));
      }
    }
    if (type.Kind == TypeKind::Map) {
      const auto walk = [&](const void* element) { Walk(type.Element(), element, path); };
      type.Map.Visit(value, const_cast<void*>(static_cast<const void*>(&walk)),
                     [](void* context, const void*, const void* element) {
                       (*static_cast<decltype(walk)*>(context))(element);
                     });
    }
  }

  void WalkOptional(const Engine::Type& type, const void* value, const std::string& path) {
    const void* const object = type.Optional.Get(value);
    if (!object) return;
    if (const Engine::Family::Member* const member = type.Optional.Member(value)) {
      Walk(*member->Description, object, path);
    } else {
      Walk(type.Element(), object, path);
    }
  }

  const Engine::Language& _language;
  Problems _problems;
};

}  // namespace

std::vector<std::string> CheckTexts(const Engine::Record& record, const void* data,
                                    const Engine::Language& language) {
  TextCheck check(language);
  check.Walk(record, data, "");
  return check.Found();
}

}  // namespace Varnholt::Common
