#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace localserver {

/// A socket of this type (SOCK_STREAM, SOCK_DGRAM) on loopback that never waits. Port 0 takes a free one and
/// is set to it.
int openOnLoopback(int type, int& port);

/// A port on loopback that no other program gets, also while nobody listens there.
class OwnPort {
public:
    OwnPort();
    ~OwnPort();
    OwnPort(const OwnPort&) = delete;
    OwnPort& operator=(const OwnPort&) = delete;

    int number() const { return number_; }
    /// A socket that takes connections; the caller closes it.
    int listen(int longestQueue) const;

private:
    int number_ = 0;
    int holder_;  ///< bound to the port, and never listens
};

/// On a busy machine the system sends the end of a long answer a little later, even on loopback.
bool hasUnsentBytes(int socket);

/// Big-endian, as all numbers on the game's connections.
void putNumber(std::string& bytes, std::uint64_t number, int size);
std::uint64_t numberAt(std::string_view bytes, std::size_t place, int size);

}  // namespace localserver
