#pragma once

#include <string>

#include "platform/services/Journal.h"
#include "platform/services/SimulatedService.h"

namespace qv {

// Simulates the native part of the publisher's analytics library. It records every call in its journal.
// Nothing leaves the machine.
class AnalyticsPlugin : public WorldSubsystem {
 public:
  explicit AnalyticsPlugin(World&) {}

  static Journal Written() { return Journal("Analytics/publisher.jsonl"); }

  // Neither the key nor the secret is written to the journal.
  void Init(const std::string& appKey, const std::string& appSecret);
  // Calls a method by its name, with a list of arguments.
  void Call(const std::string& method, Json arguments);

  bool isInstalled = true;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}
};

// Simulates the publisher's receipt check, for purchases from Billing. It replies by calling the method
// "Receive" of a named object with {"code": 0} and the "signature" from the request.
class ReceiptVerifier : public SimulatedService {
 public:
  enum Code { VALID = 0, UNREADABLE = 1000, UNKNOWN_ORDER = 2001, FORGED = 2002, UNAVAILABLE = 5000 };

  explicit ReceiptVerifier(World& world) : SimulatedService(world) {}

  void Init(std::string receiverName) { receiver = std::move(receiverName); }
  void SetEnvironment(std::string name) { environment = std::move(name); }
  // The request is JSON with "signed-data" and "signature".
  void VerifyReceipt(std::string request);

  bool isInstalled = true;

 private:
  std::string receiver;
  std::string environment;
  Owner self;
};

}  // namespace qv
