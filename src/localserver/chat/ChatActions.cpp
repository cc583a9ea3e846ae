// Blocked players and translations.

#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

/// A lord as the block list shows him; nothing for an unknown one.
Data asBlocked(Caller& caller, const std::string& uid) {
    const Data lord = lordRecordOf(caller, uid);
    if (!lord) return {};
    Data known = Data::map({{"uid", uid}, {"kill_num", lord["stat"]["1"]["3"].whole()}});
    for (const char* field : {"name", "head", "img", "lv", "sword", "k", "x", "y"})
        known.set(field, lord[field]);
    return known;
}

Answer block(Caller& caller, const Data& fields, bool blocks) {
    const std::string uid = fields["uid"].text();
    const Data known = asBlocked(caller, uid);
    if (!known || uid == caller.account->state["uid"].text()) return notAllowed();
    more(caller, "blocked").set(uid, blocks ? known : Data());
    tellUnread(caller);
    return known.clone();
}
const Action shield("Shield", [](Caller& caller, const Data& fields) { return block(caller, fields, true); });
const Action unshield("UnShield",
                      [](Caller& caller, const Data& fields) { return block(caller, fields, false); });
const Action list("BlackList", [](Caller& caller, const Data&) -> Answer {
    return Data::map({{"BlackList", Data::list(more(caller, "blocked").clone().values())}});
});

/// No dictionary here: the text shows for which language it was asked.
const Action translate("Chat_Translate", [](Caller&, const Data& fields) -> Answer {
    return Data::map({{"msgId", fields["msgId"]},
                      {"content", "[" + fields["tolang"].text() + "] " + fields["content"].text()}});
});

}  // namespace

}  // namespace localserver
