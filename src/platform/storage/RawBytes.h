#pragma once

#include <string>
#include <string_view>

namespace qv {

// The bytes of a string, in the type that OpenSSL expects.
inline const unsigned char* Raw(std::string_view bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.data());
}
inline unsigned char* Raw(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

}  // namespace qv
