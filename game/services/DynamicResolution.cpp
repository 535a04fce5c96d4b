#include "game/services/DynamicResolution.h"

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/platform/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Label.h"
#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(DynamicResolution)

static constexpr int framesToAverage = 5;
static constexpr std::uint32_t scaleRaiseCounterSmallIncrement = 3, scaleRaiseCounterBigIncrement = 10;

float DynamicResolution::targetFrametime() {
  return SaveSystem::HasData() && SaveSystem::data->playerPrefs.batterySaver ? 33 : 16;
}

void DynamicResolution::Started() {
  if (screenText) screenText->object().SetActive(false);
  Screen::renderScale = highestScaleLimit;
  ApiCanProvideFrameStats = Device::Get().frameStatistics->KnowsGpu();
  if (!ApiCanProvideFrameStats && Device::Get().isPhone) LowerResolutionOnOlderAPIs();
}

// For good: whether it would do without can't be measured there.
void DynamicResolution::LowerResolutionOnOlderAPIs() {
  Screen::renderScale = lowestScaleLimit;
  if (!showFrameDetails || !screenText) return;
  const Vec2 size = Camera::screen * Screen::renderScale;
  screenText->text = "API: OpenGL ES\nresolution: " + std::to_string(static_cast<int>(size.x)) + "x" +
                     std::to_string(static_cast<int>(size.y)) + "\n";
}

void DynamicResolution::ProcessDynamicResolution() {
  if (!ApiCanProvideFrameStats || !dynamicResolutionEnabled || !PopulateFrameDetails()) return;
  constexpr std::uint32_t noGpuDetailslimit = 20;
  constexpr float GpuWiggleRoom = -2;
  GpuHeadroom = targetFrametime() - averageGpuTime;
  if (averageGpuTime == 0 && previousAvgGpuTime == 0) {
    if (++noGpuDetailsCounter <= noGpuDetailslimit) return;
    GpuHeadroom = -100;
    LowerResolution();
  } else if (GpuHeadroom < GpuWiggleRoom) LowerResolution();
  else if (GpuHeadroom > 0) IncreaseResolution();
}

bool DynamicResolution::PopulateFrameDetails() {
  if (TheClock.frames % framesToAverage != 0) return false;
  previousAvgGpuTime = averageGpuTime;
  averageCpuTime = averageGpuTime = 0;
  for (const FrameStatistics::Frame& frame : Device::Get().frameStatistics->Latest(framesToAverage)) {
    if (frame.completed < frame.presented) continue;
    averageCpuTime += frame.cpu / framesToAverage;
    averageGpuTime += frame.gpu / framesToAverage;
  }
  if (previousAvgGpuTime != 0) GPUTimeDelta = averageGpuTime - previousAvgGpuTime;
  return true;
}

void DynamicResolution::LowerResolution() {
  constexpr std::uint32_t resDecreaseCounterLimit = 12;
  if (Screen::renderScale <= lowestScaleLimit) return;
  resDecreaseCounter += scaleRaiseCounterBigIncrement;
  resIncreaseCounter = 0;
  if (resDecreaseCounter < resDecreaseCounterLimit) return;
  resDecreaseCounter = 0;
  SetNewScale(currentRenderscale = Clamp01(currentRenderscale + GpuHeadroom / targetFrametime()));
}

void DynamicResolution::IncreaseResolution() {
  constexpr std::uint32_t resIncreaseCounterLimit = 100;
  constexpr double HeadroomThreshold = 0.06, DeltaThreshold = 0.035;
  if (Screen::renderScale >= highestScaleLimit) return;
  const float target = targetFrametime();
  const bool isFaster = GPUTimeDelta < 0;
  const bool isSteady = GPUTimeDelta < DeltaThreshold * target && GpuHeadroom > HeadroomThreshold * target;
  if (isFaster || isSteady) {
    resIncreaseCounter += isFaster ? scaleRaiseCounterBigIncrement : scaleRaiseCounterSmallIncrement;
    resDecreaseCounter = 0;
  }
  if (resIncreaseCounter < resIncreaseCounterLimit) return;
  resIncreaseCounter = resDecreaseCounter = 0;
  constexpr float scaleIncreaseBasis = 0.035f, scaleIncreaseSmallFactor = 0.25f, scaleIncreaseBigFactor = 1;
  constexpr float scaleHeadroomClampMin = 0.1f, scaleHeadroomClampMax = 0.5f;
  const float room = (GpuHeadroom / target - scaleHeadroomClampMin) / (scaleHeadroomClampMax - scaleHeadroomClampMin);
  const float step = scaleIncreaseBasis * Lerp(scaleIncreaseSmallFactor, scaleIncreaseBigFactor, Clamp01(room));
  SetNewScale(currentRenderscale = Clamp01(currentRenderscale + step));
}

void DynamicResolution::SetNewScale(float updateRenderscale) {
  finalScale = Lerp(lowestScaleLimit, highestScaleLimit, Clamp01(updateRenderscale));
  Screen::renderScale = finalScale;
}
