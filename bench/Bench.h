#pragma once
#include <functional>
#include <string>

// One comparison of the engine with plain C++ code that does the same work. Defining one is all it takes:
//
//   static Bench s_sums("adding 1,000 numbers", 1.5, [](Bench& bench) {
//     ... what both sides need ...
//     bench.Compare([&] { the engine's way }, [&] { the plain way });
//   });
//
// The program prints the ratio of the two medians beside its aim, and fails when one is above it.
class Bench {
 public:
  Bench(const char* name, double aim, void (*measure)(Bench&));

  // Runs both by turns, so that a busy machine slows both alike, until the median can be trusted.
  void Compare(const std::function<void()>& engine, const std::function<void()>& plain);

  void Compare(const std::function<void()>& engine, double microseconds);            // with what it may take at most
  void Compare(double engine, double plain) { m_engine = engine, m_plain = plain; }  // for other measures than time

  // Measures all whose name contains `word`; true when every ratio is within its aim.
  static bool RunAll(const std::string& word);
  static void TryAll();  // each once, to see that it still can be made

  // Keeps the compiler from leaving out work whose result nobody reads.
  static void Use(float result);

 private:
  const char* m_name;
  double m_aim;
  void (*m_measure)(Bench&);
  double m_engine = 0, m_plain = 0;  // medians in microseconds
};
