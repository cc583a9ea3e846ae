#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace localserver {

/// A socket of this type (SOCK_STREAM, SOCK_DGRAM) on loopback that never waits. Port 0 takes a free one and
/// is set to it.
int openOnLoopback(int type, int& port);

/// Big-endian, as all numbers on the game's connections.
void putNumber(std::string& bytes, std::uint64_t number, int size);
std::uint64_t numberAt(std::string_view bytes, std::size_t place, int size);

}  // namespace localserver
