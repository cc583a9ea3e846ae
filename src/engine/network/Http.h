#pragma once

#include "base/Json.h"
#include "base/Scope.h"

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

class Network;

struct HttpRequest {
    std::string address;
    std::optional<std::string> body;   ///< a finished form, sent by POST; without one it is a GET
    std::vector<std::string> headers;  ///< "Name: value", besides the usual ones
    double timeout = 10;               ///< seconds
};

struct HttpAnswer {
    int status = 0;  ///< 0 when there was no connection or no answer in time
    std::string body;
    JsonResult json{.data = {}, .error = "no answer"};  ///< the body, already read, or why there is none
};

/// Requests in flight. Many may be under way, their answers come in any order, and each only once.
class Http {
public:
    using Id = std::uint64_t;
    using Listener = std::function<void(const HttpAnswer&)>;

    explicit Http(Network& network);
    ~Http();  ///< aborts what is in flight

    /// The listener is called from the frame loop, never from inside this call.
    Id send(const Scope& owner, HttpRequest request, Listener answered);
    /// The request reports nothing any more.
    void abort(Id id);

private:
    struct Waiting {
        Scope::Watch owner;
        Listener answered;
        double deadline;
        std::uint64_t transfer;
    };

    void finish(Id id, const HttpAnswer& answer);
    void endLateOnes();

    Network& network_;
    Id lastId_ = 0;
    std::map<Id, Waiting> waiting_;
    Scope scope_;
};
