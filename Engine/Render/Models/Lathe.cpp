#include <fast_float/fast_float.h>
#include <fmt/core.h>

#include <glm/gtc/constants.hpp>

#include "Engine/Render/Models/Shape.h"
#include "Engine/Render/Models/Variation.h"
#include "Engine/Scene/ComponentClass.h"

namespace Engine {
namespace {

struct ProfilePoint {
  float Radius;
  float Height;
  // The colour of the band that ends here.
  Paint Color;
};

float ReadNumber(std::string_view text, std::string_view point) {
  float number = 0;
  const auto [end, error] = fast_float::from_chars(text.data(), text.data() + text.size(), number);
  // The number must fill the whole text: "0.5x" is refused, and so is an empty text.
  if (error == std::errc() && end == text.data() + text.size()) return number;
  throw std::runtime_error(fmt::format("\"{}\" is no point of a profile: write radius@height:colour", point));
}

std::vector<ProfilePoint> ReadProfile(std::string_view text, std::string_view firstColor, Mesh& mesh) {
  std::vector<ProfilePoint> points;
  int color = -1;
  while (!text.empty()) {
    const std::string_view point = text.substr(0, text.find(' '));
    text.remove_prefix(std::min(point.size() + 1, text.size()));
    // Several spaces in a row leave empty points between them, which do not count.
    if (point.empty()) continue;
    const std::string_view place = point.substr(0, point.find(':'));
    if (place.size() < point.size()) {
      color = mesh.AddColor(point.substr(place.size() + 1));
    } else if (color < 0 && !points.empty()) {
      color = mesh.AddColor(firstColor);
    }
    // Without an @ the height is read from an empty text, so ReadNumber throws and names the
    // point.
    const size_t at = std::min(place.find('@'), place.size());
    points.push_back({ReadNumber(place.substr(0, at), point),
                      ReadNumber(place.substr(std::min(at + 1, place.size())), point),
                      {color, color}});
  }
  if (points.size() < 2) throw std::runtime_error("a profile needs two points at least");
  return points;
}

// The corners of a lathe, ring by ring.
struct Rings {
  std::vector<ProfilePoint> Points;
  std::vector<std::vector<glm::vec3>> Positions;
  std::vector<float> Openness;

