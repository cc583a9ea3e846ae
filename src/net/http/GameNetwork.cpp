/*
 * Turns actions into form requests, sends each up to three times and hands the JSON answer to the
 * callback. A request runs from send() through addOwnFields() to attempt(), and ends in take() or
 * fail(). Its state sits in one shared Request, which keeps the fields, the mask and the remaining
 * attempts alive between retries. take() applies what the answer tells of the player before it
 * calls back, so a callback sees the new state. Requests to other servers join at attempt() and
 * leave the player's state alone.
 */
#include "net/http/GameNetwork.h"

#include "base/Clock.h"
#include "base/Guard.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Redact.h"
#include "core/DeveloperFiles.h"
#include "core/Edition.h"
#include "core/LocalData.h"
#include "core/LorwickConfig.h"
#include "core/ServerClock.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/BuffUpdates.h"
#include "core/player/PlayerMessages.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/network/Http.h"
#include "net/NetworkRun.h"
#include "net/http/RestartPrompts.h"
#include "ui/prompts/Prompts.h"
#include "ui/prompts/QVLoading.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr int attempts = 3;
constexpr const char* noConnection = "err_code_1";
constexpr const char* serverFault = "err_code_2";
constexpr const char* loginExpired = "err_code_3";
constexpr const char* accountGone = "err_code_4";
constexpr const char* noAnswer = "err_code_12";

bool isFatal(const std::string& msg) {
    return msg == serverFault || msg == loginExpired || msg == accountGone;
}

std::string asText(const Data& value) { return value.isContainer() ? writeJson(value) : value.text(); }

// Each pair starts with "&", the first one too, because the form may be appended to an address
// that already has "?method=". So {id: 7} gives "&id=7". A nested map or list travels as JSON text
// in a single field.
std::string formOf(const Data& fields) {
    std::string form;
    fields.each([&](std::string_view name, const Data& value) {
        form += text::of("&", text::percentEncoded(name), "=", text::percentEncoded(asText(value)));
    });
    return form;
}

double milliseconds() { return engine().clock().steady() * 1000; }

}  // namespace

struct GameNetwork::Request {
    const Scope& owner;  // there whenever an answer is handed over
    std::string action;
    bool isLogin;
    bool needsLogin;
    RequestOptions options;
    Answered answered;
    HttpRequest http{};
    AnswerTime earliest{};  ///< its answer can't be older than what had come before it went out
    int attemptsLeft = attempts;
    int extendId = 0;
    bool isOutside = false;        ///< another server than the game's: it tells nothing of the player
    std::shared_ptr<void> mask{};  ///< hidden when the request ends, however it does
};

GameNetwork::GameNetwork() : http_(std::make_unique<Http>(engine().machine().network)) {
    changeServer(gEdition->HTTP_SERVER_URL);
    gQuestions->obey<ApplyHeldTasks>(scope_, [this](const auto&) {
        // The held step is taken out before it runs, so a second ApplyHeldTasks finds nothing and
        // no task is applied twice.
        if (const auto apply = std::exchange(heldTasks_, {})) apply();
    });
}

GameNetwork::~GameNetwork() = default;

// Paths are appended directly to the address, so a missing "/" at the end is added. A rejected
// address leaves the former server in use.
bool GameNetwork::changeServer(const std::string& server) {
    const bool isAllowed =
        server.starts_with("https://") || (server.starts_with("http://") && gEdition->allowsPlainHttp);
    if (isAllowed)
        server_ = server.ends_with('/') ? server : server + "/";
    else
        log::error("no address of a game server: ", redacted(server));
    return isAllowed;
}

