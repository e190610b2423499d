#pragma once

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <fstream>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>

#include "Engine/Storage/Files.h"

namespace Engine {

// Lets files grow to a few bytes only, like a disk that is full.
class FullDisk {
 public:
  explicit FullDisk(rlim_t bytes) {
    signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &_before);
    const rlimit limit{bytes, _before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &limit);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }
  FullDisk(const FullDisk&) = delete;
  FullDisk& operator=(const FullDisk&) = delete;

 private:
  rlimit _before;
};

// Changes one bit of each document with this member: nobody can read them any more.
inline void DamageDocuments(const std::filesystem::path& file, std::string_view member) {
  const std::string name = "\"" + std::string(member) + "\":";
  std::string content = ReadFile(file).value();
  for (size_t place = 0; (place = content.find(name, place)) != std::string::npos; ++place)
    content[place + name.size() - 1] ^= 1;
  std::ofstream(file, std::ios::binary) << content;
}

// Runs `work` in a process of its own, which is killed so many microseconds after it has reported `reports`
// times. Gives the microseconds from the first report to the last.
inline int RunAndKill(int reports, const std::function<void(const std::function<void()>& report)>& work,
                      int delay = 0) {
  int pipe[2];
  if (::pipe(pipe) != 0) throw std::runtime_error("No pipe can be made");
  const pid_t child = fork();
  if (child == 0) {
    try {
      work([&] { std::ignore = write(pipe[1], "x", 1); });
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
    }
    _exit(0);
  }
  close(pipe[1]);
  char report;
  int heard = 0;
  std::chrono::steady_clock::time_point first;
  while (heard < reports && read(pipe[0], &report, 1) == 1) {
    if (++heard == 1) first = std::chrono::steady_clock::now();
  }
  const std::chrono::steady_clock::duration length = std::chrono::steady_clock::now() - first;
  usleep(static_cast<useconds_t>(delay));
  kill(child, SIGKILL);
  int status = 0;
  waitpid(child, &status, 0);
  close(pipe[0]);
  if (heard < reports)
    throw std::runtime_error("The process ended too early, with the status " + std::to_string(status));
  return static_cast<int>(std::chrono::duration_cast<std::chrono::microseconds>(length).count());
}

// Gives what `work` finds in a process whose user may not write what is read-only. Tests often run as root,
// whom nothing stops.
inline bool RunWithoutRights(const std::function<bool()>& work) {
  const pid_t child = fork();
  if (child == 0) {
    constexpr uid_t nobody = 65534;
    if (getuid() == 0 && setuid(nobody) != 0) _exit(1);
    bool isWell = false;
    try {
      isWell = work();
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
    }
    _exit(isWell ? 0 : 1);
  }
  int status = 0;
  waitpid(child, &status, 0);
  return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

}  // namespace Engine
