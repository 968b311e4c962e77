/*
 * Finds out whether the internet can be reached and reports the result through
 * OnInternetCheckerDone. StartChecking first asks the local Connection service, which can rule out
 * a connection at once. Otherwise the Probe routine sends a request to the configured address, or
 * asks the local service again if there is none, and waits for a limited time.
 */
#include "app/device/InternetChecker.h"

#include "platform/describe/Describe.h"
#include "platform/network/WebRequest.h"
#include "platform/services/Connection.h"
#include "platform/services/ServiceSettings.h"

namespace qv {

const EnumNames& NamesOf(AddressCheckMode) {
  static const EnumNames names{"URL", "IP"};
  return names;
}

void InternetChecker::Describe(ClassDescription& is) {
  is.Named("InternetChecker");
  is.Field("checkMode", &InternetChecker::checkMode);
  is.Field("allowCarrierDataNetwork", &InternetChecker::allowCarrierDataNetwork);
  is.Field("ipAddress", &InternetChecker::ipAddress);
  is.Field("urlAddress", &InternetChecker::urlAddress);
  is.Field("waitingTime", &InternetChecker::waitingTime);
  is.Field("startCheckingOnStart", &InternetChecker::startCheckingOnStart);
}

void InternetChecker::WhenStarted() {
  if (startCheckingOnStart) StartChecking();
}

void InternetChecker::StartChecking() {
  // Stop the old probe before anything else, even if this check fails immediately. Otherwise its
  // result could still arrive after the new one.
  probe.Stop();
  const std::string address = Address();
  const Reach reach = GetWorld().Get<Connection>().ReachOf(address);
  if (reach == Reach::NONE || (reach == Reach::MOBILE && !allowCarrierDataNetwork))
    return InternetIsNotAvailable();
  probe = Start(Probe(address));
}

std::string InternetChecker::Address() const {
  const ServiceSettings& settings = GetWorld().Get<ServiceSettings>();
  if (checkMode == AddressCheckMode::URL)
    return urlAddress.empty() ? settings.Get("probeAddress") : urlAddress;
  // A real ping needs privileges that the game does not have, so send an HTTP request instead. Even a refused
  // connection counts as a response.
  const std::string host = ipAddress.empty() ? settings.Get("probeHost") : ipAddress;
  return host.empty() ? "" : "http://" + host + "/";
}

Routine InternetChecker::Probe(std::string address) {
  std::optional<bool> answer;
  Owner caller;
  WebRequest request(address);
  // Only the fact that a response arrives matters, not its content, so a small limit is enough.
  request.maxBytes = 1024;
  if (address.empty())
    GetWorld().Get<Connection>().Probe(&caller, [&answer](bool isOnline) { answer = isOnline; });
  else
    request.Send();

  const Clock& clock = GetWorld().clock;
  const double end = clock.realTime + waitingTime;
  while (!answer && !request.IsDone() && clock.realTime < end) co_await NextFrame();
  // With an address, answer stays empty and the result is whether the request finished in time,
  // even with an error. Without one, the local service's answer is used if it has arrived.
  OnInternetCheckerDone(answer.value_or(request.IsDone()));
}

}  // namespace qv
