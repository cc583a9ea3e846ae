/*
 * Takes the lines that a player writes and lets a fixed lord answer them a little later. A line
 * that passes the checks is added to its channel, and a note with a due time goes into the
 * player's own data. The chore reads that note and writes the answer once the time has come. There
 * is one note per player, so a second line before the answer replaces it and both get a single
 * reply.
 */
#include "localserver/Chores.h"
#include "localserver/chat/ChatLines.h"
#include "localserver/guild/Guilds.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Gate.h"

namespace localserver {

namespace {

const Command say("Req_Chat_Send", [](Caller& caller, const Data& body) {
    // Any other number than the guild's means the world.
    const int channel = body["tp"].whole() == guildChannel ? guildChannel : worldChannel;
    const std::string content = body["content"].text();
    if (const char* reason = refuseChatLine(caller, channel, content)) return refuseAtGate(caller, reason);
    addChatLine(caller, channel, caller.account->state["uid"].text(), content);
    awaitAnswer(caller, channel);
});

/// Somebody who is no player and whom this one wants to hear.
std::string findAnswerer(Caller& caller, int channel, std::size_t turn) {
    std::vector<std::string> others = allLords(caller);
    const Data members = Guilds(caller).own()["members"];
    std::erase_if(others, [&](const std::string& uid) {
        return !isFixed(caller, uid) || more(caller, "blocked").has(uid) ||
               (channel == guildChannel && !members.has(uid));
    });
    return others.empty() ? "" : others[turn % others.size()];
}

/// One of the other lords answers the player's last line.
const Chore answer([](Caller& caller) {
    Data own = more(caller, "chat");
    const Data due = own["answer"];
    if (!due || due["time"].number() > caller.now) return;
    // Removed before a lord is looked for, so that a line nobody can answer isn't tried again.
    own.set("answer", {});
    Data chat = shared(caller)["chat"];
    const std::vector<Data> texts = chat["answers"].values();
    const auto turn = static_cast<std::size_t>(chat["answered"].whole());
    const int channel = int(due["channel"].whole());
    const std::string uid = findAnswerer(caller, channel, turn);
    if (uid.empty() || texts.empty()) return;
    // One shared counter turns both lords and texts. With 3 lords and 5 texts, turn 7 takes the
    // lord at index 1 and the text at index 2.
    chat.set("answered", turn + 1);
    addChatLine(caller, channel, uid, texts[turn % texts.size()].text());
});

}  // namespace

void awaitAnswer(Caller& caller, int channel) {
    constexpr double thinking = 2;
    more(caller, "chat").set("answer", Data::map({{"time", caller.now + thinking}, {"channel", channel}}));
}

}  // namespace localserver
