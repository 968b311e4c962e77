#pragma once

#include <optional>
#include <typeindex>

#include "ui/windows/WindowData.h"
#include "ui/windows/WindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class WindowAnimator;

// A window or popup of the game, whether it is visible or not. It only has an instance of its template while
// it is loaded. It plays the instance's animations, and raises each event three times: first for the manager,
// then for its own logic, then for all other listeners. The manager owns it, and it exists as long as the
// scene.
class Window {
 public:
  enum class WindowVisibility { Foreground, Background };

  using LogicHandler = Event<Window&, bool>;  // the bool is false when navigating back
  using AnimationHandler = Event<Window&, GUIAnimationContext>;
  using ViewHandler = Event<Window&>;
  using VisibilityHandler = Event<Window&, WindowVisibility>;

  explicit Window(const WindowData& data) : data(data) {}
  virtual ~Window() = default;

  WindowId Id() const { return data.windowId; }
  std::string Name() const { return NameOf(Id()); }
  const WindowData& Data() const { return data; }
  GUIAnimationContext CurrentAnimation() const { return currentAnimation; }
  WindowVisibility Visibility() const { return visibility; }

  // ---- The instance and its components; null while the window isn't loaded ----
  SceneObject* Instance() const { return instance.Get(); }
  WindowLogic* Logic() const { return logic.Get(); }
  WindowViewConfigurator* View() const { return view.Get(); }
  bool IsLoaded() const { return static_cast<bool>(instance); }
  bool IsActive() const { return instance && instance->IsActiveItself(); }

  // Returns the logic or the view if it has exactly this type. Otherwise, logs a warning and returns null.
  template <class T>
  T* GetWindowLogic() const {
    return static_cast<T*>(Exactly(Logic(), typeid(T), "window logic"));
  }
  template <class T>
  T* GetWindowViewConfigurator() const {
    return static_cast<T*>(Exactly(View(), typeid(T), "window view configurator"));
  }
  template <class T>
  T* GetWindowComponent() const {
    if constexpr (std::is_base_of_v<WindowLogic, T> && !std::is_same_v<WindowLogic, T>)
      return GetWindowLogic<T>();
    else if constexpr (std::is_base_of_v<WindowViewConfigurator, T> &&
                       !std::is_same_v<WindowViewConfigurator, T>)
      return GetWindowViewConfigurator<T>();
    else
      return WarnOfNo("component of type", typeid(T)), nullptr;
  }

  // ---- Called by the manager ----
  void Load(SceneObject& windowInstance, SceneObject& canvas);
  // `reference` is the window that the player is coming from or going to. It determines which animation is
  // played.
  void Show(bool forward, const Window* reference,
            const std::optional<WindowViewConfiguration>& configuration);
  void Hide(bool forward, const Window* reference);
  void ReconfigureView(const std::optional<WindowViewConfiguration>& configuration);
  void SetVisibility(WindowVisibility newVisibility);
  // Resets the instance: inactive, behind all others, and filling the canvas.
  void PostReload();
  // Destroys the instance.
  virtual void UnLoad();

  LogicHandler OnPreShowWindowManager, OnPreShowLogic, OnPreShowExternal;
  LogicHandler OnPreHideWindowManager, OnPreHideLogic, OnPreHideExternal;
  AnimationHandler OnAnimationStartWindowManager, OnAnimationStartLogic, OnAnimationStartExternal;
  AnimationHandler OnAnimationEndWindowManager, OnAnimationEndLogic, OnAnimationEndExternal;
  ViewHandler OnShowWindowManager, OnShowLogic, OnShowExternal;
  // OnHideLogic is raised before the other two, while the instance is still active.
  ViewHandler OnHideWindowManager, OnHideLogic, OnHideExternal;
  VisibilityHandler OnVisibilityChangedWindowManager, OnVisibilityChangedLogic, OnVisibilityChangedExternal;

  // True from the end of an animation until all listeners have been notified. OnSettled is raised after that.
  bool IsSettling() const { return isSettling; }
  Event<> OnSettled;

 protected:
  virtual void CheckComponents();
  virtual void InitComponents();
  virtual void TerminateComponents();

 private:
  Component* Exactly(Component* component, std::type_index type, const char* role) const;
  void WarnOfNo(const std::string& what, std::type_index type) const;

  void ResetPlacement();
  const GUIAnimation* FindAnimation(GUIAnimationContext context, const Window* reference) const;
  bool HasClip(const GUIAnimation& animation) const;
  void PlayAnimation(GUIAnimationContext context, const Window* reference);
  void HandleOnAnimationEnd(GUIAnimationContext context);
  void EndPointAnimation(GUIAnimationContext context);
  void EndShow();
  void EndHide();

  const WindowData& data;
  Ref<SceneObject> instance;
  Ref<WindowLogic> logic;
  Ref<WindowViewConfigurator> view;
  Owner animationListener;
  GUIAnimationContext currentAnimation = GUIAnimationContext::None;
  WindowVisibility visibility = WindowVisibility::Foreground;
  bool isSettling = false;
};

using WindowVisibility = Window::WindowVisibility;
const EnumNames& NamesOf(WindowVisibility);

}  // namespace qv