void GameNetwork::send(const Scope& owner, const std::string& action, bool needsLogin, Data fields,
                       RequestOptions options, Answered answered) {
    const auto request = std::make_shared<Request>(
        Request{owner, action, action == "login", needsLogin, options, std::move(answered)});
    const char* problem = nullptr;
    if (engine().machine().phone.networkKind() == "no") {
        problem = noConnection;
    } else if (action.empty()) {
        // An empty reason makes fail() show nothing; only a callback that hears failures learns of
        // it.
        problem = "";  // the log has it already
    } else if (token_.empty() && needsLogin && !request->isLogin && options.isWaitedFor) {
        // Only a request that somebody waits for stops here. Any other goes out without the token.
        log::error("CANNOT GET ACCESS_TOKEN !!! ", action);
        problem = "";
    }
    if (problem) {
        // The owner may outlive the session: the bridge that delivers purchases does.
        engine().after(scope_, 0, [this, request, problem, isWanted = owner.watch()] {
            // Reported later rather than from within send(), so the caller isn't called back
            // before its own request() has returned. The owner may have ended by then, hence the
            // watch.
            if (isWanted) fail(*request, problem);
        });
        return;
    }
    if (options.mask && options.isWaitedFor) {
        showLoading();
        // A shared_ptr runs its deleter even for a null pointer. Whichever comes first, a reset()
        // or the end of the cancelled request, hides the mask, and it happens once for each
        // showLoading().
        request->mask = {nullptr, [this](void*) { hideLoading(); }};
    }
    // Must come before formOf(), which writes out the fields as they are at that moment.
    addOwnFields(*request, fields);
    const bool isPostedLogin = request->isLogin && !options.get;
    request->http.address =
        server_ + (isPostedLogin ? "index.php?method=IndexAction.index" : "proxy.php?method=" + action);
    log::info("request ", redacted(request->http.address + formOf(fields)));
    if (ENABLE_NET_LOG) logProxyURLToLocal(true, request->http.address + formOf(fields));
    if (options.get)
        request->http.address += formOf(fields);
    else
        request->http.body = formOf(fields);
    attempt(request);
}

void GameNetwork::addOwnFields(Request& request, Data& fields) {
    const auto now = static_cast<std::int64_t>(engine().clock().now());
    // Read before the counter goes up, so it holds the number of requests sent earlier: the tenth
    // request gets 9. If a push comes while it is under way, the push notes 10, and 9 < 10 tells
    // NewestCounts that the answer may lack it.
    request.earliest = counts.latest();
    ++gNetworkRun->requests;
    // With a clock of 5000 and 12345 earlier requests this is "50002345". Retries reuse the
    // finished form, so all attempts of a request carry the same value.
    fields.set("act_unique_version", text::of(now, request.earliest.request % 10000));
    if (gLocal->get(isQQSpace) == 1) fields.set("qq_to_mb", gEdition->qqSpaceHost);
    if (extendData_.size()) request.extendId = extendDataId_++;
    if (request.isLogin) return;

    if (!token_.empty() && request.needsLogin) fields.set("access_token", token_);
    // Emptied by the exchange, so the extra values go out with one request only. Where a name is
    // taken with a different value, the request's own value stays.
    for (const auto& [name, value] : std::exchange(extendData_, Data::map()).entries()) {
        if (fields.has(name) && fields[name] != value)
            log::error("设置扩展数据时发现已存在的key: ", name);
        else
            fields.set(name, value);
    }
    // take() forgets the times it returns, so it must not be called for a request that doesn't
    // carry them.
    if (request.options.get) return;
    if (const Data times = times_.take(); times.size()) fields.set("mbrt", times);
}

