#include "Engine/Render/Ui/SlabBrush.h"

#include "Engine/Render/Ui/Paper.h"
#include "Engine/Ui/Paint.h"

namespace Engine {
namespace {

struct SlabInstance {
  // The box's axes in pixels per unit, and its middle in pixels.
  glm::mat3x2 ToPixels;
  // From the middle to the edges of what is drawn.
  glm::vec2 From, To;
  glm::vec2 HalfSize;
  float Radius;
  // Half the width of the fading edge, never less than half a pixel.
  float Softness;
  // The width of the rim at the sides, at the top and at the bottom. 0 where the slab has none.
  glm::vec3 Rim;
  float Lip;
  float ShadowDrop, ShadowSoftness;
  float Depth;
  PackedColor FaceTop, FaceBottom, RimTop, RimBottom, LipTop, LipBottom, Shadow;
};

// All positions are units from the middle of the box. A colour runs from the top to the bottom of its own
// part, and beyond the part where nobody sees it.
constexpr std::string_view SlabVertexSource = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec4 axes;
layout(location = 2) in vec2 middle;
layout(location = 3) in vec4 reach;
layout(location = 4) in vec4 box;
layout(location = 5) in vec4 rimAndLip;
layout(location = 6) in vec3 shadowAndDepth;
layout(location = 7) in vec4 faceTop;
layout(location = 8) in vec4 faceBottom;
layout(location = 9) in vec4 rimTop;
layout(location = 10) in vec4 rimBottom;
layout(location = 11) in vec4 lipTop;
layout(location = 12) in vec4 lipBottom;
layout(location = 13) in vec4 shadow;

uniform vec2 toClip;

out vec2 at;
out vec4 faceColor;
out vec4 rimColor;
out vec4 lipColor;
out vec4 shadowColor;
out vec4 shape;
out vec4 edges;
out vec2 shadowEdge;
out vec2 hasRimAndLip;

vec4 Premultiplied(vec4 color) { return vec4(color.rgb * color.a, color.a); }
vec4 Run(vec4 top, vec4 bottom, float y, float from, float to) {
  return mix(Premultiplied(bottom), Premultiplied(top), (y - from) / max(to - from, 0.001));
}

void main() {
  at = mix(reach.xy, reach.zw, corner);
  shape = box;
  edges = rimAndLip;
  shadowEdge = shadowAndDepth.xy;
  hasRimAndLip = vec2(any(greaterThan(rimAndLip.xyz, vec3(0.0))), rimAndLip.w > 0.0);
  float high = box.y;
  rimColor = Run(rimTop, rimBottom, at.y, -high, high);
  faceColor = Run(faceTop, faceBottom, at.y, rimAndLip.z - high, high - rimAndLip.y);
  lipColor = Run(lipTop, lipBottom, at.y + rimAndLip.w, -high, high);
  shadowColor = Premultiplied(shadow);
  gl_Position = vec4((axes.xy * at.x + axes.zw * at.y + middle) * toClip - 1.0, shadowAndDepth.z, 1.0);
})";

constexpr std::string_view SlabFragmentSource = R"(
in vec2 at;
in mediump vec4 faceColor;
in mediump vec4 rimColor;
in mediump vec4 lipColor;
in mediump vec4 shadowColor;
in vec4 shape;
in vec4 edges;
in vec2 shadowEdge;
in vec2 hasRimAndLip;
out mediump vec4 color;

float Distance(vec2 point, vec2 halfSize, float radius) {
  vec2 q = abs(point) - halfSize + radius;
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}
mediump float Cover(float distance, float softness) { return 1.0 - smoothstep(-softness, softness, distance); }

void main() {
  vec2 halfSize = shape.xy;
  float radius = shape.z;
  float softness = shape.w;
  color = shadowColor * Cover(Distance(at + vec2(0.0, shadowEdge.x), halfSize, radius), shadowEdge.y);
  float lip = Cover(Distance(at + vec2(0.0, edges.w), halfSize, radius), softness);
  color = mix(color, lipColor, lip * hasRimAndLip.y);
  color = mix(color, rimColor, Cover(Distance(at, halfSize, radius), softness) * hasRimAndLip.x);
  vec2 faceMiddle = vec2(0.0, (edges.z - edges.y) * 0.5);
  vec2 faceHalf = halfSize - vec2(edges.x, (edges.y + edges.z) * 0.5);
  color = mix(color, faceColor, Cover(Distance(at - faceMiddle, faceHalf, max(radius - edges.x, 0.0)), softness));
})";

constexpr std::string_view InsideSource = R"(
in mediump vec4 faceColor;
out mediump vec4 color;
void main() { color = faceColor; })";

const VertexLayout SlabInstanceLayout = {
    sizeof(SlabInstance),
    {{1, 4, offsetof(SlabInstance, ToPixels)},
     {2, 2, offsetof(SlabInstance, ToPixels) + sizeof(glm::vec4)},
     {3, 4, offsetof(SlabInstance, From)},
     {4, 4, offsetof(SlabInstance, HalfSize)},
     {5, 4, offsetof(SlabInstance, Rim)},
     {6, 3, offsetof(SlabInstance, ShadowDrop)},
     {7, 4, offsetof(SlabInstance, FaceTop), VertexField::Type::Share},
     {8, 4, offsetof(SlabInstance, FaceBottom), VertexField::Type::Share},
     {9, 4, offsetof(SlabInstance, RimTop), VertexField::Type::Share},
     {10, 4, offsetof(SlabInstance, RimBottom), VertexField::Type::Share},
     {11, 4, offsetof(SlabInstance, LipTop), VertexField::Type::Share},
     {12, 4, offsetof(SlabInstance, LipBottom), VertexField::Type::Share},
     {13, 4, offsetof(SlabInstance, Shadow), VertexField::Type::Share}},
};

