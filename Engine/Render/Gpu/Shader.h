#pragma once

#include <functional>
#include <glm/fwd.hpp>
#include <map>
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

// A program for the graphics card.
class Shader {
 public:
  // A mistake in the source throws with the shader's name and the driver's words.
  Shader(std::string name, const ShaderSource& vertexSource, const ShaderSource& fragmentSource);
  ~Shader();
  Shader(const Shader&) = delete;
  Shader& operator=(const Shader&) = delete;

  const std::string& Name() const { return _name; }
  bool HasUniform(std::string_view name) const { return _uniforms.contains(name); }

  // Makes this the current program. Set() speaks to the current one; a uniform that the shader lacks is
  // ignored.
  void Use() const;
  void Set(std::string_view uniform, int value) const;
  void Set(std::string_view uniform, float value) const;
  void Set(std::string_view uniform, const glm::vec2& value) const;
  void Set(std::string_view uniform, const glm::vec3& value) const;
  void Set(std::string_view uniform, const glm::vec4& value) const;
  void Set(std::string_view uniform, const glm::mat4& value) const;

 private:
  int Location(std::string_view uniform) const;

  std::string _name;
  unsigned int _program;
  std::map<std::string, int, std::less<>> _uniforms;
};

}  // namespace Engine
