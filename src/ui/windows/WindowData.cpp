/*
 * Describes the fields of window definitions, the window database and the settings under the names
 * used in their stored form, and gives access to the loaded records. Records combines the windows
 * listed in the database with those in its folder. StopRoutinesAndInvokes fetches the settings on
 * each call to decide what to stop on a component.
 */
#include "ui/windows/WindowData.h"

#include "core/log/Debugger.h"
#include "core/utils/QuorvaneUtils.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(GUIAnimationContext) {
  // In the order of the enum's values. GetGUIAnimationName builds the names of animator states
  // from these, so renaming one also means renaming the states.
  static const EnumNames names{"Entry", "Loop", "Exit", "EntryReturning", "ExitReturning", "Alert", "None"};
  return names;
}

const EnumNames& NamesOf(WindowType) {
  static const EnumNames names{"Navigation", "Popup"};
  return names;
}

const EnumNames& NamesOf(NavigationQueueAction) {
  static const EnumNames names{"Discard", "Enqueue"};
  return names;
}

void GUIAnimation::Describe(ClassDescription& is) {
  is.Field("animationContext", &GUIAnimation::animationContext);
  is.Field("delay", &GUIAnimation::delay);
  is.Field("duration", &GUIAnimation::duration);
  is.Field("windowId", &GUIAnimation::windowId);
}

std::string GUIAnimation::GetGUIAnimationName() const {
  return NameOf(animationContext) + "_" + NameOf(windowId);
}

void WindowData::Describe(ClassDescription& is) {
  is.Named("WindowData");
  is.Field("windowType", &WindowData::windowType);
  is.Field("templatePath", &WindowData::templatePath);
  is.Field("windowId", &WindowData::windowId);
  is.Field("animations", &WindowData::animations);
  is.Field("connections", &WindowData::connections);
  is.Field("level", &WindowData::level);
  is.Field("cantGoBack", &WindowData::cantGoBack);
  is.Field("clearHistory", &WindowData::clearHistory);
  is.Field("resetAtHide", &WindowData::resetAtHide);
  is.Field("specificPreload", &WindowData::specificPreload);
  is.Field("priority", &WindowData::priority);
  is.Field("canBeDismissed", &WindowData::canBeDismissed);
  is.Field("allowedWindows", &WindowData::allowedWindows);
  is.Field("forbiddenWindows", &WindowData::forbiddenWindows);
  // This name starts with a capital letter, unlike the member and the other fields of a window.
  is.Field("NavigationQueueAction", &WindowData::navigationQueueAction);
  is.Field("effect", &WindowData::effect);
  is.Needs({"windowId", "templatePath"});
}

void WindowManagerDatabase::Describe(ClassDescription& is) {
  is.Named("WindowManagerDatabase");
  is.Field("canvas", &WindowManagerDatabase::canvas);
  is.Field("WindowsData", &WindowManagerDatabase::WindowsData);
  is.Field("folder", &WindowManagerDatabase::folder);
}

// The pointers to the database's own windows point into WindowsData, so they become invalid if
// that vector is changed or destroyed.
std::vector<const WindowData*> WindowManagerDatabase::Records() const {
  std::vector<const WindowData*> records;
  for (const WindowData& record : WindowsData) records.push_back(&record);
  if (folder.empty()) return records;
  for (const std::string& file : ListContent(folder)) {
    // Removes only the last extension: "Shop.json" becomes "Shop". A name without a dot is kept
    // whole.
    auto* record = Resources::All().Find<WindowData>(file.substr(0, file.rfind('.')));
    if (!record) continue;
    const auto first = std::ranges::find(records, record->windowId, &WindowData::windowId);
    // A duplicate is logged but still added after the earlier record, so a search from the front
    // finds the earlier one. Duplicates within WindowsData itself aren't checked here.
    if (first != records.end())
      LogError("{}: {} is already defined in {}.json", file, NameOf(record->windowId), (*first)->path);
    records.push_back(record);
  }
  return records;
}

void WindowManagerSettings::Describe(ClassDescription& is) {
  is.Named("WindowManagerSettings");
  is.Field("stopAllRoutines", &WindowManagerSettings::stopAllRoutines);
  is.Field("cancelAllInvokes", &WindowManagerSettings::cancelAllInvokes);
}

const WindowManagerSettings* WindowManagerSettings::LoadSettings() {
  const std::string path = "data/WindowManagerSettings";
  // Checked before Find, so that the message only appears if the settings aren't loaded yet.
  if (!Resources::All().IsLoaded<WindowManagerSettings>(path))
    Debugger::LogInfo("Loading settings from scriptable object.");
  auto* settings = Resources::All().Find<WindowManagerSettings>(path);
  if (!settings) Debugger::LogError("There are no settings to load.");
  return settings;
}

// Called when a window's logic or view is terminated. The two flags are independent, and without
// settings nothing is stopped.
void WindowManagerSettings::StopRoutinesAndInvokes(Component& part) {
  const WindowManagerSettings* settings = LoadSettings();
  if (!settings) return;
  if (settings->stopAllRoutines) {
    Debugger::LogInfo("Stopping all routines.");
    part.StopRoutines();
  }
  if (settings->cancelAllInvokes) {
    Debugger::LogInfo("Cancelling all invokes.");
    // Invokes are cancelled through QuorvaneUtils, so this step is skipped if it has no valid
    // instance.
    if (QuorvaneUtils::IsInstanceValid()) QuorvaneUtils::Instance()->CancelInvokes(part);
  }
}

}  // namespace qv
