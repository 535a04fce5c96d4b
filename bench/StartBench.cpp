// How long a program takes to its first frame, and how much memory, beside one that loads the same pictures by hand.
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "bench/Bench.h"

static double MegabytesOf(const char* kind) {  // runs it to its first frame
  static const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("first-frame");
  char* arguments[] = {const_cast<char*>(program.c_str()), const_cast<char*>(kind), nullptr};
  pid_t child = 0;
  if (posix_spawn(&child, program.c_str(), nullptr, nullptr, arguments, environ)) return 0;
  rusage usage{};
  wait4(child, nullptr, 0, &usage);
  return static_cast<double>(usage.ru_maxrss) / 1024;
}

static Bench s_start("start to first frame", 1.3,
                     [](Bench& bench) { bench.Compare([] { MegabytesOf("engine"); }, [] { MegabytesOf("plain"); }); });
static Bench s_memory("megabytes at the first frame", 1.3,
                      [](Bench& bench) { bench.Compare(MegabytesOf("engine"), MegabytesOf("plain")); });
