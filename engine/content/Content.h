#pragma once
#include <map>

#include "engine/content/Folders.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Single.h"
#include "engine/core/Task.h"

class Texts;

// A template that stays loaded while somebody holds it.
using HeldTemplate = std::shared_ptr<SceneObject>;

// The scenes and templates of a content folder, as JSON with comments: one JSON object per scene object, and its
// components by class name, in the order that they get:
//   { "name": "Cupboard", "at": [0, 1], "children": [
//     { "use": "templates/drawer", "name": "Top", "Drawer": { "openDistance": 2 },
//       "change": { "Knob": { "at": [1, 0] } } } ] }
// `use` takes a template; what stands beside it is set on top, and `change` reaches into it by path. A component
// that occurs several times is written as a list.
// Alike things are written once: `count` of them, each a `step` further on, with # for their number; or `each` with
// what is its own, which may be its template, too:
//     { "use": "templates/peg", "name": "Peg #", "at": [-3, 2], "count": 4, "step": [2, 0] },
//     { "use": "templates/sock", "Animator": { "controller": "sway" }, "each": [
//       { "name": "Left Sock", "at": [1, 0] }, { "name": "Right Sock", "at": [2, 0] } ] }
// A scene may have a folder of its own, levels/wool/wool.json being "levels/wool", with templates, pictures, animations
// and sounds that only it uses: there its names are sought first.
// What is wrong in a file is logged with its place and the nearest right name, and the rest of the file loads.
class Content : public Single<Content> {
 public:
  explicit Content(std::string folder);
  const std::string& Folder() const { return m_folder; }
  const std::shared_ptr<Texts> texts;  // in the player's language

  SceneObject* LoadScene(const std::string& name);           // into the world; its hooks run inside the call
  void ChangeScene(const std::string& name);                 // at the frame's end, in place of the present one
  SceneObject* GetTemplate(const std::string& name);         // loaded once and kept; null when there is none
  static Task<HeldTemplate> LoadTemplate(std::string name);  // until it is let go; fails when there is none
  std::string FileOf(const std::string& name) const;         // of a scene or template, in the folder
  std::string NameFrom(const std::string& file, const std::string& name) const;  // as that file means it
  std::vector<std::string> Names() const;                                        // of all scenes and templates
  std::vector<std::string> FilesIn(const std::string& folder) const;  // without ".json"; for other kinds of content

 private:
  struct Loaded {
    HeldTemplate kept;
    std::weak_ptr<SceneObject> held;
    bool isBroken = false;  // also while it is being read
  };

  SceneObject* Read(const std::string& name);
  HeldTemplate Hold(const std::string& name);

  std::string m_folder;
  std::map<std::string, Loaded> m_templates;
};
