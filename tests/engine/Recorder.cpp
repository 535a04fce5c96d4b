#include "tests/engine/Recorder.h"

REGISTER_COMPONENT(Recorder)
REGISTER_COMPONENT(EarlyRecorder)
