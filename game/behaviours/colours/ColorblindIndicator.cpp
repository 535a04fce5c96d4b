/*
 * Shows the body and accent colours of a tracked thing as marked wedges or as a dial. On the way
 * from colour to mark, SetColorWedge has each colour turned into a wedge number by
 * MapColorToWedge, which may also switch to the dial, and then Mark lights the wedge. Apart from
 * that, Update decides each frame during play whether the indicator is to be seen, from the
 * player's setting, the state of the thing and the areas.
 */
#include "game/behaviours/colours/ColorblindIndicator.h"

#include <limits>

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Geometry.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ColorblindIndicator)

namespace {

constexpr int kWhite = 6, kBlack = 7;
constexpr Color kColorWheelMap[] = {{1, 0, 0}, {1, 0.5f, 0}, Color::Hex(0xFFEB04), {0, 1, 0}, {0, 0, 1}, {1, 0, 0.5f},
                                    {1, 1, 1}, {0, 0, 0}};

// The colours of the game's palettes, whose nearest wedge would often be another one.
constexpr struct {
  Color color;
  // An index into kColorWheelMap, and so into ColorWedges, which has the same order.
  int wedge;
} kPaletteColorMap[] = {
    {Color::Hex(0xB5BD89), 3}, {Color::Hex(0xDFBE99), 1}, {Color::Hex(0xDB5375), 0}, {Color::Hex(0x97A7B3), 4},
    {Color::Hex(0x7E7F9A), 5}, {Color::Hex(0xEB9486), 1}, {Color::Hex(0xF3DE8A), 2}, {Color::Hex(0xCAE7B9), 3},
    {Color::Hex(0xF7EFE6), 6}, {Color::Hex(0x353F48), 7},
};

// Leaves out alpha, so a half-clear red is as near to red as a solid one.
float GetColorDistance(Color a, Color b) { return Length(Vec3(a.r - b.r, a.g - b.g, a.b - b.b)); }

// Palette colours go by their table, with a little room for rounding: one step of 255 in a channel
// is about 0.004 and still matches. Others get the nearest wedge, the lower number winning a tie.
// Mid grey (0.5, 0.5, 0.5) is about 0.71 from both orange and pink, so it becomes orange, 1.
int WedgeOf(Color color) {
  for (const auto& [known, wedge] : kPaletteColorMap)
    if (GetColorDistance(color, known) < 0.01f) return wedge;
  int nearest = 0;
  for (int wedge = 1; wedge < 8; ++wedge)
    if (GetColorDistance(color, kColorWheelMap[wedge]) < GetColorDistance(color, kColorWheelMap[nearest]))
      nearest = wedge;
  return nearest;
}

}  // namespace

void ColorblindIndicator::Started() {
  if (indicator) indicator->SetActive(Active());
  // Comes before ChangeColors, which may turn the wheel into the dial.
  SetIndicatorType(ColorblindIndicatorType);
  ChangeColors();
  if (TrackedObject) m_levelObj = TrackedObject->GetInParents<LevelObject>(Inactive::Included);
}

// Takes the place of the tracker's own Update, so the indicator follows its thing only with
// updateEvent at AfterFrame or PhysicsStep. Outside play it stays shown or hidden as it was.
void ColorblindIndicator::Update() {
  const GameManager* game = GameManager::Instance();
  if (indicator && game && game->IsPlayingState()) indicator->SetActive(TryShowIndicator());
}

// ---- Whether it shows

bool ColorblindIndicator::Active() const {
  return SaveSystem::HasData() && SaveSystem::data->playerPrefs.colourblindMode && !m_hideIndicator;
}

