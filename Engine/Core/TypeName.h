#pragma once

#include <string>
#include <typeinfo>

namespace Engine {

// "Varnholt::Client::HealthBar"
std::string FullTypeName(const std::type_info& type);
// "HealthBar"
std::string ShortTypeName(const std::type_info& type);

}  // namespace Engine
