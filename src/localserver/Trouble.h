#pragma once

#include "base/Data.h"

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace localserver {

/// How an answer goes wrong, for tests and for trying the client by hand.
struct Trouble {
    double late = 0;      ///< seconds on the server's clock
    bool silent = false;  ///< as if the request had never arrived
    std::string refusal;  ///< sent as `msg`; nothing else happens
    int status = 200;     ///< of HTTP; other than 200, nothing else happens
    bool cut = false;     ///< the connection ends in the middle of the answer
    bool garbled = false;
    std::optional<std::string> body{};  ///< sent in place of the answer
    int pieces = 1;                     ///< sent in so many pieces, one every `pieceInterval`

    static constexpr double pieceInterval = 0.2;

    /// The request reaches nobody.
    bool stopsRequest() const { return silent || !refusal.empty() || status != 200; }
};

/// In place of a name: the trouble meets whichever request comes next.
inline constexpr const char* anyRequest = "*";

/// What has arrived, and what is to go wrong next.
class Observer {
public:
    static constexpr std::size_t mostKept = 2000;

    void note(std::string_view name, const Data& fields) {
        received_.emplace_back(name, fields.clone());
        if (received_.size() > mostKept) received_.pop_front();
    }
    std::vector<Data> received(std::string_view name) const {
        std::vector<Data> found;
        for (const auto& [received, fields] : received_)
            if (received == name) found.push_back(fields);
        return found;
    }

    void upset(const std::string& name, Trouble trouble, int times) {
        for (int i = 0; i < times; ++i) troubles_.emplace(name, trouble);
    }
    void calm() { troubles_.clear(); }
    /// The trouble of the next answer to a request of this name.
    Trouble next(const std::string& name) {
        auto found = troubles_.extract(name);
        if (!found) found = troubles_.extract(anyRequest);
        return found ? found.mapped() : Trouble{};
    }

private:
    std::deque<std::pair<std::string, Data>> received_;
    std::multimap<std::string, Trouble> troubles_;
};

}  // namespace localserver
