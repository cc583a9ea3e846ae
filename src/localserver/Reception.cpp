/*
 * Joins five network sides to one clerk and translates between message numbers and names on the
 * way. A request over TCP or UDP gets its name from a code table, draws a trouble from the
 * observer, is noted, and goes to the clerk with a callback that frames each answer for the
 * connection it came from. Web requests take a similar path through `answer`, which returns one
 * reply. Messages that the clerk sends by itself come through `tell`, which picks the side by the
 * command. The owner calls `work` again and again, since the TCP sides only plan what they are
 * given and send it there, and sleeps in `waitFor` between.
 */
#include "localserver/Reception.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "localserver/PackedRecord.h"
#include "localserver/Sockets.h"
#include "localserver/UpdateFiles.h"

#include <poll.h>

#include <utility>
#include <vector>

namespace localserver {

namespace {

// Type 1, serial 4, command 2 and length of the body 4 bytes, so the command starts at 5, the
// length at 7 and the body at 11.
constexpr std::size_t headLength = 11;  ///< of a message at the gate, without the length before it

/// Rest length, type, serial, command, length of the body, body.
std::string gateFrame(int code, const Data& body) {
    const std::string text = writeJson(body);
    std::string frame;
    // The first number counts the head too, the last one only the body: for "{}" they are 13 and
    // 2, and the whole frame has 17 bytes.
    putNumber(frame, headLength + text.size(), 4);
    putNumber(frame, 1, 1);
    putNumber(frame, 0, 4);
    putNumber(frame, static_cast<std::uint64_t>(code), 2);
    putNumber(frame, text.size(), 4);
    return frame + text;
}

std::string sideFrame(int code, const Data& body) {
    // The number goes into a clone, so that the caller's body doesn't gain an `stp`.
    Data message = body.clone();
    message.set("stp", code);
    const std::string text = writeJson(message);
    std::string frame;
    putNumber(frame, text.size(), 4);
    return frame + text;
}

/// As long as it was, but unreadable.
std::string garbled(std::string text) {
    // The byte ff never occurs in UTF-8. Of {"a":1} only the two quotes and the 1 are left.
    for (std::size_t i = 0; i < text.size(); i += 2) text[i] = '\xff';
    return text;
}

}  // namespace

// The order of the members in the class matters here. `ports` comes last because it asks the
// finished sides for their numbers, and the clerk comes before the sides because a TcpSide still
// reports its peers through `leave` while it is being destroyed.
Reception::Reception(const Clock& clock, const std::string& assets)
    : clock_(clock),
      gateCodes_(assets + "/protocol/gateCodes.json"),
      sideCodes_(assets + "/protocol/sideCodes.json"),
      actionNames(assets + "/protocol/httpCodes.json"),
      clerk(clock),
      files(makeUpdateFiles(assets + "/localserver/update", assets + "/protocol/update.json", assets)),
      web(clock, [this](const WebRequest& request) { return answer(request); }),
      gate(
          clock, [this](TcpSide::Peer& peer, std::string_view message) { hearGate(peer, message); },
          [this](TcpSide::Peer& peer) { leave(leftGate, peer); }),
      side(clock,
           [this](TcpSide::Peer& peer, std::string_view message) {
               // The token goes in by reference, so one that is set while the message is handled
               // stays with the connection.
               hearSide(message, peer.token, [&](const std::string& frame, const Trouble& trouble) {
                   side.send(peer, frame, trouble);
               });
           }),
      udp([this](std::string_view message, const UdpSide::Reply& reply) {
          // A datagram belongs to no connection, so every message starts with an empty token, and
          // what is put into it is forgotten. Of a trouble only the part that stops a request
          // counts here, as delays, cuts and pieces aren't handed on.
          std::string nobody;
          hearSide(message, nobody, [&](const std::string& frame, const Trouble&) { reply(frame); });
      }),
      maps(
          clock, [this](TcpSide::Peer& peer, std::string_view message) { hearMap(peer, message); },
          [this](TcpSide::Peer& peer) { leave(leftMap, peer); }),
      ports{web.port(), gate.port(), side.port(), udp.port(), maps.port()} {
    clerk.tell = [this](const std::string& token, const std::string& command, const Data& body) {
        tell(token, command, body);
    };
    clerk.world.ports = ports;
    clerk.world.assets = assets;
    clerk.world.tables = Tables(assets + "/config");
}

bool Reception::work() {
    lookAfterPlayers();
    // A sum, so that all five get their turn; with || the first that moved would keep the others
    // from working. The chores come before it, so what they plan for the gate can leave in the
    // same round.
    const int moved = web.work() + gate.work() + side.work() + udp.work() + maps.work();
    return moved > 0;
}

bool Reception::isSending() const {
    return web.isSending() || gate.isSending() || side.isSending() || maps.isSending();
}

void Reception::waitFor(int bell) {
    // Whether the bell or a socket woke the call isn't looked at: the next `work` tries everything
    // anyway.
    std::vector<pollfd> polls{{bell, POLLIN, 0}, {web.socket(), POLLIN, 0}, {udp.socket(), POLLIN, 0}};
    gate.watch(polls);
    side.watch(polls);
    maps.watch(polls);
    // Only arrivals wake the poll, not the time of a planned answer. While something is planned it
    // therefore sleeps 20 ms at most, otherwise up to a second.
    const bool hasPlans = web.hasPlans() || gate.hasPlans() || side.hasPlans() || maps.hasPlans();
    ::poll(polls.data(), polls.size(), hasPlans ? 20 : 1000);
}

// UDP isn't among these, as its socket stays open from construction to destruction.
void Reception::open() {
    web.open();
    gate.open();
    side.open();
    maps.open();
}

void Reception::close() {
    web.close();
    gate.close();
    side.close();
    maps.close();
}

void Reception::dropPeers() {
    gate.dropPeers();
    side.dropPeers();
    maps.dropPeers();
}

// --- What goes out

void Reception::push(const std::string& command, const Data& body, const Trouble& trouble,
                     const std::string& token) {
    // An empty token means everybody, also those who haven't logged in yet.
    const std::string frame = gateFrame(gateCodes_.code(command), body);
    for (TcpSide::Peer* peer : gate.peers())
        if (token.empty() || peer->token == token) gate.send(*peer, frame, trouble);
}

void Reception::pushSide(const std::string& command, const Data& body, const std::string& token) {
    // Packed messages go only to the shared maps, where the token must match exactly. On the side
    // connections one without a token gets the message too: for "a" it reaches those with "a" or
    // none, but not those with "b".
    if (const PackedRecord* record = PackedRecord::find(command)) {
        const std::string frame = record->pack(sideCodes_.code(command), body);
        for (TcpSide::Peer* peer : maps.peers())
            if (token.empty() || peer->token == token) maps.send(*peer, frame);
        return;
    }
    const std::string frame = sideFrame(sideCodes_.code(command), body);
    for (TcpSide::Peer* peer : side.peers())
        if (token.empty() || peer->token.empty() || peer->token == token) side.send(*peer, frame);
}

void Reception::lookAfterPlayers() {
    const auto second = static_cast<std::int64_t>(clock_.now());
    // Stores the new second and compares the old one in one step, so the chores run at most once
    // in a second. Seconds that were missed aren't made up for: from 10 to 13 they run once.
    if (std::exchange(lookedAfter_, second) == second) return;
    for (TcpSide::Peer* peer : gate.peers())
        clerk.lookAfter(peer->token, [&](const std::string& command, const Data& body) {
            tellPlayer(*peer, command, body);
        });
}

/// Over the connections that have such messages.
void Reception::tell(const std::string& token, const std::string& command, const Data& body) {
    // A packed message goes to the maps even if the gate has a code for it. Without a token it is
    // dropped, because `pushSide` would take the empty token for everybody.
    const bool isForMaps = PackedRecord::find(command);
    if (!isForMaps && gateCodes_.has(command)) return push(command, body, {}, token);
    if (!isForMaps || !token.empty()) pushSide(command, body, token);
}

/// Over this connection to the gate, unless the gate has no such message.
void Reception::tellPlayer(TcpSide::Peer& peer, const std::string& command, const Data& body,
                           const Trouble& trouble) {
    // A message that the gate lacks goes by the token instead, and then without the trouble. The
    // usual way reaches this one connection, even if the account has others at the gate.
    if (!gateCodes_.has(command)) return tell(peer.token, command, body);
    gate.send(peer, gateFrame(gateCodes_.code(command), body), trouble);
}

// --- What arrives

WebReply Reception::answer(const WebRequest& request) {
    const bool isAction = request.query.has("method");
    const std::string action = request.query["method"].text();
    const std::string name = isAction ? actionNames.name(action) : request.path;
    Data fields = request.query.clone();
    // Set after the query, so a form field wins over a query field of the same name.
    for (const auto& [field, value] : request.form.entries()) fields.set(field, value);
    observer.note(name, fields);
    const Trouble trouble = observer.next(name);

    WebReply reply{.status = trouble.status, .trouble = trouble};
    if (isAction) {
        // A stopped request never gets to the clerk. If there is no action under the translated
        // name, the `method` as it was sent is tried.
        const Answer answer = trouble.stopsRequest() ? Answer::refusal(trouble.refusal)
                                                     : act(findAction(name) ? name : action, fields);
        Data body = Data::map({{"msg", answer.msg}, {"time", answer.time.value_or(clock_.now())}});
        if (!trouble.stopsRequest()) body.set("info", answer.info);
        reply.body = writeJson(body);
    } else if (const auto file = files.find(name); file != files.end()) {
        reply.body = file->second;
        reply.pack = false;
    } else {
        // Replaces the status of the trouble too.
        reply.status = 404;
    }
    // Garbling comes first, so a body given by the trouble goes out exactly as it is.
    if (trouble.garbled) reply.body = garbled(reply.body);
    if (trouble.body) reply.body = *trouble.body;
    return reply;
}

Answer Reception::act(const std::string& action, const Data& fields) {
    return clerk.act(action, fields,
                     [this](const Account& account, const std::string& command, const Data& body) {
                         tell(account.token, command, body);
                     });
}

void Reception::hearGate(TcpSide::Peer& peer, std::string_view message) {
    // The size is tested first, or the unsigned subtraction would wrap around. A message of 13
    // bytes must announce a body of 2. Broken ones return before `next` and so use up no trouble.
    if (message.size() < headLength || numberAt(message, 7, 4) != message.size() - headLength)
        return log::warn("a broken message at the gate");
    const std::string name = gateCodes_.name(static_cast<int>(numberAt(message, 5, 2)));
    const Trouble trouble = observer.next(name);
    // Each answer to the request carries the same trouble: with `late` 2 all of them come two
    // seconds late.
    const auto push = [&](const std::string& command, const Data& answer) {
        tellPlayer(peer, command, answer, trouble);
    };
    // The refusal is the only answer then, since `obey` notes the request but doesn't pass it on.
    if (!trouble.refusal.empty())
        push("ACK_ERROR_CODE", Data::map({{"code", 1}, {"msg", trouble.refusal}, {"kick", 0}}));
    obey(name, readJson(message.substr(headLength)).data, trouble, peer.token, push);
}

// Nothing here sends a refusal as the gate does: a request that is stopped just stays without an
// answer.
void Reception::hearSide(std::string_view message, std::string& token, const Send& send) {
    const Data body = readJson(message).data;
    const std::string name = sideCodes_.name(static_cast<int>(body["stp"].whole()));
    const Trouble trouble = observer.next(name);
    obey(name, body, trouble, token, [&](const std::string& command, const Data& answer) {
        send(sideFrame(sideCodes_.code(command), answer), trouble);
    });
}

/// The requests of shared maps are JSON, and the answers packed records.
void Reception::hearMap(TcpSide::Peer& peer, std::string_view message) {
    const Data body = readJson(message).data;
    const std::string name = sideCodes_.name(static_cast<int>(body["stp"].whole()));
    const Trouble trouble = observer.next(name);
    obey(name, body, trouble, peer.token, [&](const std::string& command, const Data& answer) {
        const PackedRecord* record = PackedRecord::find(command);
        // An answer that has no packed form can't go out over this connection, so it looks for
        // another one of the same account.
        if (!record) return tell(peer.token, command, answer);
        maps.send(peer, record->pack(sideCodes_.code(command), answer), trouble);
    });
}

// Runs while the peer still exists but is already out of its side's list. The answers are dropped,
// as their receiver is gone, and the observer neither notes the event nor spends a trouble on it.
void Reception::leave(const char* place, TcpSide::Peer& peer) {
    if (!peer.token.empty() && findCommand(place))
        clerk.obey(place, Data::map(), peer.token, [](const std::string&, const Data&) {});
}

void Reception::obey(const std::string& command, const Data& body, const Trouble& trouble, std::string& token,
                     const Clerk::Push& push) {
    // Noted before the trouble is looked at, so tests also see requests that were stopped.
    observer.note(command, body);
    if (!trouble.stopsRequest()) clerk.obey(command, body, token, push);
}

}  // namespace localserver
