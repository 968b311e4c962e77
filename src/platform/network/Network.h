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

// The device's current connection: none, by cable or Wi-Fi, or by a mobile network.
enum class Reach { NONE, LOCAL, MOBILE };

// The response of a simulated server (see Network::RequestHandler).
struct WebResponse {
  int status = 200;
  std::string content;
};

// Runs all web requests of one world. Completed requests are reported at the start of a frame, in the order
// in which they finished.
class Network : public WorldSubsystem {
 public:
  explicit Network(World&) {}
  ~Network() override;

  Reach GetReach() const;

  // Overrides the device's connection; nullopt asks the device again. With NONE, all requests to real servers
  // fail.
  void SimulateReach(std::optional<Reach> reach) { simulatedReach = reach; }

  // A function that responds instead of the real server. SetRequestHandler sets it for all addresses with
  // this prefix. The response arrives in the next frame.
  using RequestHandler = std::function<WebResponse(const WebRequest&)>;
  void SetRequestHandler(std::string addressStart, RequestHandler handler);

  // Serves the files of a folder at these addresses. The rest of an address is the name of the file.
  void ServeFolder(std::string addressStart, const Files& folder);

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  friend class WebRequest;

  struct Server {
    std::string addressStart;
    RequestHandler handler;
  };

  void Begin(WebRequest& request);
  void BeginTransfer(WebRequest& request);
  void End(WebRequest& request);
  const Server* FindServer(const std::string& address) const;
  std::string ErrorOf(const WebRequest& request) const;

  std::optional<Reach> simulatedReach;
  std::vector<Server> servers;
  std::vector<WebRequest*> answered;  // answered by a RequestHandler, or failed before the transfer
  std::vector<WebRequest*> travelling;
  CURLM* transfers = nullptr;
};

}  // namespace qv
