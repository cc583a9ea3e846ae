// The lord's fashions. Each of the two screens has its own actions and prices; both change the one record.

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/buffs/LastingBuffs.h"
#include "localserver/lord/Lord.h"

#include <map>

namespace localserver {

namespace {

/// A row as the player's edition has it.
Data rowFor(Caller& caller, const std::string& table, const std::string& key) {
    const std::string& channel = caller.account->channel;
    const char* edition = channel == "Russia" ? "_RU" : channel == "QQ" ? "_QQ" : nullptr;
    // A row that the edition's table lacks comes from the common table.
    const Data own = edition ? caller.world.tables.row(table + edition, key) : Data();
    return own ? own : caller.world.tables.row(table, key);
}

/// Nothing for a piece of another race, or of a suit that his edition has switched off.
Data pieceFor(Caller& caller, const Lord& lord, const std::string& id) {
    const Data piece = rowFor(caller, "lord_fashion", id), suit = piece["suit_id"];
    // The thousands of `fashion` are the race: a lord with 2001 can have pieces whose `lord_id` is
    // 2.
    if (piece["lord_id"].whole() != lord.record["fashion"].whole() / 1000) return {};
    return !suit || rowFor(caller, "lord_fashion_suit", suit.text())["if_mb_on"].truth() ? piece : Data();
}

// Pieces are kept by site, so the table row is needed to find one. The result shares its content
// with the record, and `strengthen` writes through it.
Data owned(const Lord& lord, const Data& piece, const std::string& id) {
    return lord.record["dress"][piece["site"].text()][id];
}

// The empty row that `pieceFor` gives for an unsuitable piece isn't for sale either.
bool isForSale(const Lord& lord, const Data& piece, const std::string& id) {
    return piece["buy"].whole() == 1 && !owned(lord, piece, id);
}

/// What all his pieces and complete suits give.
Data sharesOf(const Lord& lord) {
    constexpr int piecesOfSuit = 3;
    Data shares = Data::map();
    std::map<std::string, int> suits;
    for (const Data& site : lord.record["dress"].values())
        for (const auto& [id, piece] : site.entries()) {
            // The effect's key lacks the first character of the id: 1101 and 2101 both read row
            // 101.
            addEffects(shares, lord.row("brannock_fashion_effect_FB", id.substr(1)));
            const std::string suit = lord.row("brannock_fashion_FB", id)["suit_id"].text();
            // Equality adds the suit's effect once, when its third piece is counted; a further
            // piece wouldn't repeat it.
            if (++suits[suit] == piecesOfSuit)
                addEffects(shares, Data::list({lord.row("brannock_fashion_suit_effect_FB", suit)}));
        }
    return shares;
}

// Strength starts at 0, so giving a piece that he already owns would wipe out its strength. Both
// purchases check ownership first.
void give(Lord& lord, const Data& piece, const std::string& id) {
    const std::string site = piece["site"].text();
    if (!lord.record["dress"].has(site)) lord.record["dress"].set(site, Data::map());
    lord.record["dress"][site].set(id, Data::map({{"strength", 0}}));
}

/// The record names the piece at each site a second time, for other players' screens.
void show(Lord& lord) {
    // Whole division drops the last three digits: 2105 gives 2000, and the defaults become 2101,
    // 2001 and 2201. As `fashion` also tells the race, site 8 must fall back to a number of that
    // race.
    const std::int64_t race = lord.record["fashion"].whole() / 1000 * 1000;
    const Data worn = lord.record["dressOn"];
    lord.record.set("weapon", worn[7].whole(race + 101));
    lord.record.set("fashion", worn[8].whole(race + 1));
    lord.record.set("wing", worn[9].whole(race + 201));
}

// The field holds JSON as text; its values are the ids.
std::vector<Data> piecesIn(const Data& fields) {
    return readJson(fields["fashion_json"].text()).data.values();
}

/// He may wear what he owns, and his race's defaults, which belong to no suit.
Answer wear(Caller& caller, const Data& fields) {
    Lord lord(caller);
    // The set is built apart from the record, so one bad piece refuses it all and leaves the old
    // clothes on. It then replaces them whole: a site that isn't named ends up without a piece. Of
    // two pieces for one site, the later stays.
    Data worn = Data::map();
    for (const Data& id : piecesIn(fields)) {
        const Data piece = pieceFor(caller, lord, id.text());
        if (!piece) return notAllowed();
        if (piece["suit_id"] && !owned(lord, piece, id.text()))
            return Answer::refusal("lord_buyFashionFirst");
        worn.set(piece["site"].text(), id.text());
    }
    lord.record.set("dressOn", worn);
    show(lord);
    // `worn` is now part of the record, so the answer gets a copy.
    return Data::map({{"dressOn", worn.clone()}});
}
const Action save("Save", wear);
const Action setFashion("LordAction.setLordFashion", wear);

/// He pays for those pieces that he doesn't own yet.
const Action buyForDiamonds("Buy", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    Data basket = Data::map();
    double price = 0;
    for (const Data& id : piecesIn(fields)) {
        const Data piece = pieceFor(caller, lord, id.text());
        // An id that is sent twice is paid once, and owned pieces are skipped rather than refused.
        if (owned(lord, piece, id.text()) || basket.has(id.text())) continue;
        if (!isForSale(lord, piece, id.text())) return notAllowed();
        basket.set(id.text(), piece);
        // This screen's price comes from a table of its own, not from the row that decided on the
        // sale.
        price += lord.row("brannock_fashion_FB", id.text())["price"].number();
    }
    if (!lord.goods.pay(Data::map({{"D", price}}))) return tooFewDiamonds();
    // Taken before the pieces are given, because the buffs change by the difference between the
    // two sums.
    const Data before = sharesOf(lord);
    for (const auto& [id, piece] : basket.entries()) give(lord, piece, id);
    return lord.answerWithBuffs(before, sharesOf(lord), Data::map({{"dress", lord.record["dress"].clone()}}));
});

/// He wears it at once.
const Action buyForCloth("LordAction.buyLordFashion", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string id = fields["fashion_id"].text();
    const Data piece = pieceFor(caller, lord, id);
    if (!isForSale(lord, piece, id)) return notAllowed();
    if (!isOnSale(caller, piece)) return notOnSale();
    // `need_item` may ask for diamonds too: 20 there and a `price` of 100 make 120. The clone
    // keeps the sum out of the table.
    Data cost = piece["need_item"].clone();
    cost.set("D", cost["D"].number() + piece["price"].number());
    if (!lord.goods.pay(cost)) return tooPoor();
    const Data before = sharesOf(lord);
    give(lord, piece, id);
    lord.record["dressOn"].set(piece["site"].text(), id);
    // Must follow each change of `dressOn`, or the three copied fields would still name the old
    // piece.
    show(lord);
    return lord.answer(Data::map({{"update_buff", changeLastingBuffs(caller, before, sharesOf(lord))}}));
});

const Action strengthen("LordAction.intensifyFashion", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string id = fields["fashion_id"].text();
    const Data piece = pieceFor(caller, lord, id);
    Data mine = owned(lord, piece, id);
    if (!mine) return notAllowed();
    // The step's row is that of the new level: a piece at 2 pays the FS2 of row 3 and needs that
    // row's `lord_lv`.
    const std::int64_t level = mine["strength"].whole() + 1;
    const Data step = lord.row("lord_fashion_intensify", text::of(level));
    if (!step || level > piece["intensify_limit"].whole()) return atLimit();
    if (lord.level() < step["lord_lv"].whole()) return levelTooLow();
    if (!lord.goods.pay(Data::map({{"FS2", step["FS2"]}}))) return tooPoor();
    // Reached only after the payment; `mine` is the record's own piece, so nothing has to be put
    // back.
    mine.set("strength", level);
    return lord.answer();
});

}  // namespace

}  // namespace localserver
