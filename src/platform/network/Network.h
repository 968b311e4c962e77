#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "platform/object/World.h"

typedef void CURLM;

namespace qv {

class Files;
class WebRequest;

// How the device can reach others at this moment.
enum class Reach { NONE, LOCAL, MOBILE };

// What a stand-in for a server answers.
struct WebAnswer {
  int status = 200;
  std::string content;
};

// Carries all web requests of one world. What has arrived is handed over between frames, the first to finish
// first.
class Network : public WorldPart {
 public:
  explicit Network(World&) {}
  ~Network() override;

  // By cable or a wireless network, by a mobile one, or not at all.
  Reach GetReach() const;

  // Makes the game believe in this reach; nothing asks the device again. Without any, requests fail at once.
  void PretendReach(std::optional<Reach> reach) { pretended = reach; }

  // Answers all requests to addresses that begin like this in the server's place. The answer arrives with the
  // next frame.
  using StandIn = std::function<WebAnswer(const WebRequest&)>;
  void AnswerFor(std::string addressStart, StandIn standIn);

  // Lets a folder play the server for these addresses: the rest of an address is the name of the file.
  void ServeFolder(std::string addressStart, const Files& folder);

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  friend class WebRequest;

  struct Server {
    std::string addressStart;
    StandIn standIn;
  };

  void Begin(WebRequest& request);
  void BeginTransfer(WebRequest& request);
  void End(WebRequest& request);
  const Server* StandInFor(const std::string& address) const;
  std::string FaultOf(const WebRequest& request) const;

  std::optional<Reach> pretended;
  std::vector<Server> servers;
  std::vector<WebRequest*> answered;  // without any transfer
  std::vector<WebRequest*> travelling;
  CURLM* transfers = nullptr;
};

}  // namespace qv
