/*
 * Carries an action to the server and its answer back. send() adds a serial number and the token
 * and builds the address, attempt() repeats the request while the status isn't 200, and
 * applyShared() updates clock and money before the caller's callback runs. A token must be set
 * before anything but the login can be sent.
 */
#include "game/net/GameNetwork.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "base/Redact.h"
#include "base/Text.h"
#include "engine/Engine.h"
#include "game/core/ServerClock.h"
#include "game/core/User.h"

#include <cmath>

namespace {

constexpr int attempts = 3;

// The form starts with "&", so with `get` it simply continues the query of the address: a field id
// of 7 becomes "&id=7". Containers are written as JSON first and then encoded.
std::string formOf(const Data& fields) {
    std::string form;
    fields.each([&](std::string_view name, const Data& value) {
        const std::string text = value.isContainer() ? writeJson(value) : value.text();
        form += text::of("&", text::percentEncoded(name), "=", text::percentEncoded(text));
    });
    return form;
}

}  // namespace

void GameNetwork::send(const Scope& owner, std::string_view action, Data fields, RequestOptions options,
                       Answered answered) {
    const bool isLogin = action == "login";
    if (!isLogin && token_.empty()) return log::error("CANNOT GET ACCESS_TOKEN !!! ", action);
    const auto now = static_cast<std::int64_t>(engine().clock().now());
    // Set once, ahead of the attempts, so that a repeated request carries the same number. The
    // fifth request at second 1700 gets "17005"; the counter's part starts again at 0 after 9999.
    fields.set("act_unique_version", text::of(now, ++requests_ % 10000));
    if (!isLogin) fields.set("access_token", token_);

    HttpRequest request{
        .address = text::of(server_, isLogin ? "index.php?method=IndexAction.index" : "proxy.php?method=",
                            isLogin ? "" : action)};
    if (options.get)
        request.address += formOf(fields);
    else
        request.body = formOf(fields);
    attempt(owner, request, attempts, std::move(answered));
}

/// The same request again until the server has it, or until it is clear that it won't.
void GameNetwork::attempt(const Scope& owner, const HttpRequest& request, int attemptsLeft,
                          Answered answered) {
    http_.send(owner, request, [this, &owner, request, attemptsLeft, answered](const HttpAnswer& answer) {
        if (answer.status != 200) {
            log::info(redacted(request.address), " failed with status ", answer.status);
            // The count runs 3, 2, 1. After the last failure the caller gets empty data, which
            // request() turns into a reply that isn't a success.
            if (attemptsLeft > 1) return attempt(owner, request, attemptsLeft - 1, answered);
            return answered({});
        }
        if (!answer.json) log::error(redacted(request.address), ": ", answer.json.error);
        // Comes before the callback, so that the caller already finds the new money.
        applyShared(answer.json.data);
        answered(answer.json.data);
    });
}

/// What rides on every answer. One that has been overtaken brings old counts.
void GameNetwork::applyShared(const Data& json) {
    const Data time = json["time"];
    if (!json["info"]) return;
    if (time) gServerClock->resetServerTime(time.number());
    // After an answer of time 105, one of time 100 leaves the money alone; an equal time is still
    // taken.
    if (const Data money = json["info"]["money"]; money && (!time || time.number() >= newestMoney_)) {
        newestMoney_ = time.number();
        gUser->updateItem(money);
    }
}
