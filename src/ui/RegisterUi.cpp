#include "ui/RegisterUi.h"

#include "platform/describe/Family.h"
#include "ui/input/GUIInput.h"
#include "ui/input/TapReceiver.h"
#include "ui/input/TobrinInputManager.h"
#include "ui/input/UIButtonPress.h"
#include "ui/input/WindowCalls.h"
#include "ui/layout/Placing.h"
#include "ui/layout/ScreenShape.h"
#include "ui/layout/WideRect.h"
#include "ui/localisation/Localize.h"
#include "ui/localisation/LocalizeNonRomanicSelector.h"
#include "ui/localisation/LocalizedAsset.h"
#include "ui/manager/ScreenEffect.h"
#include "ui/manager/WindowManager.h"
#include "ui/widgets/CanvasStage.h"
#include "ui/widgets/ScreenShotForBlur.h"
#include "ui/widgets/SmallWidgets.h"
#include "ui/widgets/UICounter.h"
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
  components.Add<UIButtonPress>().Add<TapReceiver>().Add<TapGestureReceiver>();

  components.Add<Localize>().Add<SpecialLocalize>().Add<LocalizedAsset>();
  components.Add<LocalizeNonRomanicSelector>().Add<LocalizeNonRomanicSelector3D>();

  components.Add<UIObject>().Add<UIPanel>().Add<UIImage>().Add<UIText>().Add<UIBar>().Add<UIArrow>();
  components.Add<UICounter>().Add<UICounterFennock>().Add<GenericCounter>().Add<CounterTweener>();
  components.Add<RotateFollowingFill>().Add<GoToUrl>();

  components.Add<WideRect>()
      .Add<CanvasScalerController>()
      .Add<CoverParent>()
      .Add<GrowWhenWide>()
      .Add<EnableOnAspectRatio>()
      .Add<iPadPortraitLayout>();
  components.Add<CanvasStage>();
  components.Add<InScreenKeeper>().Add<SendHelperTransformToSpecificParent>();
  components.Add<ScrollRectClamp>().Add<ScrollRectPositionFitter>().Add<ScreenShotForBlur>();
}

}  // namespace qv
