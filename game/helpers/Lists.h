#pragma once
#include <algorithm>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/maths/Random.h"

// Comparing and trimming lists of objects or of plain values. A Ref or pointer may be empty.
namespace Helpers {

template <class T> bool IsMissing(const T& element) {
  if constexpr (requires { element == nullptr; }) return element == nullptr;
  else return false;
}

// The element may be a pointer where the list holds Refs.
template <class List, class Element> bool Contains(const List& list, const Element& element) {
  return std::find(list.begin(), list.end(), element) != list.end();
}

template <class List, class Element> int IndexOf(const List& list, const Element& element) {  // -1 when it is not there
  auto found = std::find(list.begin(), list.end(), element);
  return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

// The same elements equally often, in any order. A list with an empty element is like no other.
template <class T> bool CompareLists(const std::vector<T>& a, const std::vector<T>& b) {
  return a.size() == b.size() && std::none_of(a.begin(), a.end(), IsMissing<T>) &&
         std::is_permutation(a.begin(), a.end(), b.begin());
}

template <class T> bool ListOrdersMatch(const std::vector<T>& a, const std::vector<T>& b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end());
}

template <class A, class B> bool ListsIntersect(const A& a, const B& b) {  // either may hold Refs or pointers
  return std::any_of(a.begin(), a.end(), [&](const auto& element) { return Contains(b, element); });
}

template <class T> bool ListContainsSublist(const std::vector<T>& a, const std::vector<T>& b) {  // in any order
  return std::all_of(b.begin(), b.end(), [&](const T& element) { return Contains(a, element); });
}

// Without the empty elements at both ends; those in between stay.
template <class T> std::vector<T> TrimList(const std::vector<T>& list) {
  auto first = std::find_if_not(list.begin(), list.end(), IsMissing<T>);
  auto last = std::find_if_not(list.rbegin(), std::make_reverse_iterator(first), IsMissing<T>).base();
  return {first, last};
}

// They take turns, again and again. An empty list throws, as at() does.
template <class T> const T& InTurn(const std::vector<T>& list, std::size_t turn) {
  return list.at(list.empty() ? 0 : turn % list.size());
}

// One draw. Of an empty list it draws nothing, and gives an empty or zero element.
template <class T> T GetRandomEntry(Random& random, const std::vector<T>& input) {
  if (!input.empty()) return input[random.Int(0, static_cast<int>(input.size()))];
  LogError("List " + TypeName(typeid(T)) + " has no entries.");
  return {};
}

}  // namespace Helpers
