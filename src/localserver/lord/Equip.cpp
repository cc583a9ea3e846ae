#include "base/Text.h"
#include "localserver/Actions.h"

namespace localserver {

namespace {

/// "EQ3_2" is of quality 3 and sits on place 2; all of quality 7 share the seventh.
struct Piece {
    explicit Piece(const std::string& id)
        : quality(id.size() > 4 ? id[2] - '0' : 0),
          place(quality == 7    ? "7"
                : id.size() > 4 ? id.substr(4)
                                : "") {}
    int quality;
    std::string place;
};

int powerOf(const Data& piece) { return Piece(piece["id"].text()).quality * 100; }

/// What sat there goes into the bag.
const Action wear("LordAction.setLordEquip", [](Caller& caller, const Data& fields) -> Answer {
    Data lord = caller.account->state["lord"];
    Data worn = lord["equip_on"], bag = lord["equip_bag"];
    const std::string id = fields["equip_idu"].text();
    const Data piece = bag[id];
    if (!piece) return Answer::refusal("equip_notThere");

    const std::string place = Piece(piece["id"].text()).place;
    const Data before = worn[place];
    bag.set(id, {});
    if (before) bag.set(before["eq_idu"].text(), before);
    Data now = piece.clone();
    now.set("eq_idu", id);
    worn.set(place, now);
    lord.set("sword", lord["sword"].whole() + powerOf(now) - powerOf(before));
    return Data::map({{"sword", lord["sword"]}});
});

}  // namespace

}  // namespace localserver