  size_t Sides() const { return Positions.front().size(); }
  // The side wraps around, so callers may ask for side + 1 at the last side and get the first
  // corner.
  MeshCorner Corner(size_t ring, size_t side, Surface kind) const {
    return {Positions[ring][side % Sides()], {}, {}, Openness[ring], kind};
  }
};

std::vector<glm::vec2> CircleOf(int sides) {
  std::vector<glm::vec2> corners;
  for (int i = 0; i < sides; ++i) {
    const float angle = glm::two_pi<float>() * static_cast<float>(i) / static_cast<float>(sides);
    corners.emplace_back(std::cos(angle), std::sin(angle));
  }
  return corners;
}

Rings MakeRings(std::vector<ProfilePoint> points, const std::vector<glm::vec2>& outline, const Lathe& lathe,
                Random& chance) {
  const auto isLower = [](const ProfilePoint& a, const ProfilePoint& b) { return a.Height < b.Height; };
  const auto [lowest, highest] = std::minmax_element(points.begin(), points.end(), isLower);
  const float foot = lowest->Height;
  // The lower limit keeps the division below from failing when all points lie at one height, as in
  // a flat disc.
  const float height = std::max(highest->Height - foot, 1e-4f);

  Rings rings;
  for (const ProfilePoint& point : points) {
    std::vector<glm::vec3>& ring = rings.Positions.emplace_back();
    for (const glm::vec2& corner : outline) {
      const glm::vec2 onGround = corner * point.Radius * (1 + lathe.Noise * Spread(chance));
      // A tip is one point, however many sides end there.
      const float rise = point.Radius > 0 ? 0.2f * lathe.Noise * Spread(chance) : 0;
      ring.emplace_back(onGround.x, point.Height + rise, onGround.y);
    }
    // Rings get lighter from the foot up and are fully open from 1 / 1.6 = 0.625 of the height.
    // With a height of 2, a ring 0.5 above the foot has a share of 0.4; an Occlusion of 0.5 then
    // gives 0.7.
    const float share = std::clamp(1.6f * (point.Height - foot) / height, 0.0f, 1.0f);
    rings.Openness.push_back(glm::mix(lathe.Occlusion, 1.0f, share));
  }
  rings.Points = std::move(points);
  return rings;
}

void AddFlatBand(Mesh& mesh, const Rings& rings, size_t ring, const Lathe& lathe, Random& chance) {
  for (size_t side = 0; side < rings.Sides(); ++side) {
    std::array<MeshCorner, 4> corners{
        rings.Corner(ring - 1, side, lathe.Kind), rings.Corner(ring - 1, side + 1, lathe.Kind),
        rings.Corner(ring, side + 1, lathe.Kind), rings.Corner(ring, side, lathe.Kind)};
    // Drawn once for each side, so that both triangles of the four-cornered face have the same
    // colour.
    const Paint color = Vary(rings.Points[ring].Color, chance);
    for (MeshCorner& corner : corners) corner.Color = color;
    mesh.AddFacet(corners[0], corners[1], corners[3], lathe.Slot);
    mesh.AddFacet(corners[1], corners[2], corners[3], lathe.Slot);
  }
}

// Across and up, at a right angle to the band that ends at this ring.
glm::vec2 BandNormal(const Rings& rings, size_t ring) {
  const ProfilePoint& from = rings.Points[ring - 1];
  const ProfilePoint& to = rings.Points[ring];
  // From 0@1 to 1@0 this is (1, 1): outwards and up. Two equal points give a length of zero, which
  // must not be normalized.
  const glm::vec2 normal(from.Height - to.Height, to.Radius - from.Radius);
  return glm::dot(normal, normal) > 0 ? glm::normalize(normal) : normal;
}

void AddSmoothBand(Mesh& mesh, const Rings& rings, size_t ring, const Lathe& lathe) {
  const glm::vec2 own = BandNormal(rings, ring);
  // Both bands that meet at a ring add up the same two normals, so the light runs on smoothly
  // across it. Their corners are still separate, which lets the colour change sharply there.
  const glm::vec2 above = ring > 1 ? own + BandNormal(rings, ring - 1) : own;
  const glm::vec2 below = ring + 1 < rings.Points.size() ? own + BandNormal(rings, ring + 1) : own;
  const std::vector<glm::vec2> around = CircleOf(static_cast<int>(rings.Sides()));

  std::vector<int> corners;
  for (size_t side = 0; side < rings.Sides(); ++side) {
    for (const size_t end : {ring - 1, ring}) {
      const glm::vec2 slope = end == ring ? below : above;
      MeshCorner corner = rings.Corner(end, side, lathe.Kind);
      // The direction comes from an even circle with as many sides, also where the positions
      // follow an Outline or are moved by Noise.
      corner.Normal = glm::normalize(glm::vec3(around[side].x * slope.x, slope.y, around[side].y * slope.x));
      corner.Color = rings.Points[ring].Color;
      corners.push_back(mesh.AddCorner(corner));
    }
  }
  // Corners lie in pairs, the upper ring at even places and the lower one at odd places. With 4
  // sides the last pair starts at 6, and its next is 0.
  for (size_t i = 0; i < corners.size(); i += 2) {
    const size_t next = (i + 2) % corners.size();
    // At a tip the two upper corners are one point, so this triangle would have no area; the check
    // below does the same for a tip at the lower end.
    if (rings.Points[ring - 1].Radius > 0)
      mesh.AddTriangle(corners[i], corners[next], corners[i + 1], lathe.Slot);
    if (rings.Points[ring].Radius > 0) {
      mesh.AddTriangle(corners[next], corners[next + 1], corners[i + 1], lathe.Slot);
    }
  }
}

}  // namespace

DESCRIBE_COMPONENT(Lathe, Kind, Slot, Occlusion, Noise, Seed, Sides, Smooth, Profile, Color, Outline);

void Lathe::AddTo(Mesh& mesh) const {
  // An Outline replaces Sides. It has to run the same way round as CircleOf, from x towards z, or
  // the triangles turn inside out.
  const std::vector<glm::vec2> outline = Outline.empty() ? CircleOf(Sides) : Outline;
  if (outline.size() < 3) throw std::runtime_error("a lathe needs three sides at least");
  Random chance(static_cast<uint64_t>(Seed));
  const Rings rings = MakeRings(ReadProfile(Profile, Color, mesh), outline, *this, chance);
  for (size_t ring = 1; ring < rings.Points.size(); ++ring) {
    if (Smooth) {
      AddSmoothBand(mesh, rings, ring, *this);
    } else {
      AddFlatBand(mesh, rings, ring, *this, chance);
    }
  }
}

}  // namespace Engine
