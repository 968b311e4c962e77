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
  using Answerer = std::function<Reply(const std::string& path, const std::string& question)>;

  explicit LoopbackServer(Answerer answerer) : answerer(std::move(answerer)) {
    setenv("no_proxy", "127.0.0.1", 1);
    listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    bind(listener, reinterpret_cast<sockaddr*>(&place), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
    listen(listener, 8);
    port = ntohs(place.sin_port);
    thread = std::thread([this] {
      for (int visitor; (visitor = accept(listener, nullptr, nullptr)) >= 0;) Serve(visitor);
    });
  }
  ~LoopbackServer() {
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    for (int open : silent) close(open);
  }

  std::string At(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

 private:
  static std::string ReadQuestion(int visitor) {
    std::string question;
    char part[4096];
    std::size_t wanted = 0;
    for (ssize_t size; question.find("\r\n\r\n") == question.npos || question.size() < wanted;) {
      if ((size = read(visitor, part, sizeof(part))) <= 0) break;
      question.append(part, static_cast<std::size_t>(size));
      std::size_t length = question.find("Content-Length: "), end = question.find("\r\n\r\n");
      if (end != question.npos && length != question.npos)
        wanted = end + 4 + std::stoul(question.substr(length + 16));
    }
    return question;
  }

  void Serve(int visitor) {
    const std::string question = ReadQuestion(visitor);
    const std::string rest = question.substr(question.find(' ') + 1);
    const Reply reply = answerer(rest.substr(0, rest.find(' ')), question);
    if (reply.manner == Reply::SILENT) return silent.push_back(visitor);
    std::string answer =
        "HTTP/1.1 " + std::to_string(reply.status) + " So\r\nConnection: close\r\n" + reply.headers;
    if (reply.manner != Reply::HANGS_UP)
      answer += "Content-Length: " + std::to_string(reply.content.size()) + "\r\n";
    answer += "\r\n";
    answer.append(reply.content, 0, reply.content.size() / (reply.manner == Reply::WHOLE ? 1 : 2));
    for (std::size_t sent = 0; sent < answer.size();) {
      ssize_t size = send(visitor, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
      if (size <= 0) break;
      sent += static_cast<std::size_t>(size);
    }
    close(visitor);
  }

  Answerer answerer;
  int listener = -1;
  int port = 0;
  std::vector<int> silent;
  std::thread thread;
};

}  // namespace qv
