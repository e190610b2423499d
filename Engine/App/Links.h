#pragma once

#include <functional>
#include <string>

namespace Engine {

// Shows web pages to the player. Where no opener is set, such as in a headless run, nothing happens.
class Links {
 public:
  // Only http and https are opened; everything else gives a warning.
  void Open(const std::string& link);
  void SetOpener(std::function<void(const std::string& link)> opener) { _opener = std::move(opener); }

 private:
  std::function<void(const std::string&)> _opener;
};

}  // namespace Engine
