#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

enum class AddressCheckMode { URL, IP };
const EnumNames& NamesOf(AddressCheckMode);

// Finds out whether the internet answers, before the store or the cloud is asked for anything. Any answer
// counts, also a complaint. Where no address is set, the local services are asked and nothing is sent.
class InternetChecker : public Component {
 public:
  static void Describe(ClassDescription& is);

  AddressCheckMode checkMode = AddressCheckMode::URL;
  bool allowCarrierDataNetwork = true;
  std::string ipAddress;   // empty for the setting "probeHost"
  std::string urlAddress;  // empty for the setting "probeAddress"
  float waitingTime = 2;   // seconds of real time, since the store opens while the game stands still
  bool startCheckingOnStart = true;

  Event<bool> OnInternetCheckerDone;

  void WhenStarted() override;

  // Without any connection the answer comes at once. A probe that is under way gives way to the new one.
  void StartChecking();

  void InternetAvailable() { OnInternetCheckerDone(true); }
  void InternetIsNotAvailable() { OnInternetCheckerDone(false); }

 private:
  std::string Address() const;
  Routine Probe(std::string address);

  RoutineRef probe;
};

}  // namespace qv
