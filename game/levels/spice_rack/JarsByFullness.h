#pragma once
#include "game/objects/ObjectsOrder.h"

// Jars by how full they are, from either end. Where two look equally full, either may come first.
class JarsByFullness : public ObjectsOrder {
 public:
  SETTINGS(ObjectsOrder)

  static bool IsInOrder(std::vector<float> fullness);
  bool ObjectsOrderMatch(Objects jars, bool ignoreNull = false) const override;
};
