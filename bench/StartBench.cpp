// How long a program takes to its first frame, and how much memory, beside one that loads the same pictures by hand.
#include <cstdio>
#include <filesystem>

#include "bench/Bench.h"

static double MegabytesOf(const std::string& kind) {  // runs it to its first frame
  static const std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("first-frame");
  FILE* words = popen((program + " " + kind).c_str(), "r");
  double megabytes = 0;
  if (std::fscanf(words, "%lf", &megabytes) != 1) throw std::runtime_error(program + " failed");
  pclose(words);
  return megabytes;
}

static Bench s_start("start to first frame", 1.3,
                     [](Bench& bench) { bench.Compare([] { MegabytesOf("engine"); }, [] { MegabytesOf("plain"); }); });
static Bench s_memory("megabytes at the first frame", 1.3,
                      [](Bench& bench) { bench.Compare(MegabytesOf("engine"), MegabytesOf("plain")); });
