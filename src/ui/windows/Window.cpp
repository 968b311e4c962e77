/*
 * Takes a window from Load, which places an instance on the canvas and leaves it inactive, through
 * Show and Hide to UnLoad, which destroys it. Stages are announced to three tiers of listeners:
 * the window manager, the logic and external code. Show and Hide only begin a change:
 * PlayAnimation either starts an animation, whose end leads through HandleOnAnimationEnd to
 * EndShow or EndHide, or goes there at once if there is none to play. Show uses the instance
 * without a check, so Load has to come first.
 */
#include "ui/windows/Window.h"

#include "core/log/Debugger.h"
#include "platform/animate/Animator.h"
#include "platform/describe/TypeName.h"
#include "platform/interface/InterfaceRect.h"
#include "ui/windows/WindowAnimator.h"

namespace qv {

const EnumNames& NamesOf(WindowVisibility) {
  static const EnumNames names{"Foreground", "Background"};
  return names;
}

// ---- Instance ----

void Window::Load(SceneObject& windowInstance, SceneObject& canvas) {
  instance = windowInstance;
  // Loading goes on after this error; ResetPlacement skips an instance without a rectangle.
  if (!instance->Rect()) Debugger::LogError(Format("The template of {} has no rectangle.", Name()));
  instance->name = Name();
  instance->pace = Pace::REAL;  // windows also work while the game is paused
  if (instance->Parent() != &canvas) instance->SetParent(&canvas, false);
  CheckComponents();
  PostReload();
}

void Window::PostReload() {
  if (!instance) return;
  instance->SetActive(false);
  // Waits as the first sibling; Show moves it behind the others in the list.
  instance->SetSiblingIndex(0);
  ResetPlacement();
}

void Window::ResetPlacement() {
  if (!instance || !instance->Rect()) return;
  // Clears any offset or scale that an animation has left, so the next showing starts from a
  // full-size window.
  instance->Place().SetLocalPosition(vec3(0));
  instance->Place().SetLocalScale(vec3(1));
  instance->Rect()->Fill();
}

void Window::UnLoad() {
  if (instance) instance->Destroy();
  // Logic and view were found on the instance, so their references are dropped along with it.
  instance = nullptr;
  logic = nullptr;
  view = nullptr;
}

void Window::CheckComponents() {
  logic = instance->Find<WindowLogic>();
  view = instance->Find<WindowViewConfigurator>();
  // A missing logic or view is only reported, since the code that uses them checks for null.
  if (!logic) Debugger::LogInfo(Name() + " hasn't a WindowLogic component attached to it.");
  if (!view) Debugger::LogInfo(Name() + " hasn't a PopupConfigurator component attached to it.");
}

void Window::InitComponents() {
  if (logic) logic->Init(*this);
  if (view) view->Init(*this);
}

void Window::TerminateComponents() {
  if (logic) logic->Terminate();
  if (view) view->Terminate();
}

Component* Window::Exactly(Component* component, std::type_index type, const char* role) const {
  // Types have to match exactly, so a component of a derived class is turned down with a warning
  // too.
  if (component && component->Info().type == type) return component;
  if (component)
    WarnOfNo(Format("{} of type", role), type);
  else
    Debugger::LogWarning(Format("Window: {} has no {} attached to it. Returning null.", Name(), role));
  return nullptr;
}

void Window::WarnOfNo(const std::string& what, std::type_index type) const {
  Debugger::LogWarning(Format("Window: {} has no {} {}. Returning null.", Name(), what, TypeName(type)));
}

// ---- Showing and hiding ----

void Window::Show(bool forward, const Window* reference,
                  const std::optional<WindowViewConfiguration>& configuration) {
  using enum GUIAnimationContext;
  // Comes before the events, so logic and view already know their window when listeners run.
  InitComponents();
  instance->SetSiblingIndex(instance->Parent()->ChildCount());
  ReconfigureView(configuration);
  // Has to come after the view is configured, so that old settings don't show, and before
  // PlayAnimation, which skips the animation of an inactive instance.
  instance->SetActive(true);
  for (auto* tier : {&OnPreShowWindowManager, &OnPreShowLogic, &OnPreShowExternal})
    tier->Raise(*this, forward);
  // The returning variant is used only on a backward move and only if it can be played; otherwise
  // Entry is the fallback.
  PlayAnimation(!forward && FindAnimation(EntryReturning, reference) ? EntryReturning : Entry, reference);
}

void Window::Hide(bool forward, const Window* reference) {
  using enum GUIAnimationContext;
  // The instance is still active here, so listeners can work with the window before it disappears.
  for (auto* tier : {&OnPreHideWindowManager, &OnPreHideLogic, &OnPreHideExternal})
    tier->Raise(*this, forward);
  PlayAnimation(!forward && FindAnimation(ExitReturning, reference) ? ExitReturning : Exit, reference);
}

void Window::ReconfigureView(const std::optional<WindowViewConfiguration>& configuration) {
  if (!view) return;
  // An exception in the view's own setup is caught, so the window still opens. The passed
  // configuration is applied afterwards and can override that setup.
  CatchAndLog("a window's view", [&] { view->StaticConfigure(); });
  if (configuration) view->SetConfiguration(*configuration);
}

void Window::SetVisibility(WindowVisibility newVisibility) {
  // Setting the same visibility again raises no events.
  if (visibility == newVisibility) return;
  visibility = newVisibility;
  for (auto* tier :
       {&OnVisibilityChangedWindowManager, &OnVisibilityChangedLogic, &OnVisibilityChangedExternal})
    tier->Raise(*this, newVisibility);
}

void Window::EndShow() {
  for (auto* tier : {&OnShowWindowManager, &OnShowLogic, &OnShowExternal}) tier->Raise(*this);
  // A listener above may have started another animation, for instance by hiding the window. The
  // loop must not replace it.
  if (currentAnimation == GUIAnimationContext::None) PlayAnimation(GUIAnimationContext::Loop, nullptr);
}

void Window::EndHide() {
  // The logic hears of the end first, before TerminateComponents shuts it down. The manager and
  // external listeners follow once the window is inactive and reset, so they find it ready to be
  // shown again.
  OnHideLogic(*this);
  TerminateComponents();
  if (instance) instance->SetActive(false);
  ResetPlacement();
  // Reset the state for the next time the window is shown.
  visibility = WindowVisibility::Foreground;
  currentAnimation = GUIAnimationContext::None;
  OnHideWindowManager(*this);
  OnHideExternal(*this);
}

// ---- Animations ----

const GUIAnimation* Window::FindAnimation(GUIAnimationContext context, const Window* reference) const {
  const GUIAnimation *first = nullptr, *forAny = nullptr, *forReference = nullptr;
  for (const GUIAnimation& animation : data.animations) {
    if (animation.animationContext != context) continue;
    if (!first) first = &animation;
    if (animation.windowId == WindowId::None) forAny = &animation;
    if (reference && animation.windowId == reference->Id()) forReference = &animation;
  }
  // Without a reference the first entry of the context is taken. Otherwise an entry for that
  // window beats one for None: with entries for A and None, reference A gets its own and reference
  // B gets the general one. Among entries for the same window, the last wins.
  const GUIAnimation* found = !reference ? first : forReference ? forReference : forAny;
  return found && HasClip(*first) && HasClip(*found) ? found : nullptr;
}

bool Window::HasClip(const GUIAnimation& animation) const {
  const Animator* animator = instance ? instance->Find<Animator>() : nullptr;
  // Only the first layer of the animator's graph is searched for the clip.
  if (animator && animator->graph && !animator->graph->layers.empty() &&
      animator->graph->layers.front().Find(animation.GetGUIAnimationName()))
    return true;
  Debugger::LogWarning(
      Format("{} has an context with context {} but doesn't have any animation attached. Ignoring animation "
             "context.",
             Name(), NameOf(animation.animationContext)));
  return false;
}

void Window::PlayAnimation(GUIAnimationContext context, const Window* reference) {
  const GUIAnimation* animation = FindAnimation(context, reference);
  // With nothing to play, the show or hide is completed right away, without start or end events
  // for the animation.
  if (!animation || !instance->IsActive()) return EndPointAnimation(context);

  WindowAnimator* animator = instance->Find<WindowAnimator>();
  if (!animator) animator = &instance->Add<WindowAnimator>();
  // Drops the wait for the previous animation. Otherwise, hiding a window during its entry could
  // still lead to EndShow.
  animationListener.EndAllOwned();
  // A loop leads to no further stage, so nobody waits for its end.
  if (context != GUIAnimationContext::Loop)
    animator->OnAnimationEnd.Subscribe(
        &animationListener, [this, context](const GUIAnimation&) { HandleOnAnimationEnd(context); });
  // Play receives the previous context, so currentAnimation may change only afterwards.
  animator->Play(currentAnimation, *animation);
  currentAnimation = context;
  for (auto* tier : {&OnAnimationStartWindowManager, &OnAnimationStartLogic, &OnAnimationStartExternal})
    tier->Raise(*this, context);
}

void Window::HandleOnAnimationEnd(GUIAnimationContext context) {
  animationListener.EndAllOwned();
  isSettling = true;
  for (auto* tier : {&OnAnimationEndWindowManager, &OnAnimationEndLogic, &OnAnimationEndExternal})
    tier->Raise(*this, context);
  // Has to be reset before EndPointAnimation, because EndShow starts the loop only if no animation
  // is current.
  currentAnimation = GUIAnimationContext::None;
  EndPointAnimation(context);
  // The flag covers the end events and the final stage, and is cleared before OnSettled is raised.
  isSettling = false;
  OnSettled();
}

void Window::EndPointAnimation(GUIAnimationContext context) {
  using enum GUIAnimationContext;
  // Other contexts, such as Loop, have no final stage.
  if (context == Entry || context == EntryReturning) EndShow();
  if (context == Exit || context == ExitReturning) EndHide();
}

}  // namespace qv
