#pragma once

#include <string>

#include "platform/services/Counterpart.h"
#include "platform/services/Journal.h"

namespace qv {

// The native half of the publisher's analytics library. It writes every call into its journal; nothing leaves
// the machine.
class AnalyticsPlugin : public WorldPart {
 public:
  explicit AnalyticsPlugin(World&) {}

  static Journal Written() { return Journal("Analytics/publisher.jsonl"); }

  // Neither key nor secret is written down.
  void Init(const std::string& appKey, const std::string& appSecret);
  // A method by its name, with a list of arguments.
  void Call(const std::string& method, Json arguments);

  bool isInstalled = true;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}
};

// The publisher's check of receipts, for those of this machine's billing service. It answers by a message to
// the method "Receive" of a named object: {"code": 0}, with the "signature" that it was asked about.
class ReceiptVerifier : public Counterpart {
 public:
  enum Code { VALID = 0, UNREADABLE = 1000, UNKNOWN_ORDER = 2001, FORGED = 2002, UNAVAILABLE = 5000 };

  explicit ReceiptVerifier(World& world) : Counterpart(world) {}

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