void GameNetwork::attempt(const std::shared_ptr<Request>& request) {
    if (!request->isOutside) times_.begin(request->action, milliseconds());
    // Counted down before sending: the first answer finds 2 attempts left, which is how
    // applyShared() knows a first attempt. The third finds 0 and leads to fail().
    --request->attemptsLeft;
    http_->send(request->owner, request->http, [this, request](const HttpAnswer& answer) {
        // The game's server must answer with a map that isn't empty. Another server may send any
        // JSON or an empty body, which reaches the callback as an empty map.
        const bool isUsable = request->isOutside ? answer.body.empty() || answer.json
                                                 : answer.json.data.isMap() && answer.json.data.size() > 0;
        if (answer.status == 200 && isUsable) {
            take(*request, answer.json ? answer.json.data : Data::map());
            // The answer's time stays set throughout take(), so what the callback books still
            // counts as of this answer.
            counts.endAnswer();
            return;
        }
        log::info(request->action, " failed with status ", answer.status, ": ", answer.json.error);
        if (request->attemptsLeft > 0) return attempt(request);
        fail(*request, noAnswer);
    });
}

// Ends a request that got no usable answer. The mask goes first, so it doesn't cover what is shown
// next. A login shows its message before the callback, other requests after it.
void GameNetwork::fail(Request& request, const char* reason) {
    request.mask.reset();
    const bool isToldOf = *reason && request.options.isWaitedFor;
    if (isToldOf && request.isLogin) showMsg(reason);
    if (request.options.hearsFailure) guarded(request.action, [&] { request.answered({}); });
    if (isToldOf && !request.isLogin) {
        const bool isConnected = reason != std::string_view(noConnection);
        // Without a connection mayHelp() isn't asked, since it would note the action as lost
        // although the server never saw it. With one, a restart is offered unless the same action
        // was already lost in the run before; then a message has to do.
        if (request.isOutside || (isConnected && !vainRestarts_.mayHelp(request.action)))
            showMsg(reason);
        else
            askForRestart(scope_, [reason] { restartGame2(reason); });
    }
    if (request.attemptsLeft == 0 && !request.options.get) gLoading->showLoading(false);
}

void GameNetwork::take(Request& request, const Data& json) {
    if (!request.options.get) times_.end(request.action, milliseconds());
    request.mask.reset();
    if (request.isOutside) return guarded(request.action, [&] { request.answered(json); }), void();
    const std::string msg = json["msg"].text();
    log::info("answer to ", request.action, ": ", msg);
    applyShared(request, json);
    const bool isWaitedFor = request.options.isWaitedFor;
    // A server fault leads to the fatal box only if somebody waits and a restart may still help.
    // Otherwise the game goes on, and mayHelp() isn't asked for a request that nobody waits for.
    // The other two fatal messages show the box in either case.
    if (msg == serverFault && (!isWaitedFor || !vainRestarts_.mayHelp(request.action))) {
        if (request.options.hearsFailure) guarded(request.action, [&] { request.answered({}); });
        if (isWaitedFor) showMsg(serverFault);
        return;
    }
    if (isFatal(msg)) return askForRestart(scope_, [msg] { showFatalBox(msg); });

    // Comes after the fatal messages, so that a server fault doesn't count as an answer and clear
    // the note of a lost action.
    vainRestarts_.noteAnswer(request.action);
    guarded(request.action, [&] { request.answered(json); });
    if (request.extendId) gEvent->dispatchTaskEvent(ExtendData{.id = request.extendId, .response = json});
    if (ENABLE_NET_LOG) logProxyURLToLocal(false, request.action + " " + msg);
}

