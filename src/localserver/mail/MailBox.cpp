#include "localserver/mail/MailBox.h"

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <cmath>

namespace localserver {

namespace {

constexpr const char* saved = "7";

/// Lists by their types, each with its mails by id.
Data boxes(const Caller& caller) { return more(caller, "mails"); }

Data find(const Caller& caller, const std::string& id) {
    for (const Data& box : boxes(caller).values())
        if (box.has(id)) return box[id];
    return {};
}

std::string newMailId(const Caller& caller) {
    const std::int64_t number = more(caller, "mailNumber").whole() + 1;
    caller.account->state["more"].set("mailNumber", number);
    return text::of("w", number);
}

const Action all("GET_ALL_EMAIL", [](Caller& caller, const Data&) -> Answer {
    Data lists = Data::map();
    for (const auto& [type, box] : boxes(caller).entries()) {
        Data list = Data::list();
        for (const auto& [id, mail] : box.entries()) {
            Data entry = mail.clone();
            entry.set("id", id);
            entry.set("content_arr", {});
            list.append(entry);
        }
        lists.set(type, list);
    }
    return Data::map({{"mail", lists}});
});

const Action read("READ_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    Data mail = find(caller, fields["mail"].text());
    if (!mail) return notAllowed();
    mail.set("fn", 1);
    tellUnread(caller);
    Data answer = mail.clone();
    answer.set("mail", fields["mail"]);
    return answer;
});

const Action look("LOOK_EMAIL", [](Caller&, const Data&) -> Answer { return Data::map(); });

/// Empties a mail. Resources are counted with the answer; the client puts the items into its bag itself.
Data take(Caller& caller, const std::string& id) {
    Data mail = find(caller, id);
    if (!mail || mail["reward_fn"].whole() != 1) return {};
    mail.set("reward_fn", 0);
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
    for (const std::string& id : text::split(fields["mail"].text(), ','))
        for (const auto& [code, count] : take(caller, id).entries())
            sum.set(code, sum[code].number() + count.number());
    return Data::map({{"getreward_arr", sum}});
});

/// Calls for each mail of a list of ids by their types.
template <class Do>
Answer forEach(Caller& caller, const Data& fields, Do handle) {
    for (const auto& [type, ids] : readJson(fields["mail_json"].text()).data.entries())
        for (const Data& id : ids.values()) handle(boxes(caller)[type], id.text());
    tellUnread(caller);
    return Data::map();
}
const Action remove("DELETE_EMAIL", [](Caller& caller, const Data& fields) {
    return forEach(caller, fields, [](Data box, const std::string& id) { box.set(id, {}); });
});
const Action markRead("ALL_MAIL_ISREAD", [](Caller& caller, const Data& fields) {
    return forEach(caller, fields, [](const Data& box, const std::string& id) {
        if (Data mail = box[id]) mail.set("fn", 1);
    });
});

const Action collect("COLLECT_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    const std::string id = fields["mail"].text();
    const Data mail = boxes(caller)[fields["type"].text()][id];
    if (!mail) return notAllowed();
    Data copy = mail.clone();
    copy.set("type", 7);
    mapAt(boxes(caller), saved).set(id, copy);
    boxes(caller)[fields["type"].text()].set(id, {});
    return Data::map();
});

const Action write("WRITE_EMAIL", [](Caller& caller, const Data& fields) -> Answer {
    const Data self = caller.account->state["lord"];
    const std::string id = newMailId(caller);
    Data message = Data::map(
        {{"sender", self["uid"]}, {"date", std::floor(caller.now)}, {"content", fields["content"]}});
    mapAt(boxes(caller), "1")
        .set(id, Data::map({{"type", 1},
                            {"fn", 1},
                            {"date", std::floor(caller.now)},
                            {"sender", self["uid"]},
                            {"sender_name", self["name"]},
                            {"receiver", fields["fidk"]},
                            {"receiver_name", shared(caller)["players"][fields["fidk"].text()]["name"]},
                            {"con", Data::list({message})}}));
    return Data::map({{"id", id}, {"type", 1}});
});

}  // namespace

void sendSystemMail(Caller& caller, Data mail) {
    mail.set("type", 0);
    mail.set("fn", 0);
    mail.set("reward_fn", mail["reward"].size() ? 1 : 0);
    mail.set("date", std::floor(caller.now));
    mapAt(boxes(caller), "0").set(newMailId(caller), mail);
    tellUnread(caller);
}

void tellUnread(Caller& caller) {
    if (!caller.account->state["more"].has("mails")) return;
    // By the type of the mails, the name of their count.
    constexpr std::pair<const char*, const char*> counts[] = {{"0", "3"}, {"1", "4"}, {"6", "5"}};
    Data tips = Data::list();
    for (const auto& [type, count] : counts) {
        int unread = 0;
        for (const Data& mail : boxes(caller)[type].values()) unread += mail["fn"].whole() == 0;
        tips.append(Data::map({{"k", count}, {"v", unread}}));
    }
    caller.push("Ack_Red_Tips", Data::map({{"redTip", tips}}));
}

}  // namespace localserver
