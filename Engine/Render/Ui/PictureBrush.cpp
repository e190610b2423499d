#include "Engine/Render/Ui/PictureBrush.h"

#include "Engine/Render/Ui/TexturedBox.h"

namespace Engine {
namespace {

struct PictureInstance {
  TexturedBox Place;
  float Greyness, Depth;
  PackedColor Tint;
};

constexpr std::string_view PictureVertexSource = R"(
layout(location = 0) in vec2 corner;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 sides;
layout(location = 3) in vec4 part;
layout(location = 4) in vec2 greynessAndDepth;
layout(location = 5) in vec4 tint;

uniform vec2 toClip;

out vec2 at;
out float grey;
out vec4 tintColor;

void main() {
  at = mix(part.xy, part.zw, corner);
  grey = greynessAndDepth.x;
  tintColor = vec4(tint.rgb * tint.a, tint.a);
  gl_Position = vec4((place + sides.xy * corner.x + sides.zw * corner.y) * toClip - 1.0, greynessAndDepth.y, 1.0);
})";

constexpr std::string_view PictureFragmentSource = R"(
uniform sampler2D image;
in vec2 at;
in mediump float grey;
in mediump vec4 tintColor;
out mediump vec4 color;

void main() {
  mediump vec4 seen = texture(image, at);
  seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.299, 0.587, 0.114))), grey);
  color = seen * tintColor;
})";

const VertexLayout PictureInstanceLayout = {
    sizeof(PictureInstance),
    {{1, 2, offsetof(PictureInstance, Place.Corner)},
     {2, 4, offsetof(PictureInstance, Place.Across)},
     {3, 4, offsetof(PictureInstance, Place.From)},
     {4, 2, offsetof(PictureInstance, Greyness)},
     {5, 4, offsetof(PictureInstance, Tint), VertexField::Type::Share}},
};

}  // namespace

PictureBrush::PictureBrush()
    : _brush("picture", PictureVertexSource, PictureFragmentSource, PictureInstanceLayout) {}

void PictureBrush::Paint(const TexturePart& picture, const Bounds& box, const Color& tint, const Paper& paper,
                         DrawQueue& queue) const {
  const PictureInstance instance{
      {paper, box, picture.LowerLeft, picture.UpperRight}, paper.Greyness, paper.Depth, paper.Pack(tint)};
  queue.Add<PictureInstance>(_brush, picture.Texture, paper.Clip, paper.Cover(paper.Cut(box)),
                             {&instance, 1});
}

}  // namespace Engine