/// What may ride on every answer.
void GameNetwork::applyShared(const Request& request, const Data& json) {
    const std::string& action = request.action;
    const Data info = json["info"];
    const double time = json["time"].number();
    // Has to be compared before beginAnswer(), which raises the newest time to this answer's. If
    // the newest is 100, an answer of 98 was overtaken.
    const bool isOvertaken = time < counts.latest().time;
    // Both sides have the same request number, so the later time wins. An answer of 98 to a
    // request sent when 100 was known counts as 100. An answer without a time leaves none set, and
    // its counts are then treated like those of a push.
    if (time > 0) counts.beginAnswer(std::max(request.earliest, {time, request.earliest.request}));
    if (!info) return;
    const auto apply = [&](const char* section, const std::function<void(const Data&)>& step) {
        if (const Data part = info[section]) guarded(action + " " + section, [&] { step(part); });
    };
    // An answer that was overtaken, or asked for again, may be from an earlier time, which is still better
    // than the device's. In whole seconds the clock never runs ahead of the server's, so whoever waits for an
    // end asks when it has come.
    const bool isFirstAttempt = request.attemptsLeft == attempts - 1;
    if (time > 0 && (!hasSetClock_ || (isFirstAttempt && !isOvertaken))) {
        hasSetClock_ = true;
        gServerClock->resetServerTime(std::floor(time));
    }
    apply("money", [&](const Data& money) {
        Data newest = Data::map();
        // Each code is judged by itself: an old answer may still bring the newest count of one
        // item and an outdated one of another.
        for (const auto& [code, count] : money.entries())
            if (counts.noteCount(code)) newest.set(code, count);
        gUser->updateItem(newest);
    });
    apply("task", [&](const Data& tasks) {
        // The tasks of an attack wait for ApplyHeldTasks. The answer's time is captured with them
        // because it is cleared once the answer is taken, and bookAsOf() needs it later.
        if (action == "AttackAction.attack" && !request.options.get)
            heldTasks_ = [this, tasks, answer = counts.answerTime()] {
                counts.bookAsOf(answer, [&] { tell(UpdateTaskInfo{.tasks = tasks, .deferred = true}); });
            };
        else
            tell(UpdateTaskInfo{.tasks = tasks});
    });
    apply("lord_sword", [&](const Data& sword) {
        if (counts.noteCount("lord_sword")) tell(SetLordSword{sword.whole()});
    });
    apply("stamina", [&](const Data& stamina) {
        if (counts.noteCount("stamina")) tell(SetLordPower{static_cast<int>(stamina.whole())});
    });
    if (const UpdateBuffs buffs{info["update_buff"], info["time_buff"]}; buffs.lasting || buffs.passing)
        guarded(action + " buffs", [&] { tell(buffs); });
    if (request.options.get) return;
    apply("syncItem", [](const Data& list) { tell(UpdateItemNums{list}); });
}

void GameNetwork::sendMsgToUrlExGet(const Scope& owner, const std::string& address,
                                    std::function<void(const Data& json)> answered) {
    sendOutside(owner, {.address = address}, std::move(answered));
}

void GameNetwork::sendMsgToUrlEx(const Scope& owner, const std::string& address, const Data& fields,
                                 std::function<void(const Data& json)> answered) {
    sendOutside(owner, {.address = address, .body = formOf(fields)}, std::move(answered));
}

// `get` is set even when there is a body. It keeps take() from ending a time measurement and
// fail() from hiding the loading mask, neither of which an outside request has started. The
// address is read for the name before `http` is moved, as braced initialisers run in order.
void GameNetwork::sendOutside(const Scope& owner, HttpRequest http, Answered answered) {
    const auto request =
        std::make_shared<Request>(Request{.owner = owner,
                                          .action = redacted(http.address),
                                          .isLogin = false,
                                          .needsLogin = false,
                                          .options = {.mask = false, .get = true, .hearsFailure = true},
                                          .answered = std::move(answered),
                                          .http = std::move(http),
                                          .isOutside = true});
    attempt(request);
}

// Gathers values in one map under `name`: pushing x = 1 and y = 2 to "a" gives {a: {x: 1, y: 2}}.
// A plain value set there before is replaced by the map.
void GameNetwork::pushExtendData(const std::string& name, const std::string& key, Data value) {
    if (!extendData_[name].isContainer()) extendData_.set(name, Data::map());
    extendData_[name].set(key, std::move(value));
}

void GameNetwork::showLoading() {
    ++loadingNum_;
    gLoading->showLoading(true);
}

void GameNetwork::hideLoading() {
    if (--loadingNum_ == 0) gLoading->showLoading(false);
}
