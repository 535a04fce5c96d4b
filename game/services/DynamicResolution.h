#pragma once
#include <cstdint>

#include "engine/core/Component.h"

class Label;

// Keeps the game fluent on a slow graphics card: while frames take too long there, the picture is drawn smaller, down
// to 0.8 of the window's size. It drops quickly and climbs slowly. Times are in milliseconds.
class DynamicResolution : public Component {
 public:
  Ref<Label> screenText;  // for developers, hidden from the start; may be empty
  bool dynamicResolutionEnabled = true;
  bool showFrameDetails = true;
  SETTINGS(Component, screenText, dynamicResolutionEnabled, showFrameDetails)

  static constexpr float lowestScaleLimit = 0.8f, highestScaleLimit = 1;

  static float targetFrametime();  // of the player's setting
  float averageCpuTime = 0, averageGpuTime = 0;
  float finalScale = 1;  // as it was last applied

  void SetNewScale(float updateRenderscale);  // from 0, the lowest, to 1

 protected:
  void Started() override;
  void Update() override { ProcessDynamicResolution(); }

 private:
  void LowerResolutionOnOlderAPIs();
  void ProcessDynamicResolution();
  bool PopulateFrameDetails();  // false between two samples
  void LowerResolution();
  void IncreaseResolution();

  bool ApiCanProvideFrameStats = false;
  std::uint32_t resDecreaseCounter = 0, resIncreaseCounter = 0;  // evidence for either
  std::uint32_t noGpuDetailsCounter = 0;                         // samples without any
  float previousAvgGpuTime = 0;
  float GPUTimeDelta = 0;  // since the sample before
  float GpuHeadroom = 0;   // below the time that a frame may take
  float currentRenderscale = 1;
};
