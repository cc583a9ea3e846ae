/*
 * Finds the handler for an action or a command, checks the login, runs it and turns exceptions
 * into log entries. Actions pass through act, which remembers recent answers, and then perform,
 * which also keeps the tutorial's progress and runs the sequels. Commands pass through obey, which
 * carries the login of a connection in its token, and lookAfter runs the chores. All of them build
 * a Caller that leads handlers to the same world.
 */
#include "localserver/Clerk.h"

#include "base/Clock.h"
#include "base/Log.h"
#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/KeptWorld.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <exception>

namespace localserver {

Answer Clerk::act(const std::string& action, const Data& fields, const AccountPush& push) {
    const std::string token = fields["access_token"].text(), id = fields["act_unique_version"].text();
    // Players who log in at the same time send the same id. What needs no token can be done twice.
    if (token.empty() || id.empty()) return perform(action, fields, push);
    // The same id under another token or for another action is a different request.
    const std::string request = text::of(token, " ", action, " ", id);
    const auto earlier = std::find_if(answered_.begin(), answered_.end(),
                                      [&](const auto& answered) { return answered.first == request; });
    if (earlier != answered_.end()) return earlier->second;
    Answer answer = perform(action, fields, push);
    // Only answers that are remembered get a time. Refusals are remembered too, so repeating the
    // request with the same id returns the same refusal.
    answer.time = clock_.now();
    answered_.emplace_back(request, answer);
    // The oldest answer goes first: the 101st pushes out the 1st, and a repeat of that one would
    // be performed anew.
    if (answered_.size() > mostRemembered) answered_.pop_front();
    return answer;
}

static constexpr const char* guideRecord = "guide_id";

/// The name is that of an action or a command.
static void notePlay(World& world, const std::string& name, const Data& fields) {
    // An idle request counts as play only if it carries tutorial progress, since that changes the
    // account.
    if (world.shared && (!isIdle(name) || fields.has(guideRecord)))
        world.shared.set(KeptWorld::isPlayed, true);
}

/// The tutorial's progress rides on whatever request comes next.
static void keepGuideRecord(Account& account, const Data& fields) {
    if (!fields.has(guideRecord)) return;
    // Without a map under this key there would be nothing to set the progress in.
    if (!account.state["client_data"].isContainer()) account.state.set("client_data", Data::map());
    account.state["client_data"].set("task", fields[guideRecord]);
}

Answer Clerk::perform(const std::string& action, const Data& fields, const AccountPush& push) {
    const auto* entered = findAction(action);
    if (!entered) {
        log::warn("nobody answers the action ", action);
        return Answer::refusal("err_unknown_action");
    }
    Caller caller{world, clock_.now(), account(fields["access_token"].text()), {}, tell};
    // Set after the caller is built because it looks at the caller's account when it is used, not
    // now. A login handler that fills in the account can therefore push to it straight away.
    caller.push = [&](const std::string& name, const Data& body) {
        if (caller.account) push(*caller.account, name, body);
    };
    // Refused before notePlay, so a request without a login gives no reason to save the world.
    if (!caller.account && entered->login == Login::Needed) return Answer::refusal("err_code_3");
    notePlay(world, action, fields);
    try {
        if (caller.account && caller.account->state.has("lord")) countLogin(caller);
        Answer answer = entered->handler(caller, fields);
        // The account is read again after the handler, which may have set it. A refused action
        // leaves the progress as it was.
        if (caller.account && answer.msg == "success") keepGuideRecord(*caller.account, fields);
        // Actions that need no login have no sequels, even if the caller turns out to have an
        // account.
        if (entered->login == Login::Needed && answer.msg == "success") doSequels(caller, answer);
        return answer;
    } catch (const std::exception& failure) {
        log::error("the action ", action, " failed: ", failure.what());
        return Answer::refusal("err_code_2");
    }
}

void Clerk::obey(const std::string& command, const Data& body, std::string& token, const Push& push) {
    const auto* entered = findCommand(command);
    Caller caller{world, clock_.now(), account(token), push, tell};
    if (!entered || (!caller.account && entered->login == Login::Needed))
        return log::warn(entered ? "not logged in for the command " : "nobody answers the command ", command);
    notePlay(world, command, body);
    try {
        entered->handler(caller, body);
        // The handler may have changed the account: a login puts its token here, and an account
        // set to null empties it. If the handler throws, this is skipped and the connection keeps
        // the token it had.
        token = caller.account ? caller.account->token : "";
    } catch (const std::exception& failure) {
        log::error("the command ", command, " failed: ", failure.what());
    }
}

void Clerk::lookAfter(const std::string& token, const Push& push) {
    Caller caller{world, clock_.now(), account(token), push, tell};
    try {
        if (!caller.account) return;
        doChores(caller);
        // Set after the chores, so that they can still read when they were last done. If one
        // throws, the old time stays, and the chores after it wait for the next round.
        caller.account->lastChores = caller.now;
    } catch (const std::exception& failure) {
        log::error("a chore failed: ", failure.what());
    }
}

Account* Clerk::account(const std::string& token) {
    const auto found = world.accounts.find(token);
    // Points into the map, whose elements stay in place when others are added. It holds until this
    // account is erased.
    return found == world.accounts.end() ? nullptr : &found->second;
}

}  // namespace localserver