// Pixels. A slab with a smaller inside is drawn as a whole: splitting it would cost more than it saves.
constexpr float LeastInside = 48;

// The part of the face that no edge reaches, around the middle of the slab's box.
Bounds FindInside(const SlabInstance& instance) {
  const float radius = std::max(instance.Radius - instance.Rim.x, 0.0f);
  // Where the corner's arc runs at 45 degrees.
  const float inset = instance.Softness + radius * (1 - std::sqrt(0.5f));
  return {-instance.HalfSize + glm::vec2(instance.Rim.x, instance.Rim.z) + inset,
          instance.HalfSize - glm::vec2(instance.Rim.x, instance.Rim.y) - inset};
}

bool IsSeen(const Gradient& colors) {
  return colors.Top.a > 0 || colors.Bottom.a > 0;
}

// Many slabs are invisible and only take touches.
bool IsSeen(const PaintedSlab& slab) {
  const bool hasRim = slab.RimSide > 0 || slab.RimTop > 0 || slab.RimBottom > 0;
  return IsSeen(slab.Face) || (hasRim && IsSeen(slab.Rim)) || (slab.Lip > 0 && IsSeen(slab.LipColors)) ||
         slab.Shadow.a > 0;
}

}  // namespace

SlabBrush::SlabBrush()
    : _edges("slab", SlabVertexSource, SlabFragmentSource, SlabInstanceLayout),
      _inside("slab inside", SlabVertexSource, InsideSource, SlabInstanceLayout) {}

void SlabBrush::Paint(const PaintedSlab& slab, const Paper& paper, DrawQueue& queue) const {
  if (paper.Alpha <= 0 || !IsSeen(slab)) return;
  const glm::vec2 halfSize = slab.Box.Size() * 0.5f;
  // A crisp edge is as wide as a pixel; the curve of the fading makes it look narrower than it is.
  const float crisp = 0.7f / paper.PixelsPerUnit();
  const float softness = std::max(slab.Softness, crisp);
  const float shadowSoftness = std::max(slab.ShadowSoftness, crisp);
  SlabInstance instance{
      .ToPixels = paper.ToPixels,
      .HalfSize = halfSize,
      .Radius = std::min(slab.Radius, std::min(halfSize.x, halfSize.y)),
      .Softness = softness,
      .Rim = {slab.RimSide, slab.RimTop, slab.RimBottom},
      .Lip = slab.Lip,
      .ShadowDrop = slab.ShadowDrop,
      .ShadowSoftness = shadowSoftness,
      .Depth = paper.Depth,
      .FaceTop = paper.Pack(slab.Face.Top),
      .FaceBottom = paper.Pack(slab.Face.Bottom),
      .RimTop = paper.Pack(slab.Rim.Top),
      .RimBottom = paper.Pack(slab.Rim.Bottom),
      .LipTop = paper.Pack(slab.LipColors.Top),
      .LipBottom = paper.Pack(slab.LipColors.Bottom),
      .Shadow = paper.Pack(slab.Shadow),
  };
  const glm::vec2 middle = slab.Box.Center();
  instance.ToPixels[2] = paper.Point(middle);
  const bool isOpaque = instance.FaceTop[3] == 255 && instance.FaceBottom[3] == 255;
  const auto add = [&](const Brush& brush, const Bounds& part) {
    const Bounds seen = paper.Cut({middle + part.Min, middle + part.Max});
    instance.From = seen.Min - middle;
    instance.To = seen.Max - middle;
    const std::span<const SlabInstance> instances(&instance, 1);
    if (&brush == &_inside && isOpaque) {
      queue.AddOpaque(brush, paper.Clip, paper.Cover(seen), instances);
    } else {
      queue.Add(brush, nullptr, paper.Clip, paper.Cover(seen), instances);
    }
  };

  const bool hasShadow = slab.Shadow.a > 0;
  const float margin = hasShadow ? std::max(softness, shadowSoftness) : softness;
  const float drop = std::max(slab.Lip, hasShadow ? slab.ShadowDrop : 0.0f);
  const Bounds whole{-halfSize - glm::vec2(margin, margin + drop), halfSize + margin};
  const Bounds inside = FindInside(instance);
  const glm::vec2 insidePixels = inside.Size() * paper.PixelsPerUnit();
  if (std::min(insidePixels.x, insidePixels.y) < LeastInside) return add(_edges, whole);
  add(_edges, {whole.Min, {whole.Max.x, inside.Min.y}});
  add(_edges, {{whole.Min.x, inside.Max.y}, whole.Max});
  add(_edges, {{whole.Min.x, inside.Min.y}, {inside.Min.x, inside.Max.y}});
  add(_edges, {{inside.Max.x, inside.Min.y}, {whole.Max.x, inside.Max.y}});
  add(_inside, inside);
}

}  // namespace Engine
