// What players write to each other and to the game's staff. A thread is one mail, whose `con` holds its
// messages. Each of two players has a copy of his own, and both know it by the same `thread`.

#include "localserver/mail/Threads.h"

#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

#include <cmath>
#include <string>

namespace localserver {

namespace {

// Sub-kinds; the rest goes to the staff.
constexpr std::int64_t toLord = 1, toGuild = 2;

// Holds for the title as well as for the text.
constexpr std::size_t longestText = 2000;  // characters
constexpr std::size_t previewLength = 60;
constexpr double staffTakes = 5;  // seconds
constexpr const char* staffAnswer =
    "Thank you for writing to us. We have noted it and will look into it. Enjoy the game!";

/// The staff's key for a sub-kind; nothing for any other.
const char* staffFor(std::int64_t kind) {
    constexpr const char* keys[] = {"GmBug", "GmComplain", "GmSuggtst", "GmOther"};
    // Kinds 3 to 6 map to places 0 to 3, so 4 gives "GmComplain". The bounds keep the index inside
    // the array; 2 and 7 give null, which callers use as the test for staff mail.
    return kind > toGuild && kind <= 6 ? keys[kind - 3] : nullptr;
}

std::string ownKey(const Caller& caller) { return caller.account->state["uid"].text(); }

Data preview(const std::string& text) { return Data::map({{"key", text}}); }

// Appends the message and renews date and preview, but leaves `fn` alone: whether the mail is now
// unread depends on whose copy it is, and the caller decides.
void addMessage(const Caller& caller, Data mail, const std::string& sender, const std::string& text) {
    if (!mail["con"]) mail.set("con", Data::list());
    mail["con"].append(Data::map({{"sender", sender}, {"date", std::floor(caller.now)}, {"content", text}}));
    mail.set("date", std::floor(caller.now));
    std::string beginning;
    // Goes by characters, not bytes, so that no letter is cut in two. The preview ends at the
    // first line break or after 60 characters.
    for (const std::string& letter : text::characters(text)) {
        if (letter == "\n" || text::length(beginning) == previewLength) break;
        beginning += letter;
    }
    // Both sizes are in bytes, so a shorter beginning means that something was left out.
    // "Hi\nthere" becomes "Hi...", while a single line of exactly 60 characters gets no dots.
    if (beginning.size() < text.size()) beginning += "...";
    mail.set("preview3", preview(beginning));
}

/// Nothing when there is nobody to write to.
Data newThread(Caller& caller, const Data& fields) {
    // The thread is only built here. The write action adds the message and stores it with putMail,
    // so an empty result leaves no mail behind.
    const std::int64_t kind = fields["tp"].whole();
    Data mail = Data::map(
        {{"tp", kind}, {"fn", 1}, {"sender", ownKey(caller)}, {"preview2", preview(fields["title"].text())}});
    if (kind == toLord || kind == toGuild) {
        // The number comes from data shared between players, so that copies in different mailboxes
        // can be matched. Staff threads have one copy and get none.
        Data all = shared(caller);
        all.set("lastThread", all["lastThread"].whole() + 1);
        mail.set("thread", all["lastThread"]);
    }
    if (kind == toLord) {
        const std::string key = fields["fidk"].text();
        const Data lord = lordRecordOf(caller, key);
        // Neither an unknown lord nor the player himself can be written to; the empty answer makes
        // the write action refuse.
        if (!lord || key == ownKey(caller)) return {};
        mail.set("receiver", key);
        // `uid` is the other player of this copy. Later messages are delivered to it, and
        // tellUnread compares it with the blocked lords.
        mail.set("uid", key);
        mail.set("preview1", preview(lord["name"].text()));
        return mail;
    }
    if (kind == toGuild) {
        if (!Guilds(caller).own()) return {};
        mail.set("preview1", preview("mail_function_171"));
        return mail;
    }
    const char* staff = staffFor(kind);
    if (!staff) return {};
    mail.set("receiver", staff);
    mail.set("preview1", preview("mail_function_182"));
    return mail;
}

/// Adds an answer or another message to the receiver's copy of the thread. He gets a new one, which begins
/// with the fields `from`, when he has deleted or saved his.
void receive(Caller& receiver, const Data& mail, const Data& from, const std::string& sender,
             const std::string& text) {
    Data copy;
    // A staff answer finds its thread as the very same mail, a player's letter by the thread
    // number. The number must be present, or two staff threads without one would count as equal.
    for (const Data& own : mailsIn(receiver, mailList::player).values())
        if (own.isSame(mail) || (own["thread"] && own["thread"] == mail["thread"])) copy = own;
    if (!copy) {
        copy = from;
        // Cloned, so that the two copies share no data. `sender` and `receiver` keep their meaning
        // from the first letter, whoever writes now.
        for (const char* field : {"tp", "thread", "sender", "receiver", "preview2"})
            copy.set(field, mail[field].clone());
        // Fetched again by its id, so that the message added below surely goes into the stored
        // mail.
        copy = mailsIn(receiver, mailList::player)[putMail(receiver, mailList::player, copy)];
    }
    addMessage(receiver, copy, sender, text);
    // Comes after the message and before the count, so that an old thread shows up as unread
    // again.
    copy.set("fn", 0);
    tellUnread(receiver);
}

/// The fixed lords read no letters.
void deliver(Caller& caller, const Data& mail, const std::string& uid, const std::string& text) {
    // A guild's letter goes through all members, so the writer must be left out here; he already
    // has the message in his own copy.
    if (uid == ownKey(caller) || isFixed(caller, uid)) return;
    Caller receiver = callerFor(caller, *accountOf(caller.world, uid));
    // Seen from the receiver, the other player is the writer, so a new copy bears the writer's uid
    // and name.
    const Data from = Data::map(
        {{"uid", ownKey(caller)}, {"preview1", preview(caller.account->state["lord"]["name"].text())}});
    receive(receiver, mail, from, ownKey(caller), text);
}

const Action write("WRITE_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    const std::string text = fields["content"].text();
    if (text::trimmed(text).empty() || text::length(text) > longestText ||
        text::length(fields["title"].text()) > longestText)
        return Answer::refusal("mail_badLength");
    std::string id = fields["mail_id"].text();
    // Without an id a thread begins; with one it must be in the player list, and a thread that was
    // moved to the saved ones is refused.
    Data mail = id.empty() ? newThread(caller, fields) : mailsIn(caller, mailList::player)[id];
    if (!mail) return notAllowed();
    addMessage(caller, mail, ownKey(caller), text);
    if (mail["tp"].whole() == toLord) deliver(caller, mail, mail["uid"].text(), text);
    if (mail["tp"].whole() == toGuild)
        for (const auto& [uid, member] : Guilds(caller).own()["members"].entries())
            deliver(caller, mail, uid, text);
    // Each further message puts the answer off again. One written at 100.7 is answered once the
    // clock has reached 105.
    if (staffFor(mail["tp"].whole())) mail.set("answerAt", std::floor(caller.now) + staffTakes);
    // Stored last, when message and answer time are in place. A thread that goes on is already
    // stored and keeps its id.
    if (id.empty()) id = putMail(caller, mailList::player, mail);
    return Data::map({{"id", id}, {"type", mailList::player}});
});

const Chore staffAnswers([](Caller& caller) {
    // A thread may be saved while its answer is pending. receive doesn't find it among the
    // player's mails then, and the answer begins a new one there.
    for (const int list : {mailList::player, mailList::saved})
        for (Data mail : mailsIn(caller, list).values()) {
            if (!mail["answerAt"] || mail["answerAt"].number() > caller.now) continue;
            // Cleared before answering, or every later run of this chore would answer again.
            mail.set("answerAt", {});
            receive(caller, mail, Data::map({{"preview1", mail["preview1"].clone()}}),
                    mail["receiver"].text(), staffAnswer);
        }
});

struct Person {
    std::string name, guild;
    Data head, img;
};
Person personOf(Caller& caller, const std::string& key) {
    // The staff's keys all begin with "Gm" and belong to no lord, so they are caught before any
    // record is looked up.
    if (key.starts_with("Gm")) return {"Game master", "", {}, "GM_img.png"};
    const Data lord = lordRecordOf(caller, key);
    return {lord["name"].text(), Guilds(caller).of(key)["g_s_name"].text(), lord["head"], lord["img"]};
}

}  // namespace

// Writes straight into `mail`. Names and guilds are set anew at each call, so a lord's new name
// also shows in old threads.
void describeThread(Caller& caller, Data mail) {
    for (const std::string side : {"sender", "receiver"}) {
        // A missing side stands for the player himself, as does a message's missing sender below.
        // It has to be filled in before personOf looks the key up.
        if (!mail[side]) mail.set(side, ownKey(caller));
        const Person person = personOf(caller, mail[side].text());
        mail.set(side + "_name", person.name);
        mail.set(side + "_gname", person.guild);
    }
    for (Data message : mail["con"].values()) {
        if (!message["sender"]) message.set("sender", ownKey(caller));
        const Person author = personOf(caller, message["sender"].text());
        message.set("head", author.head);
        message.set("img", author.img);
    }
}

}  // namespace localserver
