// Wearing the lord's equipment, and the forge.

#include "base/Text.h"
#include "localserver/items/Prices.h"
#include "localserver/lord/Lord.h"
#include "localserver/lord/Prestige.h"
#include "localserver/task/Deeds.h"
#include "localserver/vip/Vip.h"

#include <cmath>

namespace localserver {

namespace {

// Read by the piece's present id, so an advanced piece comes under the limits of its new row.
Data effectOf(const Lord& lord, const Data& piece) { return lord.row("item", piece["id"].text())["effect"]; }

/// False when he wears nothing there.
bool takeOff(Lord& lord, const std::string& position) {
    // The worn piece goes back to the bag under the `eq_idu` that it carries. `piece` keeps hold
    // of the content after the position is cleared, and the field is dropped last because the
    // bag's key needs it.
    Data piece = lord.record["equip_on"][position];
    if (!piece) return false;
    lord.record["equip_on"].set(position, {});
    lord.record["equip_bag"].set(piece["eq_idu"].text(), piece);
    piece.set("eq_idu", {});
    return true;
}

const Action wear("LordAction.setLordEquip", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string idu = fields["equip_idu"].text();
    Data piece = lord.record["equip_bag"][idu];
    if (!piece) return noSuchPiece();
    if (lord.level() < effectOf(lord, piece)["need_lordlv"].whole()) return levelTooLow();
    const std::string position = positionOf(piece["id"].text());
    // The checks are behind us, so a refusal has changed nothing. An empty position is fine here,
    // and the result is ignored.
    takeOff(lord, position);
    lord.record["equip_bag"].set(idu, {});
    // A worn piece is keyed by its position, so it must carry its bag key itself or `takeOff`
    // couldn't put it back.
    piece.set("eq_idu", idu);
    lord.record["equip_on"].set(position, piece);
    countDeed(caller, deed::wear);
    return lord.answer();
});

const Action off("LordAction.offLordEquip", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    return takeOff(lord, fields["position"].text()) ? lord.answer() : noSuchPiece();
});

// --- The forge

Data costOf(const Data& row) {
    // The clone keeps the price in G out of the table's own `need_item`.
    Data cost = row["need_item"] ? row["need_item"].clone() : Data::map({{"FS1", row["FS1"]}});
    cost.set("G", row["consume_g"]);
    return cost;
}

Answer strengthen(Caller& caller, Lord& lord, Data piece) {
    const std::string id = piece["id"].text();
    // The row of the level to be reached sets the price: a piece at 4 pays for row 5.
    const std::int64_t level = piece["streng"].whole() + 1;
    // Pieces of position 7 have rows by id, with the levels inside; the others share one row for
    // each level.
    const Data step = positionOf(id) == "7" ? lord.row("lord_eq_intensify_special", id)[level]
                                            : lord.row("lord_eq_intensify", text::of(level));
    // Two limits hold: the end of the table and the piece's own `intensify_limit`.
    if (!step || level > effectOf(lord, piece)["intensify_limit"].whole()) return atLimit();
    const bool coolsDown = Vip(caller).privilege("non_eq_intensify_cool_time") != 1;
    if (coolsDown && lord.coolDown()["clean"].whole() == 1) return Answer::refusal("forge_isLocked");
    if (!lord.goods.pay(costOf(step))) return tooPoor();

    piece.set("streng", level);
    countDeed(caller, deed::strengthen);
    gainPrestige(caller, "eq_intensify_lv", level);
    if (!coolsDown) return lord.answer(lord.coolDown());
    // The new wait is added to what is left. With 100 seconds left, a `cool_time` of 60 and a
    // `time_limit` of 150, the end is 160 seconds away and `clean` becomes 1. The check above
    // looks at `clean`, not at the wait, so a short wait doesn't stop the next step.
    const double seconds = lord.coolDown()["cd"].number() + step["cool_time"].number();
    more(caller, "forge").set("end_time", caller.now + seconds);
    more(caller, "forge").set("clean", int(seconds > step["time_limit"].number()));
    return lord.answer(lord.coolDown());
}

Answer advance(Caller& caller, Lord& lord, Data piece, bool buysMissing) {
    const Data step = lord.row("lord_eq_advance", piece["id"].text());
    if (!step["advance_eq_id"]) return atLimit();
    if (lord.level() < step["lord_lv"].whole()) return levelTooLow();
    if (!lord.goods.pay(buysMissing ? withDiamondsForMissing(caller, costOf(step)) : costOf(step)))
        return tooPoor();
    // Only the id changes, after the payment, so the piece keeps its strength and its place in the
    // bag or on the lord.
    piece.set("id", step["advance_eq_id"]);
    return lord.answer();
}

const Action viewForge("BuildingAction.forgingView",
                       [](Caller& caller, const Data&) -> Answer { return Lord(caller).coolDown(); });

const Action forge("BuildingAction.doForging", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const Data piece = lord.pieceIn(fields["equip_idu"].text(), fields);
    if (!piece) return noSuchPiece();
    if (fields["type"].whole() == 1) return strengthen(caller, lord, piece);
    return fields["type"].whole() == 2 ? advance(caller, lord, piece, fields["in_up"].whole() == 1)
                                       : notAllowed();
});

/// One diamond for each minute begun.
const Action clearCoolDown("BuildingAction.delForgingCd", [](Caller& caller, const Data&) -> Answer {
    Lord lord(caller);
    // The price is taken before the end time is cleared: 60 seconds cost 1 diamond, 61 cost 2.
    if (!lord.goods.pay(Data::map({{"D", std::ceil(lord.coolDown()["cd"].number() / 60)}}))) return tooPoor();
    more(caller, "forge").set("end_time", 0);
    return lord.goods.answer();
});

}  // namespace

}  // namespace localserver
