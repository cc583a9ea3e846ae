#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "engine/Http.h"
#include "game/core/Services.h"

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

/// What came back for an action. A server action is a value that names its fields and reads its answer:
///
///     struct TakeMailReward {
///         static constexpr auto action = "MailAction.takeReward";
///         MailId mail;
///         Data fields() const { return Data::map({{"id", mail.text()}}); }
///         struct Answer { Costs rewards; };
///         static Answer read(const Data& info) { return {.rewards = readCosts(info["reward"])}; }
///     };
template <class Action>
struct Reply {
    std::string msg;  ///< "success", or the text key of a refusal; empty when nothing came back
    double time = 0;  ///< on the server's clock
    typename Action::Answer answer{};  ///< only of a success

    explicit operator bool() const { return msg == "success"; }
};

struct RequestOptions {
    bool get = false;  ///< the fields travel in the address
};

/// Requests to the game server: form fields there, JSON back. Belongs to the session, and so do the access
/// token and the requests that are under way.
///
///     gNetwork->request(scope(), TakeMailReward{.mail = id}, [this](const Reply<TakeMailReward>& reply) { …
///     });
class GameNetwork {
public:
    GameNetwork(Network& network, std::string server) : http_(network), server_(std::move(server)) {}

    template <class Action>
    void request(const Scope& owner, const Action& action,
                 std::type_identity_t<std::function<void(const Reply<Action>&)>> answered = {},
                 RequestOptions options = {}) {
        send(owner, Action::action, action.fields(), options,
             [answered = std::move(answered)](const Data& json) {
                 Reply<Action> reply{.msg = json["msg"].text(), .time = json["time"].number()};
                 if (reply) reply.answer = Action::read(json["info"]);
                 if (answered) answered(reply);
             });
    }

    void setToken(std::string token) { token_ = std::move(token); }
    const std::string& getToken() const { return token_; }
    /// Where all later requests go; the address ends in "/".
    void changeServer(std::string server) { server_ = std::move(server); }

private:
    using Answered = std::function<void(const Data& json)>;

    void send(const Scope& owner, std::string_view action, Data fields, RequestOptions options,
              Answered answered);
    void attempt(const Scope& owner, const HttpRequest& request, int attemptsLeft, Answered answered);
    void applyShared(const Data& json);

    Http http_;
    std::string server_;
    std::string token_;
    int requests_ = 0;
    double newestMoney_ = 0;
};

inline constexpr Service<GameNetwork> gNetwork;
