/*
 * Keeps the children whose names start with "Piece" and uses their active state as the only record
 * of what is left. Losing pieces switches them off, and once none is active a delayed sequence
 * switches all of them on again.
 */
#include "Main/TestScene/TestBody.h"

#include <algorithm>

#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt {
namespace {

constexpr double SecondsToGrow = 6;

}  // namespace

DESCRIBE_COMPONENT(TestBody, _radius);

void TestBody::OnCreated() {
  for (size_t i = 0; i < Object().ChildCount(); ++i) {
    Engine::SceneObject& child = Object().Child(i);
    if (child.Name().starts_with("Piece")) _pieces.push_back(&child);
  }
}

bool TestBody::HasPieces() const {
  return std::any_of(_pieces.begin(), _pieces.end(), [](const auto* piece) { return piece->IsActive(); });
}

void TestBody::LosePiece() {
  // Searches from the back, so the pieces go in the reverse order of the children: of three, the
  // third goes first.
  const auto last =
      std::find_if(_pieces.rbegin(), _pieces.rend(), [](const auto* piece) { return piece->IsActive(); });
  if (last == _pieces.rend()) return;
  (*last)->SetActive(false);
  Engine::PunchScale(Object(), {0.12f, -0.14f, 0.12f}, 0.35, 3);
  // Only the loss of the last active piece starts the wait, and further calls return early above,
  // so no second wait begins meanwhile.
  if (!HasPieces()) Engine::Sequence().Wait(SecondsToGrow).Append([this] { Grow(); }).TiedTo(Object());
}

void TestBody::Grow() {
  for (Engine::SceneObject* const piece : _pieces) {
    piece->SetActive(true);
    Engine::ScaleTo(*piece, 1, 0.4).From(glm::vec3(0)).Ease(Engine::Ease::OutQuad);
  }
}

}  // namespace Varnholt
