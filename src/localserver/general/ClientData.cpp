#include "localserver/Actions.h"

namespace localserver {

namespace {

/// The player's client keeps small values here, by type and key.
const Action set("UserAction.setClientData", [](Caller& caller, const Data& fields) -> Answer {
    Data types = caller.account->state["client_data"];
    const bool isSwitch = fields.has("fn");  // comes as its number and its state
    const std::string type = isSwitch ? "state" : fields["type"].text();
    const Data value = fields[isSwitch ? "fn" : "value"];
    if (type.empty() || !value) return Answer::refusal("err_code_1");
    if (!types[type].isContainer()) types.set(type, Data::map());
    types[type].set(fields[isSwitch ? "type" : "key"].text(), value);
    return Data::map();
});

const Action remove("UserAction.delClientData", [](Caller& caller, const Data& fields) -> Answer {
    Data types = caller.account->state["client_data"];
    if (fields.has("key"))
        types[fields["type"].text()].set(fields["key"].text(), {});
    else
        types.set(fields["type"].text(), {});
    return Data::map();
});

}  // namespace

}  // namespace localserver
