#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/LocalData.h"
#include "core/Services.h"
#include "core/tables/ServerRecord.h"
#include "net/ProtocolNames.h"
#include "net/http/RequestTimes.h"

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

class Http;
struct HttpAnswer;
struct HttpRequest;

/// 1 for players who come from the QQ space.
inline constexpr LocalNumber isQQSpace{"IS_QQ_SPACE", 0};

/// What came back for an action. A server action is a value that names its fields and reads its answer:
///
///     struct TakeMailReward {
///         static constexpr auto action = "MailAction.takeReward";  // or HttpProxyCode{"GET_EMAIL_REWARD"}
///         MailId mail;
///         Data fields() const { return Data::map({{"id", mail.text()}}); }
///         struct Answer { Costs rewards; };
///         static Answer read(const Data& info) { return {.rewards = readCosts(info["reward"])}; }
///     };
///
/// An action without fields leaves `fields` out. Without `read` the answer is a record with its `fieldsOf`,
/// or the `Data` as they came. One that players may send who aren't logged in yet says so: `static constexpr
/// bool beforeLogin = true;`
template <class Action>
struct Reply {
    Action asked;
    std::string action;    ///< its name at the server
    std::string msg;       ///< "success", or the text key of a refusal; empty when nothing came back
    double time = 0;       ///< on the server's clock
    bool hasInfo = false;  ///< the server has more to say than that it is done
    typename Action::Answer answer{};  ///< only of a success

    explicit operator bool() const { return msg == "success"; }
};

struct RequestOptions {
    bool mask = true;  ///< keeps the player from touching anything until the answer is there
    bool get = false;  ///< the fields travel in the address
    /// Calls back also when no answer can come. Otherwise the prompt to start again is all that follows.
    bool hearsFailure = false;
};

/// Requests to the game server: form fields there, JSON back. Each is tried three times. Belongs to the
/// session, and so do the access token and the requests that are under way.
///
///     gNetwork->request(scope(), TakeMailReward{.mail = id}, [this](const Reply<TakeMailReward>& reply) {
///         if (!reply) return showMsg(_T(reply.msg));
///         …
///     });
///
/// Currencies, items, tasks and the lord's power that ride on any answer are applied before the callback.
/// When its scope ends, the request goes with it.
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
             [name, action = std::move(action), answered = std::move(answered)](const Data& json) {
                 if (!answered) return;
                 Reply<Action> reply{action, name, json["msg"].text(), json["time"].number(),
                                     json.has("info")};
                 if (reply) reply.answer = readAnswer<Action>(json["info"]);
                 answered(reply);
             });
    }
    // --- Any address outside the game server. Nothing comes back when it can't be reached.
    void sendMsgToUrlEx(const Scope& owner, const std::string& address, const Data& fields,
                        std::function<void(const Data& json)> answered);
    void sendMsgToUrlExGet(const Scope& owner, const std::string& address,
                           std::function<void(const Data& json)> answered);
    /// Each text once.
    void sendErrorMsgToServer(const std::string& text, int level = 0, bool showToast = true);

    void setToken(std::string token) { token_ = std::move(token); }
    const std::string& getToken() const { return token_; }
    /// Where all later requests go; the address ends in "/". One that the edition doesn't allow is refused.
    bool changeServer(const std::string& server);

    // --- Values that the next request takes along. `ExtendData` tells what became of them.
    void setExtendData(const std::string& name, Data value) { extendData_.set(name, std::move(value)); }
    Data getExtendData(const std::string& name) const { return extendData_[name]; }
    void pushExtendData(const std::string& name, const std::string& key, Data value);
    int getExtendDataId() const { return extendDataId_; }

    // --- The mask stays until everybody who showed it has hidden it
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
    void finish(Request& request, const HttpAnswer& answer);
    void fail(Request& request, const char* reason);
    void take(Request& request, const Data& json);
    void applyShared(const Request& request, const Data& json);
    void sendOutside(const Scope& owner, HttpRequest http, Answered answered);

    std::string server_;
    std::string token_;
    Data extendData_ = Data::map();
    int extendDataId_ = 1;
    RequestTimes times_;
    double lastRecvTime_ = 0;
    int loadingNum_ = 0;
    Data heldTasks_;
    Scope scope_;
    std::unique_ptr<Http> http_;  // ends first: requests under way still reach the mask
};

inline constexpr Service<GameNetwork> gNetwork;
