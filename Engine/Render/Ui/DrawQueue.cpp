/*
 * Collects shapes as bytes of instance data and draws them with few calls. Add joins a shape to a
 * batch of like brush, texture and clip where that does not change what covers what; AddOpaque
 * gathers opaque shapes that no clip cuts in one batch of their own. Draw uploads everything in
 * one buffer, draws the opaque batch, then what lies behind, then the blended batches in order,
 * and empties the queue.
 */
#include "Engine/Render/Ui/DrawQueue.h"

#include <glm/vec4.hpp>
#include <glm/vector_relational.hpp>

#include "Engine/Render/Gpu/DrawState.h"
#include "Engine/Render/Gpu/RenderTarget.h"
#include "Engine/Render/Gpu/Texture.h"

namespace Engine {
namespace {

// Pixels by which neighbouring shapes may overlap after rounding, and still count as side by side.
constexpr float Tolerance = 0.01f;

bool Touch(const Bounds& a, const Bounds& b) {
  const glm::vec2 common = a.And(b).Size();
  return common.x > Tolerance && common.y > Tolerance;
}

bool IsWhole(const Bounds& covered, const std::optional<Bounds>& clip) {
  return !clip || (glm::all(glm::greaterThan(covered.Min, clip->Min - Tolerance)) &&
                   glm::all(glm::lessThan(covered.Max, clip->Max + Tolerance)));
}

void Clip(const std::optional<Bounds>& clip, glm::ivec2 targetSize) {
  if (!clip) return EndClip();
  // The far corner is clamped against the near one, so the size cannot turn negative: a clip from
  // (-5, 10) to (50, 40) on a 100 x 100 target gives corner (0, 10) and size (50, 30).
  const glm::ivec2 corner = glm::clamp(glm::ivec2(clip->Min), glm::ivec2(0), targetSize);
  ClipTo(corner, glm::clamp(glm::ivec2(clip->Max), corner, targetSize) - corner);
}

}  // namespace

Brush::Brush(std::string name, std::string_view vertexSource, std::string_view fragmentSource,
             VertexLayout instance)
    : Shader(std::move(name), vertexSource, fragmentSource), Instance(std::move(instance)) {
  Instance.IsPerInstance = true;
}

DrawQueue::DrawQueue() {
  _corners.Write(std::array<glm::vec2, 4>{{{0, 0}, {0, 1}, {1, 0}, {1, 1}}});
  _squares.SetVertices(_corners, {sizeof(glm::vec2), {{0, 2, 0}}});
}

void DrawQueue::Add(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                    const std::optional<Bounds>& clip, const Bounds& covered,
                    std::span<const std::byte> instances) {
  if (clip && !Touch(covered, *clip)) return;
  // A clip that cuts nothing off is dropped, so the shape can join unclipped batches.
  Batch& batch = FindBatch(brush, texture, IsWhole(covered, clip) ? std::nullopt : clip, covered);
  batch.Covered.push_back(covered);
  batch.Instances.insert(batch.Instances.end(), instances.begin(), instances.end());
}

void DrawQueue::AddOpaque(const Brush& brush, const std::optional<Bounds>& clip, const Bounds& covered,
                          std::span<const std::byte> instances) {
  if (clip && !Touch(covered, *clip)) return;
  if (!IsWhole(covered, clip)) return Add(brush, nullptr, clip, covered, instances);
  _opaque.Brush = &brush;
  // Later shapes go to the front of the list, so that the nearest is drawn first and the depth
  // test can spare the pixels it hides.
  _opaque.Instances.insert(_opaque.Instances.begin(), instances.begin(), instances.end());
}

DrawQueue::Batch& DrawQueue::FindBatch(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                                       const std::optional<Bounds>& clip, const Bounds& covered) {
  // The earliest fitting batch, so that later shapes can join it too.
  Batch* found = nullptr;
  const std::span<Batch> batches = Batches();
  // Goes from the newest batch back until one touches the shape: joining an earlier one would put
  // the shape beneath it. The touching batch itself may still take it, as its instances are drawn
  // in order.
  for (auto batch = batches.rbegin(); batch != batches.rend(); ++batch) {
    if (batch->Brush == &brush && batch->Texture == texture && batch->Clip == clip) found = &*batch;
    const bool liesBehind = std::any_of(batch->Covered.begin(), batch->Covered.end(),
                                        [&](const Bounds& other) { return Touch(covered, other); });
    if (liesBehind) break;
  }
  return found ? *found : BeginBatch(brush, texture, clip);
}

DrawQueue::Batch& DrawQueue::BeginBatch(const Brush& brush, const std::shared_ptr<const Texture>& texture,
                                        const std::optional<Bounds>& clip) {
  // A new batch may move the others in memory, so a returned reference holds only until the next
  // call.
  if (_batchCount == _batches.size()) _batches.emplace_back();
  Batch& batch = _batches[_batchCount++];
  batch.Brush = &brush;
  batch.Texture = texture;
  batch.Clip = clip;
  batch.Covered.clear();
  batch.Instances.clear();
  return batch;
}

void DrawQueue::Draw(glm::ivec2 targetSize, const std::function<void()>& drawBehind) {
  // The same order as the drawing below, since start only moves on by each batch's bytes.
  _all = _opaque.Instances;
  for (const Batch& batch : Batches()) {
    _all.insert(_all.end(), batch.Instances.begin(), batch.Instances.end());
  }
  _instances.Write(_all, true);

  _callCount = 0;
  size_t start = 0;
  RenderTarget::ClearDepth();
  DrawState{.TestsDepth = true, .WritesDepth = true}.Apply();
  if (!_opaque.Instances.empty()) Draw(_opaque, start, targetSize);
  if (drawBehind) drawBehind();
  // Set again, as drawBehind may have changed it. Blended shapes test depth without writing it, so
  // they do not hide one another.
  DrawState{.Blending = Blend::Premultiplied, .TestsDepth = true}.Apply();
  for (Batch& batch : Batches()) {
    Draw(batch, start, targetSize);
    // A batch kept for reuse would otherwise keep its texture alive.
    batch.Texture = nullptr;
  }
  EndClip();
  _opaque.Instances.clear();
  _batchCount = 0;
}

void DrawQueue::Draw(const Batch& batch, size_t& start, glm::ivec2 targetSize) {
  _squares.SetVertices(_instances, batch.Brush->Instance, start);
  batch.Brush->Shader.Use();
  // Scales pixels to clip space, which is 2 wide: at 800 pixels, each is 0.0025.
  batch.Brush->Shader.Set("toClip", 2.0f / glm::vec2(targetSize));
  if (batch.Texture) batch.Texture->Bind(0);
  Clip(batch.Clip, targetSize);
  _squares.DrawInstances(batch.Instances.size() / batch.Brush->Instance.Stride, 4, 0,
                         Primitive::TriangleStrip);
  start += batch.Instances.size();
  ++_callCount;
}

}  // namespace Engine
