/*
 * Draws any number of pieces in one instanced call. The instance buffer holds only what differs
 * between pieces; the corners stay in the store's texture, where the shader finds them by start
 * and vertex number. Pieces must be uploaded before Draw, as the number of instances is taken from
 * the list and their contents from the buffer.
 */
#include "Engine/Render/World/ModelPieces.h"

#include "Engine/Render/Gpu/Shader.h"
#include "Engine/Render/World/TriangleStore.h"

namespace Engine {
namespace {

// Attribute 4 reads Hue, Glow, Alpha and VisibleShare as one vec4, so they must stay together in
// this order.
const VertexLayout PieceFields{sizeof(ModelPiece),
                               {{0, 4, 0},
                                {1, 4, sizeof(glm::vec4)},
                                {2, 4, 2 * sizeof(glm::vec4)},
                                {3, 4, offsetof(ModelPiece, Tint), VertexField::Type::Share},
                                {4, 4, offsetof(ModelPiece, Hue)},
                                {5, 2, offsetof(ModelPiece, Start)}},
                               true};

// The world's light takes the first two texture units.
constexpr int TextureUnit = 2;

}  // namespace

// Each of the first three words holds 21 bits of position, 8 of normal and 3 more, of which only
// those of x are used, as the surface. Positions run from -1 for 0 to 1 for 2097151, and the rows
// of the matrix must bring them to size.
const std::string_view ModelInput = R"(
uniform highp usampler2D triangles;
// The rows of a matrix.
layout(location = 0) in vec4 placeX;
layout(location = 1) in vec4 placeY;
layout(location = 2) in vec4 placeZ;
layout(location = 3) in vec4 tint;
// Hue, glow, alpha, visible share.
layout(location = 4) in vec4 look;
layout(location = 5) in vec2 start;

vec3 cornerPosition;
vec3 cornerNormal;
vec3 cornerColor;
float openness;
uint surface;

void ReadCorner() {
  uvec4 words = texelFetch(triangles, ivec2(start) + ivec2(gl_VertexID, 0), 0);
  cornerPosition = vec3(words.xyz >> 11u) * (2.0 / 2097151.0) - 1.0;
  cornerNormal = vec3((words.xyz >> 3u) & 255u) - 127.0;
  surface = words.x & 7u;
  vec4 paint = vec4((uvec4(words.w) >> uvec4(0u, 8u, 16u, 24u)) & 255u) / 255.0;
  cornerColor = paint.rgb;
  openness = paint.a;
}

vec3 ToWorld(vec4 p) { return vec3(dot(placeX, p), dot(placeY, p), dot(placeZ, p)); }
vec3 NormalInWorld() { return normalize(ToWorld(vec4(cornerNormal, 0.0))); }
)";

ModelPieces::ModelPieces() {
  _geometry.SetVertices(_buffer, PieceFields);
}

void ModelPieces::Draw(const Shader& shader, const TriangleStore& store) const {
  store.GetTexture().Bind(TextureUnit);
  shader.Set("triangles", TextureUnit);
  _geometry.DrawInstances(_pieces.size(), TriangleStore::PieceSize);
}

}  // namespace Engine
