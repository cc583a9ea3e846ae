// Reading mails, taking their rewards and putting them in order.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/mail/MailBox.h"
#include "localserver/mail/MarchLetter.h"
#include "localserver/mail/Threads.h"
#include "localserver/state/Goods.h"

namespace localserver {

namespace {

// Lists the four boxes by type, empty ones too. An entry has what the list shows, without the
// mail's content, which READ_EMAIL brings.
const Action all("GET_ALL_EMAIL", [](Caller& caller, const Data&) -> Answer {
    Data lists = Data::map();
    for (const int type : {mailList::system, mailList::player, mailList::report, mailList::saved}) {
        Data list = Data::list();
        for (const auto& [id, mail] : mailsIn(caller, type).entries()) {
            Data entry = Data::map({{"id", id}});
            for (const char* field :
                 {"type", "tp", "fn", "reward_fn", "date", "uid", "preview1", "preview2", "preview3"})
                entry.set(field, mail[field].clone());
            list.append(entry);
        }
        lists.set(text::of(type), list);
    }
    return Data::map({{"mail", lists}});
});

const Action read("READ_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["mail"].text();
    Data mail = findMail(caller, id);
    if (!mail) return notAllowed();
    // Set before the copy is made, so that the answer already shows the mail as read.
    mail.set("fn", 1);
    tellUnread(caller);
    // A copy, because the fields added from here on are for the client and must not be stored in
    // the mail.
    Data answer = mail.clone();
    answer.set("mail", id);
    if (answer["type"].whole() == mailList::player) describeThread(caller, answer);
    nameOwnSide(caller, answer);
    // A favourite keeps its first type in the stored mail, so the box decides here. This has to
    // come after the thread is described, which depends on that first type.
    if (mailsIn(caller, mailList::saved).has(id)) answer.set("type", mailList::saved);
    return answer;
});

// Answers with an empty map and changes nothing.
const Action look("LOOK_EMAIL", [](Caller&, const Data&) -> Answer { return Data::map(); });

/// Empties a mail, which counts as read from then on. Resources are counted with the answer; the client puts
/// the items into its bag itself.
Data take(Caller& caller, const std::string& id) {
    Data mail = findMail(caller, id);
    // A "reward_fn" of 1 means that the reward still waits. It is cleared before the goods are
    // added, so an id that is sent twice is paid once.
    if (!mail || mail["reward_fn"].whole() != 1) return {};
    mail.set("reward_fn", 0);
    mail.set("fn", 1);
    Goods(caller).addAll(mail["reward"]);
    return mail["reward"].clone();
}
Data money(const Caller& caller) { return caller.account->state["user_info"]["score"].clone(); }

const Action takeReward("GET_EMAIL_REWARD", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["mail"].text();
    const Data reward = take(caller, id);
    if (!reward) return notAllowed();
    return Data::map({{"mail", Data::list({id})}, {"reward", reward}, {"money", money(caller)}});
});

const Action takeRewards("GET_MULTI_MAIL_REWARD", [](Caller& caller, const Data& fields) -> Answer {
    Data sum = Data::map();
    // Rewards are added up by item: 100 from one mail and 50 of the same from another give 150.
    // Mails without a waiting reward are passed over, and the request is refused just when none of
    // them gave something.
    for (const std::string& id : text::split(fields["mail"].text(), ','))
        for (const auto& [code, count] : take(caller, id).entries())
            sum.set(code, sum[code].number() + count.number());
    if (sum.size() == 0) return notAllowed();
    tellUnread(caller);
    return Data::map({{"getreward_arr", sum}});
});

/// Calls for each of the player's mails among the ids that a request lists by their types.
void forEach(const Caller& caller, const Data& fields,
             const std::function<void(Data box, const std::string& id)>& handle) {
    // An id counts only if it lies in the box that the request names for it; others are skipped
    // silently.
    for (const auto& [type, ids] : readJson(fields["mail_json"].text()).data.entries())
        for (const Data& id : ids.values())
            if (const Data box = more(caller, "mails")[type]; box.has(id.text())) handle(box, id.text());
}

const Action remove("DELETE_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    bool hasReward = false;
    // A first pass that changes nothing: a single reward still waiting in one of the mails stops
    // the deletion of them all.
    forEach(caller, fields, [&](const Data& box, const std::string& id) {
        hasReward = hasReward || box[id]["reward_fn"].whole() == 1;
    });
    if (hasReward) return Answer::refusal("mail_function_385");
    // Setting an entry to empty data takes it out of the box; COLLECT_EMAIL does the same.
    forEach(caller, fields, [](Data box, const std::string& id) { box.set(id, {}); });
    tellUnread(caller);
    return Data::map();
});

const Action markRead("ALL_MAIL_ISREAD", [](Caller& caller, const Data& fields) -> Answer {
    forEach(caller, fields, [](const Data& box, const std::string& id) { box[id].set("fn", 1); });
    tellUnread(caller);
    return Data::map();
});

/// A favourite stays one.
const Action collect("COLLECT_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["mail"].text();
    const Data mail = findMail(caller, id);
    if (!mail) return notAllowed();
    // The mail leaves the box of its own type before it goes to the favourites. For one that is
    // there already, that box has nothing to remove, and it is put back under the same id. Its
    // "type" stays as it was.
    mailsIn(caller, static_cast<int>(mail["type"].whole())).set(id, {});
    mailsIn(caller, mailList::saved).set(id, mail);
    tellUnread(caller);
    return Data::map();
});

}  // namespace

}  // namespace localserver
