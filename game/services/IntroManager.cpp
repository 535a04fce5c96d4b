#include "game/services/IntroManager.h"

#include "engine/content/Texts.h"
#include "engine/ui/Label.h"
#include "game/flow/SaveChoice.h"
#include "game/flow/SaveData.h"
#include "game/helpers/Localisation.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(IntroManager)

// Date and time as people write them, in the order of the languages.
static constexpr const char* kMoments[] = {"M/d/yyyy h:mm tt", "dd/MM/yyyy HH:mm", "dd.MM.yyyy HH:mm", "d/M/yyyy H:mm",
                                           "dd/MM/yyyy HH:mm", "yyyy/MM/dd H:mm",  "yyyy-MM-dd HH:mm", "yyyy/M/d H:mm",
                                           "yyyy/M/d HH:mm",   "dd.MM.yyyy HH:mm", "d.MM.yyyy HH:mm"};

static void Describe(const SaveData& save, const char* mark, Label* label) {
  if (!label) return;
  const auto text = [](const char* key) { return LocalizedText("SaveChoice", key).Text(); };
  label->text = text(mark) + SaveChoice::SavedAt(save).Text(kMoments[Texts::Get().Selected()]) + " " +
                Helpers::Replaced(text("conflict_daily"), "{0}", std::to_string(save.ruzirEdozProgress.CompleteCount));
}

// In the language of the newer one.
void IntroManager::LocalizeConflictResolver(const SaveData& localSave, const SaveData& cloudSave) {
  const bool isLocalNewer = SaveChoice::SavedAt(localSave) > SaveChoice::SavedAt(cloudSave);
  const int language = (isLocalNewer ? localSave : cloudSave).playerPrefs.language;
  const bool isKnown = language >= 0 && language < static_cast<int>(std::size(kMoments));
  Texts::Get().Select(isKnown ? language : 0);
  Describe(localSave, isLocalNewer ? "conflict_newer" : "conflict_older", m_localSaveDetails);
  Describe(cloudSave, isLocalNewer ? "conflict_older" : "conflict_newer", m_cloudSaveDetails);
  if (newerLocal) newerLocal->SetActive(isLocalNewer);
  if (newerCloud) newerCloud->SetActive(!isLocalNewer);
}

void IntroManager::OpenSaveConflictModal() { initSceneModalWindow->ShowModal(saveConflictModal); }
void IntroManager::CloseModal() {
  if (albums) albums->SetParent(initSceneModalWindow->object().Parent());
  initSceneModalWindow->Close();
}
bool IntroManager::IsAsking() const { return initSceneModalWindow && initSceneModalWindow->Content(); }
