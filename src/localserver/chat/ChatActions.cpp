// Blocked players and translations.

#include "localserver/state/Goods.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

Answer block(Caller& caller, const Data& fields, bool blocks) {
    const std::string uid = fields["uid"].text();
    const Data player = shared(caller)["players"][uid];
    if (!player) return notAllowed();
    Data known = player.clone();
    known.set("uid", uid);
    more(caller, "blocked").set(uid, blocks ? known : Data());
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

const Action activity("Single_Activity",
                      [](Caller& caller, const Data&) -> Answer { return more(caller, "activity").clone(); });

}  // namespace

}  // namespace localserver
