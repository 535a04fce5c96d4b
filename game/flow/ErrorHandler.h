#pragma once
#include "engine/core/Component.h"

class UIModalContent;

// Tells the player when something has gone wrong that they should know of.
class ErrorHandler : public Component {
 public:
  static ErrorHandler* Instance();  // null while the scene has none

  INNER_ENUM(ErrorType, SaveFailed, LoadFailed, LoadedInPart)
  struct ErrorModal {
    ErrorType errorType = ErrorType::SaveFailed;
    Ref<UIModalContent> modalContent;
    bool displayErrorCode = false;  // {e} in its message becomes the reason
    RECORD(errorType, modalContent, displayErrorCode)
  };

  std::vector<ErrorModal> errorModals;
  SETTINGS(Component, errorModals)
  OPERATIONS(Component, ReattemptSaveGame)

  void DisplayErrorModal(ErrorType error, std::string reason);
  void ReattemptSaveGame();  // closes the dialog when it works
};
