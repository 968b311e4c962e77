#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

enum class AddressCheckMode { URL, IP };
const EnumNames& NamesOf(AddressCheckMode);

// Checks the internet connection before the store or the cloud is used. Any response counts as success, even
// an error. If no address is configured, only the local services are checked and nothing is sent.
class InternetChecker : public Component {
 public:
  static void Describe(ClassDescription& is);

  AddressCheckMode checkMode = AddressCheckMode::URL;
  bool allowCarrierDataNetwork = true;
  std::string ipAddress;   // if empty, the setting "probeHost" is used
  std::string urlAddress;  // if empty, the setting "probeAddress" is used
  float waitingTime = 2;   // timeout in seconds; measured in real time, since the game may be paused
  bool startCheckingOnStart = true;

  Event<bool> OnInternetCheckerDone;

  void WhenStarted() override;

  // Starts a check, cancelling the previous one. If there is no connection at all, reports this immediately.
  void StartChecking();

  void InternetAvailable() { OnInternetCheckerDone(true); }
  void InternetIsNotAvailable() { OnInternetCheckerDone(false); }

 private:
  std::string Address() const;
  Routine Probe(std::string address);

  RoutineRef probe;
};

}  // namespace qv
