/*
 * Fills two registries, one for resources and one for components, with chained calls of Add. The
 * names and fields that content files use come from the Describe method of each class, so a new
 * class needs both a Describe and an entry here.
 */
#include "ui/RegisterUi.h"

#include "platform/describe/ClassRegistry.h"
#include "ui/input/GUIInput.h"
#include "ui/input/RestingGroup.h"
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
#include "ui/widgets/ScreenDissolve.h"
#include "ui/widgets/ScreenShotForBlur.h"
#include "ui/widgets/SmallWidgets.h"
#include "ui/widgets/UICounter.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowAnimator.h"

namespace qv {

void RegisterUi() {
  // ClassRegistry is a template over the base class, so resources are kept apart from components
  // and have to be added to their own registry.
  ClassRegistry<Resource>::All().Add<WindowData>().Add<WindowManagerDatabase>().Add<WindowManagerSettings>();

  // This has to be a reference, so that the additions below reach the shared registry and not a
  // local copy.
  auto& components = ClassRegistry<Component>::All();
  components.Add<WindowManager>().Add<ScreenEffect>();
  components.Add<WindowAnimator>().Add<PopupWindowView>().Add<QuorvaneWindowLogic>();

  components.Add<TobrinInputManager>().Add<InputManager>();
  // Their base class GUIInput is left out because its Action is pure virtual, so no object of it
  // can be created. Its fields still reach content files, since both classes name it with Extends
  // in their descriptions.
  components.Add<InputGlentAction>().Add<InputWindowNavigation>();
  components.Add<BackButton>().Add<UIButtonPress>().Add<RestingGroup>();

  components.Add<Localize>().Add<SpecialLocalize>();

  components.Add<UIObject>().Add<UIPanel>().Add<UIImage>().Add<UIText>().Add<UIBar>().Add<UIArrow>();
  components.Add<UICounter>().Add<UICounterFennock>().Add<GenericCounter>().Add<CounterTweener>();

  components.Add<WideRect>().Add<CoverParent>().Add<GrowWhenWide>();
  components.Add<EnableOnAspectRatio>().Add<iPadPortraitLayout>();
  components.Add<CanvasStage>().Add<HideWhileLocked>().Add<ScreenDissolve>();

  // Not used by the game yet.
  components.Add<InitWindowManager>()
      .Add<NavigateTo>()
      .Add<InputLockByAnimatorEvents>()
      .Add<TapReceiver>()
      .Add<TapGestureReceiver>()
      .Add<LocalizedAsset>()
      .Add<LocalizeNonRomanicSelector>()
      .Add<LocalizeNonRomanicSelector3D>()
      .Add<RotateFollowingFill>()
      .Add<GoToUrl>()
      .Add<CanvasScalerController>()
      .Add<InScreenKeeper>()
      .Add<SendHelperTransformToSpecificParent>()
      .Add<ScrollRectClamp>()
      .Add<ScrollRectPositionFitter>()
      .Add<ScreenShotForBlur>();
}

}  // namespace qv
