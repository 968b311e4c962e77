#pragma once

#include <string>

#include "data/config/Settings.h"
#include "platform/object/Component.h"

namespace qv {

class QVManager;

enum LocalNotificationsIds { Lives_fulfilled = 1, Live_unlock_gate, Scheduled_temporized };

// One notification on its way to the device.
struct LocalNotificationRequestData {
  std::string ToString() const;

  std::string Title;
  std::string Message;
  double Delay = 0;  // seconds
  LocalNotificationRepetitionType repeatInterval = LocalNotificationRepetitionType::NONE;
};

// When the player leaves, it asks the device to call them back: once the lives are full, once a gate's wait
// is over, and after some days. When they return it takes all of that back. It stands on the root.
class LocalNotificationsManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* DEFAULT_BRIVO_NAME = "KR-6";
  static constexpr const char* DEFAULT_MAP_NAME = "Drennos";

  // The player is back, so what the last run has left is cancelled.
  void InitComponent() { Cancel(); }

  void WhenCreated() override;
  void WhenPaused(bool isPaused) override;

 private:
  void Schedule() const;
  void Cancel() const;
  void Send(int id, const LocalNotificationData& data, double delay) const;
  std::string MessageOf(const LocalNotificationData& data) const;
  std::string MapName() const;
  std::string BrivoName() const;

  // Kept, because no manager can be asked for its instance while the game quits.
  Ref<QVManager> root;
};

}  // namespace qv