bool ColorblindIndicator::TryShowIndicator() const {
  if (!Active() || !TrackedObjectActive()) return false;
  if (onlyShowWhenSelectable && m_levelObj && !m_levelObj->Selectable()) return false;
  const SpriteRenderer* picture = m_levelObj ? m_levelObj->renderer : nullptr;
  if (onlyShowWhenVisible && picture &&
      !Helpers::BoundsIntersect2D(picture->WorldBounds(), Helpers::WorldScreenBounds(true)))
    return false;
  // An empty list of areas sets no limit.
  if (!onlyShowInsideAreas || showableAreas.empty()) return true;

  // The first area that has the thing below it in the tree must be the indicator's own. If there
  // is none, position alone decides. Either way the thing has to lie inside the area, so one
  // dragged out of it loses its indicator.
  const Collider* area = InsideArea();
  for (const Collider* own : showableAreas)
    if (own && TrackedObject->IsIn(own->object())) {
      if (own != area) return false;
      break;
    }
  return area && Helpers::IsInside(*area, TrackedObject->Position().xy());
}

// The indicator's place in the tree goes before the thing's position, and the first match in the
// list wins.
Collider* ColorblindIndicator::InsideArea() const {
  for (Collider* area : showableAreas)
    if (area && object().IsIn(area->object())) return area;
  for (Collider* area : showableAreas)
    if (area && Helpers::IsInside(*area, TrackedObject->Position().xy())) return area;
  return nullptr;
}

// ---- What it shows

void ColorblindIndicator::SetBodyColor(NamedColor color) {
  BodyColor = color;
  ChangeColors();
}

void ColorblindIndicator::SetColorWedge(int forceBodyColor, int forceAccentColor) {
  for (Image* wedge : ColorWedges)
    if (wedge) wedge->SetEnabled(false);
  // The forced colour is stored, so later calls with -1 go on showing it. Numbers must lie within
  // kColorWheelMap, 0 to 7.
  if (forceBodyColor >= 0) BodyColor = kColorWheelMap[forceBodyColor];
  if (forceAccentColor >= 0) AccentColor = kColorWheelMap[forceAccentColor];
  const int body = MapColorToWedge(BodyColor), accent = MapColorToWedge(AccentColor);
  const Color black{0, 0, 0}, grey{0.5f, 0.5f, 0.5f};
  Mark(body, black);
  // Marked last: if both colours share a wedge, the accent's shade is what remains.
  Mark(accent, renderAccentColorWedgeOpaque ? black : grey);
}

void ColorblindIndicator::Mark(int wedge, Color with) {
  // Wedge -1, for a clear colour, ends here, as does a wedge that the list lacks.
  if (wedge < 0 || wedge >= static_cast<int>(ColorWedges.size()) || !ColorWedges[wedge]) return;
  ColorWedges[wedge]->color = with;
  ColorWedges[wedge]->SetEnabled(true);
}

int ColorblindIndicator::MapColorToWedge(Color color) {
  if (color.a == 0) return -1;
  const int wedge = WedgeOf(color);
  if (wedge == kWhite || wedge == kBlack) {
    // Nothing here goes back to the wheel; that takes a call of SetIndicatorType. As the accent is
    // mapped after the body, a white body with a black accent leaves the dial full.
    SetIndicatorType(IndicatorType::ValueWheel);
    ChangeFill(wedge == kBlack);
  }
  return wedge;
}

void ColorblindIndicator::SetIndicatorType(IndicatorType type) {
  ColorblindIndicatorType = type;
  if (ColorWheel) ColorWheel->SetActive(type == IndicatorType::ColorWheel);
  if (ValueDial) ValueDial->object().SetActive(type == IndicatorType::ValueWheel);
}

void ColorblindIndicator::ChangeFill(int fillAmount) {
  if (ValueDial) ValueDial->fillAmount = fillAmount < 0 ? ValuePercentage : fillAmount;
}

void ColorblindIndicator::ChangeOrientation() {
  // Upright gives 0, Left 90, Right -90 and Inverted 180 degrees.
  const float up = 90 * (static_cast<int>(indicatorOrientation) - static_cast<int>(Orientation::Upright));
  if (indicator) indicator->SetRotation(up);
  // Takes the indicator's turn off again, so that a wheel directly below it keeps its angle: for
  // Left, 120 - 90 = 30, and 90 + 30 is 120 once more.
  if (ColorWheel) ColorWheel->SetLocalRotation(colorWheelAngleOffset - up);
}
