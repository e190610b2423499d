#pragma once

#include <string>
#include <string_view>

namespace Engine {
class Assets;
class Record;
}  // namespace Engine

namespace Varnholt::Common {

// Goes on after a mistake, to find them all.
class Faults {
 public:
  template <class Read>
  void Collect(Read read) {
    try {
      read();
    } catch (const std::exception& error) {
      _all += (_all.empty() ? "" : "\n") + std::string(error.what());
    }
  }
  // Throws all mistakes as one JsonError, a line for each.
  void Throw() const;

 private:
  std::string _all;
};

// Reads the files of a content folder, each into the member that is called like it.
void ReadSections(Engine::Assets& assets, std::string_view folder, const Engine::Record& record, void* object,
                  Faults& faults);
template <class T>
void ReadSections(Engine::Assets& assets, std::string_view folder, T& object, Faults& faults) {
  ReadSections(assets, folder, T::Description(), &object, faults);
}

}  // namespace Varnholt::Common
