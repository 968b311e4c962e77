#include "ui/RegisterUi.h"

#include "platform/describe/Family.h"
#include "ui/input/GUIInput.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/input/WindowCalls.h"
#include "ui/layout/WideRect.h"
#include "ui/localisation/Localize.h"
#include "ui/localisation/LocalizeNonRomanicSelector.h"
#include "ui/localisation/LocalizedAsset.h"
#include "ui/manager/ScreenEffect.h"
#include "ui/manager/WindowManager.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowAnimator.h"

namespace qv {

void RegisterUi() {
  Family<Resource>::All().Add<WindowData>().Add<WindowManagerDatabase>().Add<WindowManagerSettings>();

  auto& components = Family<Component>::All();
  components.Add<WindowManager>().Add<InitWindowManager>().Add<ScreenEffect>();
  components.Add<WindowAnimator>().Add<PopupWindowView>().Add<QuorvaneWindowLogic>();

  components.Add<TobrinInputManager>().Add<InputManager>();
  components.Add<InputGlentAction>().Add<InputWindowNavigation>();
  components.Add<BackButton>().Add<NavigateTo>().Add<InputLockByAnimatorEvents>();

  components.Add<Localize>().Add<SpecialLocalize>().Add<LocalizedAsset>();
  components.Add<LocalizeNonRomanicSelector>().Add<LocalizeNonRomanicSelector3D>();

  components.Add<WideRect>();
}

}  // namespace qv
