#pragma once

#include "base/Data.h"
#include "base/Guard.h"
#include "base/Scope.h"
#include "core/LocalData.h"
#include "core/Services.h"
#include "core/tables/ServerRecord.h"
#include "net/ProtocolNames.h"
#include "net/http/NewestCounts.h"
#include "net/http/RequestTimes.h"
#include "net/http/VainRestarts.h"

#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>

class Http;
struct HttpRequest;

/// 1 for players who come from the QQ space.
inline constexpr LocalNumber isQQSpace{"IS_QQ_SPACE", 0};

/// The server's reply to an action. An action is a struct that names its fields and reads its answer:
///
///     struct TakeMailReward {
///         static constexpr auto action = "MailAction.takeReward";  // or HttpProxyCode{"GET_EMAIL_REWARD"}
///         MailId mail;
///         Data fields() const { return Data::map({{"id", mail.text()}}); }
///         struct Answer { Costs rewards; };
///         static Answer read(const Data& info) { return {.rewards = readCosts(info["reward"])}; }
///     };
///
/// An action without fields leaves `fields` out. Without `read`, the answer is a record with a `fieldsOf`, or
/// the raw `Data`. An action that may be sent before the login declares `static constexpr bool beforeLogin =
/// true;`
template <class Action>
struct Reply {
    Action asked;
    std::string action;    ///< the action's name on the server
    std::string msg;       ///< "success", or the text key of a refusal; empty when nothing came back
    double time = 0;       ///< the server's time of the reply, in whole seconds
    bool hasInfo = false;  ///< whether the reply had an `info` field
    typename Action::Answer answer{};  ///< filled only on success

    explicit operator bool() const { return msg == "success"; }
};

struct RequestOptions {
    bool mask = true;  ///< keeps the player from touching anything until the answer is there
    bool get = false;  ///< the fields travel in the address
    /// Also calls back, with an empty `msg`, when no usable answer comes. Otherwise a failure only shows the
    /// restart prompt. What a caller has changed ahead of the answer ends by an `Undo` without this.
    bool hearsFailure = false;
    bool isWaitedFor = true;  ///< otherwise there is no mask, and a failure disturbs nobody
};

/// Sends requests to the game server as form fields and reads the JSON answers. A request whose answer is
/// lost, empty or no JSON goes out again, three times in all. The session owns this object, and with it the
/// access token and the pending requests.
///
///     gNetwork->request(scope(), TakeMailReward{.mail = id}, [this](const Reply<TakeMailReward>& reply) {
///         if (!reply) return showMsg(_T(reply.msg));
///         …
///     });
///
/// Currencies, items, tasks and the lord's power that come with any answer are applied before the callback. A
/// request is cancelled when its scope ends.
class GameNetwork {
public:
    GameNetwork();
    ~GameNetwork();

    template <class Action>
    void request(const Scope& owner, Action action,
                 std::type_identity_t<std::function<void(const Reply<Action>&)>> answered = {},
                 RequestOptions options = {}) {
        Data fields = Data::map();
        if constexpr (requires { action.fields(); }) fields = action.fields();
        const std::string name = nameOf(Action::action);
        constexpr bool needsLogin = !requires { Action::beforeLogin; };
        send(owner, name, needsLogin, std::move(fields), options,
             [name, action = std::move(action), answered = std::move(answered),
              hearsFailure = options.hearsFailure](const Data& json) {
                 if (!answered) return;
                 Reply<Action> reply{action, name, json["msg"].text(), std::floor(json["time"].number()),
                                     json.has("info")};
                 if (reply && !guarded(name, [&] { reply.answer = readAnswer<Action>(json["info"]); })) {
                     if (!hearsFailure) return;
                     reply.msg.clear();
                 }
                 answered(reply);
             });
    }
    // --- Requests to other servers. The callback is not called if the address can't be reached.
    void sendMsgToUrlEx(const Scope& owner, const std::string& address, const Data& fields,
                        std::function<void(const Data& json)> answered);
    void sendMsgToUrlExGet(const Scope& owner, const std::string& address,
                           std::function<void(const Data& json)> answered);
    /// Reports an error text to the server, once a run for each text.
    void sendErrorMsgToServer(const std::string& text, int level = 0, bool showToast = true);

    void setToken(std::string token) { token_ = std::move(token); }
    const std::string& getToken() const { return token_; }
    /// Sends all later requests to `server`, which ends in "/". Returns false if the edition doesn't allow
    /// it.
    bool changeServer(const std::string& server);

    NewestCounts counts;  ///< of items and currencies

    // --- Extra values for the next request to carry. The event `ExtendData` reports the answer.
    void setExtendData(const std::string& name, Data value) { extendData_.set(name, std::move(value)); }
    Data getExtendData(const std::string& name) const { return extendData_[name]; }
    void pushExtendData(const std::string& name, const std::string& key, Data value);
    int getExtendDataId() const { return extendDataId_; }

    // --- The loading mask. Calls are counted: it stays until each `showLoading` has had its `hideLoading`.
    void showLoading();
    void hideLoading();

private:
    using Answered = std::function<void(const Data& json)>;
    struct Request;

    template <class Action>
    static typename Action::Answer readAnswer(const Data& info) {
        using Answer = typename Action::Answer;
        if constexpr (requires { Action::read(info); })
            return Action::read(info);
        else if constexpr (std::is_same_v<Answer, Data>)
            return info;
        else if constexpr (std::is_empty_v<Answer>)
            return {};
        else
            return info ? readServerRecord<Answer>(info) : Answer{};
    }
    static std::string nameOf(const char* action) { return action; }
    static std::string nameOf(HttpProxyCode code) { return gProtocolNames->valueOf(code); }

    void send(const Scope& owner, const std::string& action, bool needsLogin, Data fields,
              RequestOptions options, Answered answered);
    void addOwnFields(Request& request, Data& fields);
    void attempt(const std::shared_ptr<Request>& request);
    void fail(Request& request, const char* reason);
    void take(Request& request, const Data& json);
    void applyShared(const Request& request, const Data& json);
    void sendOutside(const Scope& owner, HttpRequest http, Answered answered);

    std::string server_;
    std::string token_;
    Data extendData_ = Data::map();
    int extendDataId_ = 1;
    RequestTimes times_;
    VainRestarts vainRestarts_;
    bool hasSetClock_ = false;
    int loadingNum_ = 0;
    std::function<void()> heldTasks_;  ///< until the player has left the battle
    Scope scope_;
    std::unique_ptr<Http> http_;  // destroyed first, because its pending requests still use the members above
};

inline constexpr Service<GameNetwork> gNetwork;
