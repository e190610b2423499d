#include <fmt/core.h>

#include <cstdio>
#include <memory>

#include "Main/Host/Platform.h"
#include "Main/Program.h"

namespace Varnholt {
namespace {

void Run(const Options& options, char** arguments) {
  RunFrames([program = std::make_shared<Program>(options), arguments]() mutable {
    if (program->RunFrame()) return true;
    const auto restart = program->RestartArguments();
    // The old program has to let go of the save before the new one asks for it.
    program.reset();
    if (restart) StartAgain(arguments, *restart);
    return false;
  });
}

}  // namespace
}  // namespace Varnholt

int main(int count, char** arguments) {
  // What a script has told is there for others at once, whatever ends the program.
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
  try {
    const Varnholt::Options options = Varnholt::ParseOptions({arguments + 1, arguments + count});
    if (options.WantsHelp) {
      fmt::print("{}", Varnholt::OptionsHelp());
    } else {
      Varnholt::Run(options, arguments);
    }
    return 0;
  } catch (const std::exception& error) {
    Varnholt::TellFailure(error.what());
    return 1;
  }
}
