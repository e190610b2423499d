#pragma once

#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "Engine/Render/Models/Model.h"

namespace Engine {

// Draws the models below its object as one while all of them are there and nobody has moved them: a tree that
// is whole costs as much as one of its pieces. Models with materials of their own stay apart.
class JoinedModels final : public ListedComponent<JoinedModels> {
 public:
  static const Record& Description();

  // Makes the joined mesh, which all copies of a prefab share.
  void Prepare();
  // Finds out which objects are whole in this frame.
  static void JoinAll();

 protected:
  void OnCreated() override;

 private:
  // A part, or an object on the way to it, as it was first.
  struct Node {
    Ref<SceneObject> Object;
    glm::vec3 Position;
    glm::quat Rotation;
    glm::vec3 Scale;
  };

  bool IsWhole() const;
  void Show(bool isWhole);

  std::vector<Ref<Model>> _parts;
  AssetRef<Mesh> _mesh;
  std::vector<Node> _nodes;
  Ref<Model> _whole;
  bool _isWhole = false;
};

}  // namespace Engine
