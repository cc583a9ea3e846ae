#include "engine/network/UdpSocket.h"

#include "engine/network/Online.h"
#include "localserver/Actions.h"

#include <netdb.h>

#include <memory>
#include <string>

namespace {

const localserver::Command echo(
    "200", [](localserver::Caller& caller, const Data& body) { caller.push("CHAT_MSG", body); },
    localserver::Login::NotNeeded);

std::string message(const std::string& text) {
    const auto length = static_cast<unsigned>(text.size());
    return {std::string({'\0', '\0', static_cast<char>(length >> 8), static_cast<char>(length)}) + text};
}

/// On some machines "localhost" is first of all an address of IPv6, at which the server doesn't listen.
bool leadsToTheServer(const char* host) {
    addrinfo* addresses = nullptr;
    if (::getaddrinfo(host, nullptr, nullptr, &addresses) != 0) return false;
    const std::unique_ptr<addrinfo, decltype(&::freeaddrinfo)> owner(addresses, &::freeaddrinfo);
    return addresses->ai_family == AF_INET;
}

TEST(UdpSocket, DatagramsGoOutAndComeInWhole) {
    const std::string expected = R"({"stp":4,"n":1}{"stp":4,"n":3})";  // without the one that was too large
    Online online;
    for (const char* host : {"127.0.0.1", "localhost"}) {
        if (!leadsToTheServer(host)) continue;
        UdpSocket socket(online.network, host, online.server.ports().udp);
        EXPECT_FALSE(socket.receive());
        socket.send(message(R"({"stp":200,"n":1})"));
        socket.send(message(R"({"stp":200,"text":")" + std::string(UdpSocket::largest, 'x') + "\"}"));
        socket.send(message(R"({"stp":200,"n":3})"));

        std::string heard;
        while (heard.size() < expected.size()) {  // a name is looked up in real time
            online.settle();
            while (const auto datagram = socket.receive()) heard += datagram->substr(4);
        }
        EXPECT_EQ(heard, expected) << host;
    }
}

}  // namespace
