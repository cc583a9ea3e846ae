/*
 * Keeps the player's mails in numbered lists and tells the client how many are unread. Whatever
 * writes a mail goes through putMail, which numbers and stamps it, stores it and then has
 * tellUnread push the counts; system mails are built here and take the same way. A Data handle
 * shares what it holds, so a change to a list or mail got from here is a change to the player's
 * state.
 */
#include "localserver/mail/MailBox.h"

#include "base/Text.h"
#include "localserver/login/Accounts.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"

#include <cmath>

namespace localserver {

Data mailsIn(const Caller& caller, int list) { return mapAt(more(caller, "mails"), text::of(list)); }

Data findMail(const Caller& caller, const std::string& id) {
    for (const Data& box : more(caller, "mails").values())
        if (box.has(id)) return box[id];
    return {};
}

std::string putMail(Caller& caller, int list, Data mail) {
    Data rest = caller.account->state["more"];
    // One counter serves all lists, so an id is unique among them and findMail needs no list.
    // After number 41 comes "w42".
    rest.set("mailNumber", rest["mailNumber"].whole() + 1);
    const std::string id = text::of("w", rest["mailNumber"]);
    mail.set("type", list);
    mail.set("fn", mail["fn"].whole());
    mail.set("reward_fn", mail["reward"].size() ? 1 : 0);
    // A date that the mail brings along is kept, so a report can bear the time of its march.
    mail.set("date", mail["date"].number(std::floor(caller.now)));
    mailsIn(caller, list).set(id, mail);
    tellUnread(caller);
    return id;
}

Data textOf(const std::string& key, const Data& arguments) {
    return Data::map({{"key", key}, {"replace", arguments}});
}

void sendSystemMail(Caller& caller, const SystemMail& mail) {
    putMail(caller, mailList::system,
            Data::map({{"tp", mail.kind},
                       {"preview1", textOf(mail.from, Data::list())},
                       {"preview2", textOf(mail.title, Data::list(mail.names))},
                       {"content", textOf(mail.text, Data::list(mail.names))},
                       {"reward", mail.reward.clone()}}));
}

void sendSystemMailTo(Caller& caller, const std::string& uid, const SystemMail& mail) {
    Account* account = accountOf(caller.world, uid);
    if (!account) return;
    // The mail, its number and the unread counts must go to the other account, so the sending runs
    // with a Caller of its own.
    Caller receiver = callerFor(caller, *account);
    sendSystemMail(receiver, mail);
}

void tellUnread(Caller& caller) {
    if (!caller.account->state["more"].has("mails")) return;
    // The client doesn't list what blocked lords have written.
    const Data blocked = more(caller, "blocked");
    // By the list, the name of its count.
    constexpr std::pair<int, const char*> counts[] = {
        {mailList::system, "3"}, {mailList::player, "4"}, {mailList::report, "5"}};
    Data tips = Data::list();
    // Lists and counts are numbered differently: list 0 goes out as "3", 1 as "4" and 6 as "5".
    // Saved mails aren't counted.
    for (const auto& [list, count] : counts) {
        int unread = 0;
        for (const Data& mail : mailsIn(caller, list).values())
            unread += mail["fn"].whole() == 0 && !blocked.has(mail["uid"].text());
        tips.append(Data::map({{"k", count}, {"v", unread}}));
    }
    caller.push("Ack_Red_Tips", Data::map({{"redTip", tips}}));
}

}  // namespace localserver
