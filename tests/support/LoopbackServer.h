/*
 * Answers HTTP requests with what the handler returns, including replies that are cut short or
 * never come. The constructor binds a port and starts a thread that accepts one connection at a
 * time, reads the request, calls the handler and sends the reply. The handler therefore runs on
 * that thread, and data that it shares with the test needs synchronising.
 */
#pragma once

#include <arpa/inet.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <string>
#include <thread>
#include <vector>

namespace qv {

// A real web server on this machine. It responds on its own thread and in real time. Frames without a window
// take hardly any real time, so tests have to wait for the responses.
class LoopbackServer {
 public:
  struct Reply {
    enum Manner {
      WHOLE,
      BREAKS_OFF,
      HANGS_UP,  // like BREAKS_OFF, but without a Content-Length
      SILENT
    };

    int status = 200;
    std::string content;
    std::string headers;  // each ends with "\r\n"
    Manner manner = WHOLE;
  };
  // Receives the path as it was sent, and the whole request.
  using RequestHandler = std::function<Reply(const std::string& path, const std::string& request)>;

  explicit LoopbackServer(RequestHandler handler) : handler(std::move(handler)) {
    setenv("no_proxy", "127.0.0.1", 1);
    listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    // The port is still 0 here, so the system picks a free one, and getsockname reads it back.
    bind(listener, reinterpret_cast<sockaddr*>(&place), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
    listen(listener, 8);
    port = ntohs(place.sin_port);
    thread = std::thread([this] {
      for (int client; (client = accept(listener, nullptr, nullptr)) >= 0;) Serve(client);
    });
  }
  ~LoopbackServer() {
    // This makes the blocked accept fail, which ends the loop. The listener is closed after the
    // join, so the thread cannot use a closed descriptor.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    for (int open : silent) close(open);
  }

  std::string At(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

 private:
  static std::string ReadRequest(int client) {
    std::string request;
    char part[4096];
    std::size_t wanted = 0;
    // A request may arrive in pieces. If its head has 80 bytes including the blank line and
    // announces 20 more, wanted becomes 76 + 4 + 20 = 100.
    for (ssize_t size; request.find("\r\n\r\n") == request.npos || request.size() < wanted;) {
      if ((size = read(client, part, sizeof(part))) <= 0) break;
      request.append(part, static_cast<std::size_t>(size));
      std::size_t length = request.find("Content-Length: "), end = request.find("\r\n\r\n");
      if (end != request.npos && length != request.npos)
        wanted = end + 4 + std::stoul(request.substr(length + 16));
    }
    return request;
  }

  void Serve(int client) {
    const std::string request = ReadRequest(client);
    const std::string rest = request.substr(request.find(' ') + 1);
    const Reply reply = handler(rest.substr(0, rest.find(' ')), request);
    if (reply.manner == Reply::SILENT) return silent.push_back(client);
    std::string answer =
        "HTTP/1.1 " + std::to_string(reply.status) + " So\r\nConnection: close\r\n" + reply.headers;
    if (reply.manner != Reply::HANGS_UP)
      answer += "Content-Length: " + std::to_string(reply.content.size()) + "\r\n";
    answer += "\r\n";
    // For 10 bytes of content, BREAKS_OFF announces 10 but sends 5. HANGS_UP sends 5 without
    // announcing a length.
    answer.append(reply.content, 0, reply.content.size() / (reply.manner == Reply::WHOLE ? 1 : 2));
    // send may take only part of the data. With MSG_NOSIGNAL, a client that has gone away causes
    // an error instead of a signal.
    for (std::size_t sent = 0; sent < answer.size();) {
      ssize_t size = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
      if (size <= 0) break;
      sent += static_cast<std::size_t>(size);
    }
    close(client);
  }

  RequestHandler handler;
  int listener = -1;
  int port = 0;
  std::vector<int> silent;
  std::thread thread;
};

}  // namespace qv
