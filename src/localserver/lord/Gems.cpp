// Gems in sockets, composing and forging. The client books the items by itself.

#include "base/Text.h"
#include "localserver/items/Items.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Chance.h"
#include "localserver/task/Deeds.h"

#include <algorithm>

namespace localserver {

namespace {

// Twelve gems of one level make three of the next.
constexpr std::int64_t perCompose = 4;

bool isGem(const Lord& lord, const std::string& item) { return bool(lord.row("brannock_gem", item)); }
// Refuses an empty piece, so callers can pass on the result of a failed search, and the special
// pieces, which share position "7".
bool takesGems(const Data& piece) { return piece && positionOf(piece["id"].text()) != "7"; }

// --- Sockets

/// Worn or in the bag.
Data findPiece(const Lord& lord, const std::string& idu) {
    // Worn pieces are filed by position and carry their own id in `eq_idu`, so they have to be
    // searched. The bag is keyed by that id.
    for (const Data& worn : lord.record["equip_on"].values())
        if (worn["eq_idu"].text() == idu) return worn;
    return lord.record["equip_bag"][idu];
}

bool isOpen(const Lord& lord, const Data& piece, const std::string& socket) {
    const Data row = lord.row("gem_unlock", socket);
    // Quality 1 gives 0 and quality 3 gives 40, so a socket with an `unlock_lv` of 40 opens from
    // quality 3 on. A socket without a row in the table stays closed.
    const std::int64_t qualityLevel = 20 * (lord.row("item", piece["id"].text())["quality"].whole() - 1);
    return row && row["unlock_lv"].whole() <= qualityLevel;
}

Answer setGem(Lord& lord, Data piece, const std::string& socket, const std::string& gem) {
    if (!isGem(lord, gem) || !isOpen(lord, piece, socket)) return notAllowed();
    if (piece["gem"][socket]) return Answer::refusal("gem_socketFilled");
    // Payment comes after the other checks, so a request refused by them costs no gem.
    if (!lord.goods.pay(Data::map({{gem, 1}}))) return tooFewItems();
    // A piece that never held a gem has no map to write the socket into.
    if (!piece["gem"].size()) piece.set("gem", Data::map());
    piece["gem"].set(socket, gem);
    return lord.answer();
}

void takeOut(Lord& lord, const Data& piece, const std::string& socket) {
    // The gem's name is read from the socket, so it must go back to the goods before the socket is
    // cleared.
    lord.goods.add(piece["gem"][socket].text(), 1);
    piece["gem"].set(socket, {});
}

/// `type` 1 sets a gem, 2 takes it out and 3 takes all out.
const Action gemSet("GemAction.gemSet", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const Data piece = findPiece(lord, fields["equip_idu"].text());
    if (!takesGems(piece)) return noSuchPiece();
    const std::string socket = fields["position"].text(), gem = fields["gem"].text();
    const std::int64_t type = fields["type"].whole();
    if (type == 1) return setGem(lord, piece, socket, gem);
    // The request must name the gem that is in the socket; if another one sits there by now,
    // nothing is taken out.
    if (type == 2 && isGem(lord, gem) && piece["gem"][socket].text() == gem)
        takeOut(lord, piece, socket);
    else if (type == 3)
        for (const auto& [filled, inlaid] : piece["gem"].entries()) takeOut(lord, piece, filled);
    else
        return notAllowed();
    return lord.answer();
});

// --- Composing

/// "GEM2_6" for "GEM2_5".
std::string nextLevelOf(const std::string& gem) {
    // For "GEM2_5" the underscore is at 4, so `level` is 5: the front part is "GEM2_" and the
    // rest, "5", becomes 6.
    const std::size_t level = gem.find('_') + 1;
    return text::of(gem.substr(0, level), text::toWhole(gem.substr(level)).value_or(0) + 1);
}

const Action compose("GemAction.gemCompose", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    const std::string gem = fields["gemBef"].text();
    const std::int64_t count = countOf(fields["gemBefNum"]);
    // Zero needs its own test because it divides by four without a remainder. Looking up the next
    // level turns away gems of the top level before anything is paid.
    if (!count || count % perCompose != 0 || !isGem(lord, gem) || !isGem(lord, nextLevelOf(gem)))
        return notAllowed();
    if (!lord.goods.pay(Data::map({{gem, count}}))) return tooFewItems();
    const Data made = Data::map({{nextLevelOf(gem), count / perCompose}});
    lord.goods.addAll(made);
    // The deed counts the gems made, not those used up: 12 gems count as 3.
    countDeed(caller, deed::gemComposed, count / perCompose);
    return Data::map({{"gemAft", made}});
});

// --- Forging

/// `type` 1 is one step. Type 2 goes on until the level `lv` is reached or the material is used up. The
/// player's super-VIP lets the first levels always succeed, and keeps what has reached the bottom level from
/// falling below.
const Action forge("BuildingAction.doForgingGem", [](Caller& caller, const Data& fields) -> Answer {
    Lord lord(caller);
    Data piece = lord.pieceIn(fields["idu"].text(), fields);
    if (!takesGems(piece)) return noSuchPiece();
    // The row of a level holds the material and the chance of the step that leads to it, so the
    // next step is found at `level + 1`.
    const auto stepTo = [&lord](std::int64_t level) { return lord.row("lord_eq_forging", text::of(level)); };
    std::int64_t level = piece["gem_s"].whole();
    // A single step ignores `lv` from the request.
    const std::int64_t type = fields["type"].whole(), target = type == 1 ? level + 1 : fields["lv"].whole();
    if (!stepTo(level + 1)) return atLimit();
    if ((type != 1 && type != 2) || target <= level || !stepTo(target)) return notAllowed();

    const Data sure = lord.row("payment_svip", caller.account->state["svip_lv"].text())["effect"];
    Data consumed = Data::map();
    do {
        const Data step = stepTo(level + 1);
        // Running out ends the loop but keeps the steps already made. If the very first payment
        // fails, `consumed` stays empty and the request is refused below.
        if (!lord.goods.pay(step["demand"])) break;
        for (const auto& [item, count] : step["demand"].entries())
            consumed.set(item, consumed[item].whole() + count.whole());
        // With a `success_lv` of 3 the steps from levels 0, 1 and 2 succeed without a draw. From
        // level 3 on, chance decides.
        const bool succeeds =
            level < sure["success_lv"].whole() || chance(caller) < step["probability"].number();
        // The minimum keeps a failure from lifting a piece up to the bottom level. With a
        // `Bottom_lv` of 4, a failure at 5 leads to 4, one at 4 stays at 4, and one at 2 stays at
        // 2 instead of jumping to 4.
        const std::int64_t bottom = std::min(level, sure["Bottom_lv"].whole());
        level = succeeds ? level + 1 : std::max({level - 1, bottom, std::int64_t(0)});
    } while (type == 2 && level < target);
    if (!consumed.size()) return tooFewItems();
    // The level is stored once, after the last step, while `consumed` has the sum over all steps
    // for the client to book.
    piece.set("gem_s", level);
    return lord.answer(Data::map({{"final_lv", level}, {"consume", consumed}}));
});

}  // namespace

}  // namespace localserver
