#pragma once
#include "engine/core/Component.h"

class Label;
struct SaveData;
class UIModal;
class UIModalContent;

// Asks which of two saves the game shall go on with, before there is a game.
class IntroManager : public Component {
 public:
  Ref<UIModal> initSceneModalWindow;
  Ref<UIModalContent> saveConflictModal;  // confirmed, it is the device's own save; declined, the cloud's
  Ref<Label> m_localSaveDetails, m_cloudSaveDetails;
  Ref<SceneObject> newerLocal, newerCloud;  // one of them shows
  Ref<SceneObject> albums;                  // in the dialog, and still there when that is closed; may be empty
  SETTINGS(Component, initSceneModalWindow, saveConflictModal, m_localSaveDetails, m_cloudSaveDetails, newerLocal,
           newerCloud, albums)

  void LocalizeConflictResolver(const SaveData& localSave, const SaveData& cloudSave);
  void OpenSaveConflictModal();
  void CloseModal();
  bool IsAsking() const;
};
