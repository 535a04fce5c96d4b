#pragma once
#include <cstdint>

#include "engine/core/Layers.h"
#include "engine/core/Settings.h"
#include "engine/render/DrawPart.h"

class SpriteMask;
struct Shot;

ENUM(SortingLayer, Background, Default, Object, Foreground, Light, Glow, Above, Interface)  // as drawn

struct SortKey {
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  float z = 0;
  int line = 0;  // in the tree
  bool IsDrawnBefore(const SortKey& b) const {
    if (layer != b.layer) return layer < b.layer;
    if (order != b.order) return order < b.order;
    return z != b.z ? z > b.z : line < b.line;
  }
};

// What is seen of a tree of objects, in the order in which it is drawn: sorting layer, then order, then smaller z in
// front, then the order in the tree. A group is drawn as one thing. It needs no window to be asked.
class DrawOrder {
 public:
  struct Item {
    const Drawable* drawable;
    Surroundings around;
    SortKey key;
    int opens = -1;  // the group that is drawn in this place
  };
  struct Mask {
    const SpriteMask* mask;
    Affine place;
  };
  struct Group {
    int parent, depth;
    SortKey key;  // within the parent
    std::vector<std::uint32_t> members;
    std::vector<Mask> masks;
  };

  // What the main camera sees of the World. There is one, which draws itself at the end of each frame. Read backwards,
  // it says what the pointer touches first in a menu. Which collider it means in the world is told to the EventSystem.
  DrawOrder();
  ~DrawOrder();
  static DrawOrder& Get() { return *s_main; }
  static bool Exists() { return s_main; }
  void Rebuild();  // as things stand now; what it lists stays valid until something is destroyed
  void Refresh();  // as the player sees them: what the last frame has shown still holds

  // What another view shows of a tree, and only of that.
  explicit DrawOrder(const SceneObject& tree) : m_tree(tree) {}
  void Rebuild(const Rect& view, LayerMask visible = LayerMask::All());
  void Draw(const Shot& shot, Color background) const;  // where the Painter draws

  const Item& operator[](std::size_t i) const { return m_items[m_drawn[i]]; }  // 0 is drawn first
  std::size_t Size() const { return m_drawn.size(); }
  const Group& GroupOf(const Item& item) const { return m_groups[item.around.group]; }
  const Group* Parent(const Group& group) const { return group.parent < 0 ? nullptr : &m_groups[group.parent]; }

  // ---- For draw parts, while it is rebuilt
  const Rect& View() const { return m_view; }  // what lies outside need not be added
  void Add(const Drawable& drawable, const Surroundings& around, SortingLayer layer, int order);
  void Add(const SpriteMask& mask, const Surroundings& around);
  int OpenGroup(const Surroundings& around, SortingLayer layer, int order);
  SortKey LeaveGroup(Surroundings& around) const;  // for what is drawn where that is, instead of within it

 private:
  struct Place {  // an object that has draw parts
    const SceneObject* object;
    int above;  // the nearest one further up, or -1
    std::uint32_t firstPart, endOfParts;
    std::uint32_t next;  // behind all that is below it
  };
  void FindParts(const SceneObject& object, int above);
  void Sort(int group);

  static inline DrawOrder* s_main = nullptr;
  const SceneObject& m_tree;
  // In the order of the tree, also those that don't run; found again when the tree changes.
  std::vector<Place> m_places;
  std::vector<const DrawPart*> m_parts;
  unsigned m_foundAt = 0;
  int m_shownIn = -2;                  // the last frame that was drawn
  std::vector<Surroundings> m_around;  // of each place

  Rect m_view;
  std::vector<Item> m_items;
  std::vector<Group> m_groups;  // kept from frame to frame for their memory
  int m_groupCount = 0;
  std::vector<std::uint32_t> m_drawn;
};
