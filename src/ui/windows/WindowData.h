#pragma once

#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"
#include "ui/windows/WindowId.h"

namespace qv {

// When an animation of a window plays. The returning ones are preferred on the way back.
enum class GUIAnimationContext { Entry, Loop, Exit, EntryReturning, ExitReturning, Alert, None };
const EnumNames& NamesOf(GUIAnimationContext);

enum class WindowType { Navigation, Popup };
const EnumNames& NamesOf(WindowType);

enum class NavigationQueueAction { Discard, Enqueue };
const EnumNames& NamesOf(NavigationQueueAction);

// One animation of a window. Its clip is that of the state of its name in the window's animator.
struct GUIAnimation {
  static void Describe(ClassDescription& is);

  // "Entry_None", "Exit_HomeMain".
  std::string GetGUIAnimationName() const;

  GUIAnimationContext animationContext = GUIAnimationContext::Entry;
  float delay = 0;         // seconds for which it shows its first picture
  float duration = 0.25f;  // a twentieth of it blends from a loop; below 0 it is over as soon as it starts
  WindowId windowId = WindowId::None;  // only plays on the way from or to this window
};

// All that the manager knows of a window: a file of content/data/windows.
struct WindowData : Resource {
  static void Describe(ClassDescription& is);

  WindowType windowType = WindowType::Popup;
  std::string templatePath;
  WindowId windowId = WindowId::None;
  std::vector<GUIAnimation> animations{{GUIAnimationContext::Entry}, {GUIAnimationContext::Exit}};
  bool resetAtHide = false;  // is made anew after it has hidden

  // ---- Of a window that fills the screen ----
  std::vector<WindowId> connections;  // where it leads, forward and back
  int level = 0;                      // the way back leads to levels that are not higher
  bool cantGoBack = false;
  bool clearHistory = false;              // on arriving here
  std::vector<WindowId> specificPreload;  // see WindowCategory

  // ---- Of a popup ----
  bool canBeDismissed = true;              // going back closes it
  std::vector<WindowId> allowedWindows;    // it opens only over these,
  std::vector<WindowId> forbiddenWindows;  // or only over others than these
  std::string effect;                      // the template that makes its background of the screen behind it
  // For whoever orders popups before asking for them; the manager serves requests as they come.
  int priority = 0;
  NavigationQueueAction navigationQueueAction = NavigationQueueAction::Discard;
};

// All windows of the game: "data/WindowManagerDatabase".
struct WindowManagerDatabase : Resource {
  static void Describe(ClassDescription& is);

  // Those named here, then those of the folder in the order of the alphabet.
  std::vector<const WindowData*> Records() const;

  Ref<SceneObject> canvas;  // the template of what they all stand on
  std::vector<WindowData> WindowsData;
  std::string folder;
};

// What ends when a window has hidden: "data/WindowManagerSettings".
struct WindowManagerSettings : Resource {
  static void Describe(ClassDescription& is);

  // The game's own; null, with an error in the log, if there are none.
  static const WindowManagerSettings* LoadSettings();

  // Ends what the logic or view of a window has left running.
  static void EndWorkOf(Component& part);

  bool stopAllRoutines = true;
  bool cancelAllInvokes = true;
};

}  // namespace qv
