#include "game/levels/nutshells/ShellsShut.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "game/levels/nutshells/Nutshell.h"

REGISTER_COMPONENT(ShellsShut)

void ShellsShut::OnTrigger() { ComeBack(); }

Routine ShellsShut::ComeBack() {
  constexpr float leap = 0.55f;
  for (SceneObject* smaller : inside) smaller->SetActive(false);
  for (Nutshell* half : halves) half->LeapTo(whole->LocalPosition().xy());
  co_await Seconds(leap);
  for (Nutshell* half : halves) half->object().SetActive(false);
  whole->SetActive(true);
  InterludeEventPerformed();
}
