#include "engine/content/Folders.h"

const char CONTENT[] = CONTENT_FOLDER;
const char PICTURES[] = PICTURES_FOLDER;
