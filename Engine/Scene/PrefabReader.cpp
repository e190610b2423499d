/*
 * Turns the JSON file of a prefab into a tree of objects and a table of published nodes. A first
 * pass builds objects and components and notes which JSON belongs to which component. A second
 * reads the component fields, with references looked up in the finished tree, and a third checks
 * for what is lacking. Faults added on the way stay in the JSON reader until ThrowFaults. A prefab
 * within a prefab enters as a copy whose published nodes can be named by the outer file.
 */
#include "Engine/Scene/PrefabReader.h"

#include <fmt/core.h>

#include "Engine/Assets/AssetResolver.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Core/TypeName.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Scene/RequiredFields.h"

namespace Engine {
namespace {

// What a path of the file can name: its own nodes, and what the prefabs within publish.
struct Node {
  std::string Name;
  SceneObject* Object = nullptr;
  std::vector<Node> Children;
};

// Collects every match instead of stopping at the first, so that the caller can tell an ambiguous
// path. For "Panel/Door" the slash is at 5: children called "Panel" are entered, and "Door" is
// sought below each.
void FindNodes(const Node& node, std::string_view path, std::vector<SceneObject*>& found) {
  const size_t slash = path.find('/');
  for (const Node& child : node.Children) {
    if (child.Name != path.substr(0, slash)) continue;
    if (slash == std::string_view::npos) {
      found.push_back(child.Object);
    } else {
      FindNodes(child, path.substr(slash + 1), found);
    }
  }
}

// All nodes and components are there before the first field is read, so that a reference may lead anywhere.
class PrefabReader final : AssetResolver {
 public:
  PrefabReader(Assets& assets, const std::filesystem::path& file)
      : AssetResolver(assets),
        _json(ParseJsonFile(file)),
        _reader(file.string(), _json, JsonForm::Design, this) {}

  PrefabTree Read(const std::string& defaultName) {
    _tree.Root = MakeObject(_json, _root);
    // This also replaces a name that came from a contained prefab or from the first component.
    if (!_json.Find("name")) _tree.Root->SetName(defaultName);
    for (const ComponentFields& fields : _fields) {
      _reader.ReadFields(fields.Json, fields.Description, fields.Component);
    }
    // Checks wait until all fields are read, because a component can have two entries: a node may
    // set a component of its prefab's root, and an override of that same root may set it again.
    for (const ComponentFields& fields : _fields) {
      CheckRequiredFields(_reader, fields.Json, fields.Description, fields.Component);
    }
    _reader.ThrowFaults();
    CountPublished();
    return std::move(_tree);
  }

 private:
  struct ComponentFields {
    const JsonValue& Json;
    const Record& Description;
    void* Component;
  };

  // Starts from a copy of the named prefab, or from an empty object, and lets ReadNode lay the
  // settings of the file over it. An object still unnamed after that is called after the type of
  // its first component.
  std::unique_ptr<SceneObject> MakeObject(const JsonValue& json, Node& node) {
    const JsonValue* const prefab = json.Find("prefab");
    std::unique_ptr<SceneObject> object = prefab ? CopyPrefab(*prefab, node) : nullptr;
    if (!object) object = SceneObject::MakeApart("");
    // ReadNode and its helpers reach the object through the node, so this has to come first.
    node.Object = object.get();
    ReadNode(json, node);
    if (object->Name().empty() && !object->Components().empty()) {
      const Component& first = *object->Components().front();
      object->SetName(ShortTypeName(typeid(first)));
    }
    // Taken last, when the name is settled, because paths are compared with it.
    node.Name = object->Name();
    return object;
  }

  std::unique_ptr<SceneObject> CopyPrefab(const JsonValue& json, Node& node) {
    AssetRef<Prefab> prefab;
    _reader.Read(json, prefab);
    if (!prefab) return nullptr;
    _prefabs.push_back(prefab);
    // The source is copied and not the template, so the prefab steps meet these nodes unprepared
    // when they run on the outer tree.
    std::unique_ptr<SceneObject> copy = CopyTree(*prefab->Source().Root);
    const std::vector<SceneObject*> nodes = copy->Subtree();
    // Published indices count in the order of Subtree(), which is the same for the copy. The node
    // keeps its published name for paths, even if an override renames the object.
    for (const auto& [name, index] : prefab->Source().Published)
      node.Children.push_back({name, nodes[index], {}});
    return copy;
  }

  void ReadNode(const JsonValue& json, Node& node) {
    if (!json.As<JsonValue::Object>()) return _reader.AddFault(json, "a node in braces is expected");
    for (const auto& [name, value] : json.Members()) {
      if (name[0] >= 'A' && name[0] <= 'Z') {
        AddComponent(name, value, *node.Object);
      } else if (name == "children") {
        ReadChildren(value, node);
      } else if (name == "overrides") {
        ReadOverrides(value, node);
      } else if (name == "published") {
        Publish(value, *node.Object);
      } else if (name != "prefab") {
        // "prefab" is passed over above because MakeObject has dealt with it before this loop.
        ReadSetting(name, value, *node.Object);
      }
    }
  }

