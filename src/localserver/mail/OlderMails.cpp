// The older mailbox, which has mails of its own. A mail lies in the list of its kind, under the id by which
// the client names it.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <cmath>

namespace localserver {

namespace {

constexpr const char *own = "1", *staff = "5";
constexpr std::int64_t toGuild = 2;

// Guild mails (kind 2) lie in list "1" together with those of lords; any other kind has the list
// of its own number, such as 5 in "5". The result is the stored list, so changes to it last.
Data listOf(const Caller& caller, const Data& kind) {
    const std::string list = kind.whole() == toGuild ? own : text::of(kind.whole());
    return mapAt(more(caller, "olderMails"), list);
}

/// As a list shows it.
Data previewOf(const Data& mail) {
    // The fields are cleared on a clone. On `mail` itself this would wipe the text and the reward
    // from the mailbox.
    Data preview = mail.clone();
    for (const char* field : {"con", "content", "arr_con", "reward"}) preview.set(field, {});
    return preview;
}

Data previews(const Data& mails) {
    Data all = Data::map();
    for (const auto& [id, mail] : mails.entries()) all.set(id, previewOf(mail));
    return all;
}

const Action all("MailAction.getAllMail", [](Caller& caller, const Data&) -> Answer {
    Data lists = Data::map();
    for (const auto& [kind, mails] : more(caller, "olderMails").entries()) lists.set(kind, previews(mails));
    return Data::map({{"mail", lists}});
});

const Action list("MailAction.getMailInfo", [](Caller& caller, const Data& fields) -> Answer {
    const Data mails = listOf(caller, fields["type"]);
    return Data::map({{"count", mails.size()}, {"mail", previews(mails)}});
});

const Action read("MailAction.readMail", [](Caller& caller, const Data& fields) -> Answer {
    Data mail = listOf(caller, fields["type"])[fields["mail"].text()];
    if (!mail) return notAllowed();
    // Marks the stored mail as read, then clones it, so that the `mail` field added for the answer
    // isn't stored.
    mail.set("fn", 1);
    Data answer = mail.clone();
    answer.set("mail", fields["mail"]);
    return answer;
});

const Action write("MailAction.writeMail", [](Caller& caller, const Data& fields) -> Answer {
    constexpr std::size_t longest = 2000;
    // `fid` is both the correspondent's id and the key of the mail, so all messages with one lord
    // gather in one mail.
    const std::string id = fields["fid"].text(), text = fields["content"].text();
    if (text::trimmed(text).empty() || text::length(text) > longest) return Answer::refusal("mail_badLength");
    Data mails = listOf(caller, fields["type"]);
    const bool isGuilds = fields["type"].whole() == toGuild;
    const Data lord = lordRecordOf(caller, id);
    // A known correspondence can go on even without a lord's record. A first letter needs such a
    // record, unless it is for the guild.
    if (!mails.has(id) && !lord && !isGuilds) return notAllowed();
    if (!mails.has(id))
        mails.set(id, Data::map({{"id", id}, {"type", 1}, {"fname", lord["name"]}, {"fhead", lord["head"]}}));
    Data mail = mails[id];
    // The list of messages is missing in a new mail, and also in a staff mail that delMail has
    // emptied.
    if (!mail["con"]) mail.set("con", Data::list());
    mail["con"].append(Data::map(
        {{"sender", caller.account->state["uid"]}, {"date", std::floor(caller.now)}, {"content", text}}));
    mail.set("preview", text);
    mail.set("date", std::floor(caller.now));
    // The writer knows his own message, so the mail counts as read.
    mail.set("fn", 1);
    Data answer = previewOf(mail);
    answer.set("mail", id);
    return answer;
});

const Action remove("MailAction.delMail", [](Caller& caller, const Data& fields) -> Answer {
    // The field is JSON text that gives the ids by kind: {"1": ["7", "8"]} names two mails of list
    // "1".
    for (const auto& [kind, ids] : readJson(fields["mail_json"].text()).data.entries()) {
        Data mails = listOf(caller, kind);
        for (const Data& id : ids.values()) {
            Data mail = mails[id.text()];
            // `reward_fn` 1 means that a reward still waits, and deleting the mail would lose it.
            if (!mail || mail["reward_fn"].whole() == 1) return notAllowed();
            // A staff mail keeps its place in the list and loses just its messages and preview;
            // mails of other kinds are taken out of their list.
            if (kind != staff) mails.set(id.text(), {});
            for (const char* field : {"con", "preview"}) mail.set(field, {});
        }
    }
    return Data::map();
});

const Action takeReward("MailAction.getMailReward", [](Caller& caller, const Data& fields) -> Answer {
    Data mail = listOf(caller, fields["type"])[fields["mail"].text()];
    if (!mail || mail["reward_fn"].whole() != 1) return notAllowed();
    // The states run from 1, waiting, to 2, taken. With 2 stored, the check above refuses a second
    // request, so a reward is given once.
    mail.set("reward_fn", 2);
    Goods goods(caller);
    goods.addAll(mail["reward"]);
    return goods.answerWithMoney(Data::map({{"reward_fn", 2}, {"reward", mail["reward"].clone()}}));
});

/// All other lords, and how many friends elsewhere don't play yet.
const Action friends("FriendAction.run", [](Caller& caller, const Data&) -> Answer {
    Data all = Data::map();
    for (const std::string& id : allLords(caller)) {
        const Data lord = lordRecordOf(caller, id);
        if (id != caller.account->state["uid"].text())
            all.set(id, Data::map({{"id", id}, {"fname", lord["name"]}, {"head", lord["head"]}}));
    }
    constexpr int strangers = 3;
    return Data::map({{"friends_game", all}, {"friends_no_user", Data::map({{"count", strangers}})}});
});

}  // namespace

}  // namespace localserver
