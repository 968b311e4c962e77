#pragma once

#include <string>
#include <vector>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"
#include "ui/windows/WindowId.h"

namespace qv {

// The occasions for which a window has animations. When navigating back, EntryReturning and ExitReturning are
// preferred.
enum class GUIAnimationContext { Entry, Loop, Exit, EntryReturning, ExitReturning, Alert, None };
const EnumNames& NamesOf(GUIAnimationContext);

enum class WindowType { Navigation, Popup };
const EnumNames& NamesOf(WindowType);

enum class NavigationQueueAction { Discard, Enqueue };
const EnumNames& NamesOf(NavigationQueueAction);

// An animation of a window. The window's animator needs a state with the name returned by
// GetGUIAnimationName.
struct GUIAnimation {
  static void Describe(ClassDescription& is);

  // Returns a name such as "Entry_None" or "Exit_HomeMain".
  std::string GetGUIAnimationName() const;

  GUIAnimationContext animationContext = GUIAnimationContext::Entry;
  float delay = 0;  // seconds for which the first frame is held
  // In seconds. Blending from a loop takes 5% of it. If negative, the animation ends as soon as it starts.
  float duration = 0.25f;
  WindowId windowId = WindowId::None;  // only used when coming from or going to this window
};

// The definition of a window, stored in a file in content/data/windows.
struct WindowData : Resource {
  static void Describe(ClassDescription& is);

  WindowType windowType = WindowType::Popup;
  std::string templatePath;
  WindowId windowId = WindowId::None;
  std::vector<GUIAnimation> animations{{GUIAnimationContext::Entry}, {GUIAnimationContext::Exit}};
  bool resetAtHide = false;  // create a new instance after the window has been hidden

  // ---- Navigation windows only ----
  std::vector<WindowId> connections;  // windows that the player can reach directly from here, forward or back
  int level = 0;                      // going back never leads to a window with a higher level
  bool cantGoBack = false;
  bool clearHistory = false;              // clear the history when this window opens
  std::vector<WindowId> specificPreload;  // see WindowCategory

  // ---- Popups only ----
  bool canBeDismissed = true;              // can be closed by going back
  std::vector<WindowId> allowedWindows;    // if not empty, only opens over these windows
  std::vector<WindowId> forbiddenWindows;  // doesn't open over these; can't be combined with allowedWindows
  std::string effect;                      // template of the ScreenEffect that creates its background
  // For code that sorts popups before requesting them. The manager ignores these two fields and handles
  // requests in order.
  int priority = 0;
  NavigationQueueAction navigationQueueAction = NavigationQueueAction::Discard;
};

// The list of all windows in the game, stored in "data/WindowManagerDatabase".
struct WindowManagerDatabase : Resource {
  static void Describe(ClassDescription& is);

  // Returns the windows in WindowsData, then those in the folder in alphabetical order.
  std::vector<const WindowData*> Records() const;

  Ref<SceneObject> canvas;  // template of the canvas for all windows
  std::vector<WindowData> WindowsData;
  std::string folder;
};

// Defines what is stopped once a window is hidden. Stored in "data/WindowManagerSettings".
struct WindowManagerSettings : Resource {
  static void Describe(ClassDescription& is);

  // Logs an error and returns null if there are no settings.
  static const WindowManagerSettings* LoadSettings();

  // Stops everything that the logic or view of a window has left running.
  static void StopRoutinesAndInvokes(Component& part);

  bool stopAllRoutines = true;
  bool cancelAllInvokes = true;
};

}  // namespace qv