  void ReadChildren(const JsonValue& json, Node& node) {
    if (!json.As<JsonValue::List>()) return _reader.AddFault(json, "a list of nodes is expected");
    for (const JsonValue& child : json.Elements()) {
      // The reference holds during the recursion, which grows the list of childNode and not this
      // one.
      Node& childNode = node.Children.emplace_back();
      node.Object->AddChild(MakeObject(child, childNode));
    }
  }

  void ReadSetting(const std::string& name, const JsonValue& json, SceneObject& object) {
    Transform& transform = object.GetTransform();
    if (name == "name") {
      object.SetName(Value<std::string>(json));
    } else if (name == "position") {
      transform.SetLocalPosition(Value<glm::vec3>(json));
    } else if (name == "angles") {
      transform.SetLocalAngles(Value<glm::vec3>(json));
    } else if (name == "scale") {
      transform.SetLocalScale(Value<glm::vec3>(json));
    } else if (name == "active") {
      object.SetActive(Value<bool>(json));
    } else if (name == "layer") {
      object.SetLayer(Value<int>(json));
    } else {
      _reader.AddFault(json, "a node has no such setting");
    }
  }

  template <class T>
  T Value(const JsonValue& json) {
    // The braces give a bool or an int a definite value in case Read stores nothing.
    T value{};
    _reader.Read(json, value);
    return value;
  }

  // Applies each entry to the copied node through ReadNode, so an override can also add components
  // and children.
  void ReadOverrides(const JsonValue& json, Node& node) {
    if (!json.As<JsonValue::Object>())
      return _reader.AddFault(json, "published nodes in braces are expected");
    for (const auto& [name, value] : json.Members()) {
      Node* published = nullptr;
      for (Node& child : node.Children) {
        if (child.Name == name) published = &child;
      }
      if (published) {
        ReadNode(value, *published);
      } else {
        _reader.AddFault(value, "the prefab publishes no such node");
      }
    }
  }

  void Publish(const JsonValue& json, SceneObject& object) {
    const std::string name = Value<std::string>(json);
    // On a duplicate, emplace changes nothing and the first node keeps the name.
    if (!_published.emplace(name, &object).second) _reader.AddFault(json, "the name is taken");
  }

  // Reuses a component of the same class that came with a copied prefab, so the stated fields are
  // laid over the copied ones. Fields are just noted here, since the nodes they refer to may not
  // exist yet.
  void AddComponent(const std::string& name, const JsonValue& json, SceneObject& object) {
    const ComponentClass* const itsClass = ComponentClass::Find(name);
    if (!itsClass) return _reader.AddFault(json, "there is no such component");
    Component* component = nullptr;
    for (const std::unique_ptr<Component>& present : object.Components()) {
      if (ComponentClass::Of(*present) == itsClass) component = present.get();
    }
    if (!component) component = &itsClass->AddTo(object);
    _fields.push_back({json, itsClass->Description(), WholeObject(*component)});
  }

  // Demands exactly one node: two siblings called "Door" make the path "Door" fail with a count of
  // 2. The object itself is offered to the reference first, then its components in order until one
  // is accepted.
  void ResolveReference(const std::string& path, const Type& type, void* reference) override {
    std::vector<SceneObject*> found;
    FindNodes(_root, path, found);
    // FindNodes begins with the children of the root, so the root needs this name of its own.
    if (path == ".") found = {_root.Object};
    if (found.size() != 1) throw JsonError(fmt::format("{} nodes are called \"{}\"", found.size(), path));
    if (type.Reference.Assign(reference, found[0])) return;
    for (const std::unique_ptr<Component>& component : found[0]->Components()) {
      if (type.Reference.Assign(reference, component.get())) return;
    }
    throw JsonError(fmt::format("\"{}\" has no {}", path, type.Name));
  }

  // Turns pointers into positions, since a position also fits a copy of the tree while a pointer
  // does not. It has to run before the tree is moved out.
  void CountPublished() {
    const std::vector<SceneObject*> nodes = _tree.Root->Subtree();
    for (const auto& [name, object] : _published) {
      _tree.Published[name] = std::find(nodes.begin(), nodes.end(), object) - nodes.begin();
    }
  }

  // Declared before _reader, which is constructed from it, and kept as long because _fields holds
  // references into it.
  const JsonValue _json;
  JsonReader _reader;
  PrefabTree _tree;
  Node _root;
  std::vector<ComponentFields> _fields;
  std::map<std::string, SceneObject*> _published;
  // The prefabs within this one, kept until the end so that each is read once.
  std::vector<AssetRef<Prefab>> _prefabs;
};

}  // namespace

// The stem is the default name of the root: Door.json gives "Door".
PrefabTree ReadPrefab(Assets& assets, const std::filesystem::path& file) {
  return PrefabReader(assets, file).Read(file.stem().string());
}

}  // namespace Engine
