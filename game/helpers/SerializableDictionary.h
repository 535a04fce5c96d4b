#pragma once
#include <map>

#include "engine/core/Settings.h"

// A map as a setting. Content writes its keys and its values as two lists:
//   "prices": { "keyData": ["pear", "apple"], "valueData": [2, 1] }
template <class Key, class Value> struct SerializableDictionary : std::map<Key, Value> {
  struct Lists {
    std::vector<Key> keyData;
    std::vector<Value> valueData;
    RECORD(keyData, valueData)
  };
};

template <class Key, class Value> void Read(const ContentValue& from, SerializableDictionary<Key, Value>& map) {
  typename SerializableDictionary<Key, Value>::Lists lists;
  Read(from, lists);
  map.clear();
  for (std::size_t i = 0; i < std::min(lists.keyData.size(), lists.valueData.size()); ++i)
    map[lists.keyData[i]] = lists.valueData[i];
}

template <class Key, CanMakeOwn Value> void MakeOwn(SerializableDictionary<Key, Value>& map, const Copies& copies) {
  for (auto& [key, value] : map) MakeOwn(value, copies);
}
