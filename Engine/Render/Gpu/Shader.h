#pragma once

#include <functional>
#include <glm/fwd.hpp>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// What a shader is compiled from, one part after the other. The version and precision lines come by
// themselves.
struct ShaderSource {
  ShaderSource(const char* text) : Parts{text} {}
  ShaderSource(std::string_view text) : Parts{text} {}
  ShaderSource(std::initializer_list<std::string_view> parts) : Parts(parts) {}

  std::vector<std::string_view> Parts;
};

// A program for the graphics card. Drivers compile several at once until somebody asks for one, so all are
// made before the first is used.
class Shader {
 public:
  Shader(std::string name, const ShaderSource& vertexSource, const ShaderSource& fragmentSource);
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  const std::string& Name() const { return _name; }

  // Makes this the current program. The first time, a mistake in the source throws with the shader's name and
  // the driver's words. Set() speaks to the current one; a uniform that the shader lacks is ignored.
  void Use() const;
  void Set(std::string_view uniform, int value) const;
  void Set(std::string_view uniform, float value) const;
  void Set(std::string_view uniform, const glm::vec2& value) const;
  void Set(std::string_view uniform, const glm::vec3& value) const;
  void Set(std::string_view uniform, const glm::vec4& value) const;
  void Set(std::string_view uniform, const glm::mat4& value) const;

 private:
  // The locations of uniforms by their names.
  using Uniforms = std::map<std::string, int, std::less<>>;

  void CheckLinked() const;
  const Uniforms& GetUniforms() const;
  int Location(std::string_view uniform) const;

  std::string _name;
  unsigned int _program;
  unsigned int _vertex;
  unsigned int _fragment;
  mutable std::optional<Uniforms> _uniforms;
};

}  // namespace Engine
