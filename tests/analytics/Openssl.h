#pragma once

#include <cstdio>

#include "platform/storage/Files.h"

namespace qv {

// Runs the openssl command in the player's folder and returns its output.
inline std::string Openssl(const std::string& arguments, std::string_view input = "") {
  Files::Data().WriteQuickly("input", input);
  const std::string command =
      "cd '" + Files::Data().Folder().string() + "' && openssl " + arguments + " < input 2>/dev/null";
  std::string output;
  FILE* pipe = popen(command.c_str(), "r");
  for (int byte; (byte = std::fgetc(pipe)) != EOF;) output += static_cast<char>(byte);
  pclose(pipe);
  return output;
}

}  // namespace qv
