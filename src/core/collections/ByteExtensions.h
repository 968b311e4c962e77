#pragma once

#include <bitset>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

namespace qv {

// Functions to read and change single bits of a byte. Bit 0 is the least significant.

inline std::uint8_t BitAt(int pos) {
  if (pos < 0 || pos > 7) throw std::out_of_range("Index must be in the range of 0-7.");
  return static_cast<std::uint8_t>(1 << pos);
}

inline bool IsBitSet(std::uint8_t b, int pos) { return (b & BitAt(pos)) != 0; }
inline std::uint8_t SetBit(std::uint8_t b, int pos) { return b | BitAt(pos); }
inline std::uint8_t UnsetBit(std::uint8_t b, int pos) { return b & static_cast<std::uint8_t>(~BitAt(pos)); }
inline std::uint8_t ToggleBit(std::uint8_t b, int pos) { return b ^ BitAt(pos); }

// Returns all eight bits, most significant first, such as "00000101".
inline std::string ToBinaryString(std::uint8_t b) { return std::bitset<8>(b).to_string(); }

// Returns length elements, starting at index. Throws if the range exceeds the list.
template <class T>
std::vector<T> SubArray(const std::vector<T>& data, int index, int length) {
  if (index < 0 || length < 0 || length > std::ssize(data) - index)
    throw std::out_of_range("The range is outside the list");
  return {data.begin() + index, data.begin() + index + length};
}

}  // namespace qv
