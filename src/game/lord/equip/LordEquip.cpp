#include "game/lord/equip/LordEquip.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "net/http/GameNetwork.h"
#include "ui/screens/NotificationCenter.h"

namespace {

struct WearEquip {
    static constexpr auto action = "LordAction.setLordEquip";
    SetLordEquip change;
    Data fields() const { return Data::map({{"equip_idu", change.equip_idu}}); }
    using Answer = Data;
};

Data lordInfo() { return gUser->getModuleData("lordInfo"); }

/// What stays with a piece wherever it is.
Data recordOf(const Data& piece) {
    Data record = Data::map();
    for (const char* field : {"id", "streng", "gem_s", "gem"})
        if (const Data value = piece[field]) record.set(field, value);
    return record;
}

void moveOntoLord(const std::string& idu) {
    Data worn = lordInfo()["equip_on"], bag = lordInfo()["equip_bag"];
    const Data piece = bag[idu];
    if (!piece) return;
    const int position = formatPosByEquipId(piece["id"].text()).position;
    const Data replaced = worn[position];
    const bool isFirst = worn.size() == 0;

    Data record = recordOf(piece);
    record.set("eq_idu", idu);
    record.set("eq_pos", position);
    worn.set(text::of(position), record);
    bag.set(idu, {});
    if (replaced) bag.set(replaced["eq_idu"].text(), recordOf(replaced));
    if (isFirst) gEvent->dispatchTaskEvent(UserStateChange{.key = "equip_lord_eq"});
}

void handleSetLordEquip(const Reply<WearEquip>& reply) {
    if (!reply) return;
    for (const char* buffs : {"buff_info", "lord_buff"}) {
        if (!reply.answer[buffs]) continue;
        Data present = lordInfo()[buffs];
        reply.answer[buffs].updateTo(present);
        lordInfo().set(buffs, present);
    }
    tell(SetLordSword{reply.answer["sword"].whole()});
    _GSN(UPDATE_LORD_WEAR_EQUIP_FLY{reply.asked.change});
    moveOntoLord(reply.asked.change.equip_idu);
    _GSN(UPDATE_LORD_LEFT_EQUIP_ITEM{});
    _GSN(UPDATE_LORD_EQUIP_NODE{});
    _GSN(UPDATE_LORD_ATTR_NODE{});
}

}  // namespace

Data findEquipByIdu(const std::string& idu, EquipPlace place) {
    if (place == EquipPlace::Bag) return lordInfo()["equip_bag"][idu];
    for (const Data& piece : lordInfo()["equip_on"].values())
        if (piece["eq_idu"].text() == idu) return piece;
    return {};
}

EquipKind formatPosByEquipId(std::string_view id) {
    if (id.size() < 5) return {};
    const int first = id[2] - '0';
    const int second = int(text::toWhole(id.substr(4)).value_or(0));
    return first == 7 ? EquipKind{second, 7} : EquipKind{first, second};
}

void setLordEquipToServer(const Scope& lord, const SetLordEquip& change) {
    gNetwork->request(lord, WearEquip{change}, handleSetLordEquip);
}
