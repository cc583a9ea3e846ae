/*
 * Reads the lord's pieces from his live record and books there the moves that the server has
 * confirmed. Putting on and taking off run alike: a request goes out, and its answer first
 * replaces the buffs and the rating, then the piece changes place, then the screens are told.
 * Nothing moves before the answer, and a refusal leaves the record as it was. The `Data` values
 * for the worn pieces and the bag are handles on that record, so setting a field in them changes
 * what everyone sees.
 */
#include "game/lord/equip/LordEquip.h"

#include "base/Log.h"
#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "core/tables/ItemTable.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "game/redtips/RedTipChecks.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

// Positions are counted from 1, so this is also the last one.
constexpr int positions = 8;

/// What the lord has after a piece has come or gone.
struct Moved {
    Data buff_info, lord_buff;
    std::optional<std::int64_t> sword;
};
struct MoveAction {
    using Answer = Moved;
    static Moved read(const Data& info) {
        return {info["buff_info"], info["lord_buff"], info["sword"].asWhole()};
    }
};
struct WearEquip : MoveAction {
    static constexpr auto action = "LordAction.setLordEquip";
    // Only its `equip_idu` is sent; the rest travels with the request for the signal that follows
    // the answer.
    SetLordEquip change;
    Data fields() const { return Data::map({{"equip_idu", change.equip_idu}}); }
};
struct OffLordEquip : MoveAction {
    static constexpr auto action = "LordAction.offLordEquip";
    int position = 0;
    Data fields() const { return Data::map({{"position", position}}); }
};

/// In place, so that bound screens redraw.
void replace(const char* field, const Data& buffs) {
    // An answer without this part leaves the present buffs standing.
    if (!buffs) return;
    Data present = lordInfo()[field];
    buffs.updateTo(present);
    lordInfo().set(field, present);
}

void take(const Moved& moved) {
    replace("buff_info", moved.buff_info);
    replace("lord_buff", moved.lord_buff);
    gLordMgr->setLordSword(moved.sword);
}

/// What stays with a piece wherever it is.
Data recordOf(const Data& piece) {
    // Copies just these fields, so a piece that goes back into the bag loses its `eq_idu` and
    // `eq_pos`, which belong to worn pieces only.
    Data record = Data::map();
    for (const char* field : {"id", "streng", "gem_s", "gem"}) record.set(field, piece[field]);
    return record;
}

EquipPiece pieceOf(const std::string& idu, const Data& record, EquipPlace place) {
    return {idu, record["id"].text(), int(record["streng"].whole()), int(record["gem_s"].whole()), place};
}

bool isKnown(const EquipPiece& piece) {
    if (items.find(piece.id)) return true;
    log::warn("the lord's piece ", piece.idu, " is left out: the item table has no \"", piece.id, "\"");
    return false;
}

int strengOf(const EquipPiece& piece) { return piece.streng; }
// Taken from the item table, not from the digit in the id.
int qualityOf(const EquipPiece& piece) { return items[piece.id].quality; }
using Measure = int (*)(const EquipPiece&);

/// The first one wins among equals.
std::optional<EquipPiece> best(const std::vector<EquipPiece>& pieces, Measure measure) {
    // An empty range has no greatest element to dereference.
    if (pieces.empty()) return {};
    return *std::ranges::max_element(pieces, {}, measure);
}

// `least` is the floor and the result without pieces: with 5 as the best worn level and 8 in the
// bag it returns 8.
int highest(const LordEquip& equipment, Measure measure, int least) {
    for (const EquipPlace place : {EquipPlace::Worn, EquipPlace::Bag})
        if (const auto piece = best(equipment.pieces(place), measure))
            least = std::max(least, measure(*piece));
    return least;
}

// Keeps "no such piece" apart from a piece whose value is 0.
template <class Value>
std::optional<Value> fieldOf(const std::optional<EquipPiece>& piece, Value EquipPiece::*field) {
    return piece ? std::optional((*piece).*field) : std::nullopt;
}

}  // namespace

Data LordEquip::getLordEquip() const { return lordInfo()["equip_on"]; }
Data LordEquip::getLordEquipInBag() const { return lordInfo()["equip_bag"]; }

// The bag is keyed by `idu` and is asked directly. Worn pieces are keyed by position, so they are
// searched by their `eq_idu`.
Data LordEquip::findEquipByIdu(const std::string& idu, EquipPlace place) const {
    if (place == EquipPlace::Bag) return getLordEquipInBag()[idu];
    for (const Data& piece : getLordEquip().values())
        if (piece["eq_idu"].text() == idu) return piece;
    return {};
}

// --- Pieces

std::vector<EquipPiece> LordEquip::pieces(EquipPlace place) const {
    const bool isWorn = place == EquipPlace::Worn;
    std::vector<EquipPiece> pieces;
    for (const auto& [key, record] : (isWorn ? getLordEquip() : getLordEquipInBag()).entries())
        if (auto piece = pieceOf(isWorn ? record["eq_idu"].text() : key, record, place); isKnown(piece))
            pieces.push_back(std::move(piece));
    return pieces;
}

std::optional<EquipPiece> LordEquip::getLordEquipByPos(int position) const {
    const Data record = getLordEquip()[position];
    const EquipPiece piece = pieceOf(record["eq_idu"].text(), record, EquipPlace::Worn);
    // The record is tested first, so that an empty position isn't logged as an unknown kind.
    return record && isKnown(piece) ? std::optional(piece) : std::nullopt;
}

// Worn pieces come first. Unlike `pieces`, this doesn't consult the item table, so a piece of an
// unknown kind is found too.
std::optional<EquipPiece> LordEquip::find(const std::string& idu) const {
    for (const EquipPlace place : {EquipPlace::Worn, EquipPlace::Bag})
        if (const Data record = findEquipByIdu(idu, place)) return pieceOf(idu, record, place);
    return {};
}

std::optional<std::string> LordEquip::findEquipIdByIdu(const std::string& idu, EquipPlace place) const {
    return findEquipByIdu(idu, place)["id"].asText();
}

std::optional<int> LordEquip::getEquipStrengByIdu(const std::string& idu) const {
    return fieldOf(find(idu), &EquipPiece::streng);
}

std::optional<int> LordEquip::getEquipForgingLvByIdu(const std::string& idu) const {
    return fieldOf(find(idu), &EquipPiece::gem_s);
}

std::optional<EquipPlace> LordEquip::getEquipWhereByIdu(const std::string& idu) const {
    return fieldOf(find(idu), &EquipPiece::place);
}

std::optional<std::string> LordEquip::getEquipIduById(const std::string& id) const {
    for (const EquipPiece& piece : pieces(EquipPlace::Worn))
        if (piece.id == id) return piece.idu;
    return {};
}

// --- For tasks, hints and red tips

std::optional<EquipPiece> LordEquip::getTopStrLvEq(EquipPlace place) const {
    return best(pieces(place), strengOf);
}
std::optional<EquipPiece> LordEquip::getTopQltEq(EquipPlace place) const {
    return best(pieces(place), qualityOf);
}
int LordEquip::getTopStrLvInAllEq() const { return highest(*this, strengOf, 0); }
int LordEquip::getTopQltInAllEq() const { return highest(*this, qualityOf, 1); }

GoalProgress LordEquip::bolLordEqLvMath(int level) const {
    const int reached = getTopStrLvInAllEq();
    // With a best level of 3, a goal of 5 gives false and 3.
    return {level <= reached, reached};
}

GoalProgress LordEquip::bolLordEqQltMath(int quality) const {
    const int reached = getTopQltInAllEq();
    return {quality <= reached, reached};
}

bool LordEquip::checkHaveEquipCanWear() const {
    return std::ranges::any_of(pieces(EquipPlace::Bag), [this](const EquipPiece& piece) {
        const int position = formatPosByEquipId(piece.id).position;
        // The range check drops ids without a usable position, which would otherwise look like an
        // empty place.
        return position >= 1 && position <= positions && !getLordEquip()[position];
    });
}

bool LordEquip::checkFirstEquip() const { return getLordEquipNum() == 0 && getLordEquipInBag().size() > 0; }

// --- Wearing

void LordEquip::wear(const std::string& idu) {
    // Only a piece in the bag can be put on; for one that is worn or unknown nothing happens.
    const auto id = findEquipIdByIdu(idu, EquipPlace::Bag);
    if (!id) return;
    if (const int needed = getNeedLordLv(*id); gLordMgr->getLordLv() < needed)
        return showMsg(_T("lord_lv_tips5", needed));
    // What now sits at the new piece's position, for the signal to show the exchange. An empty
    // position gives false and no `idu`.
    const Data worn = getLordEquip()[formatPosByEquipId(*id).position];
    setLordEquipToServer({idu, bool(worn), worn["eq_idu"].text()});
}

void LordEquip::setLordEquipToServer(const SetLordEquip& change) {
    gNetwork->request(scope_, WearEquip{{}, change}, [this](const Reply<WearEquip>& reply) {
        if (!reply) return;
        take(reply.answer);
        // Must come before the booking, while listeners can still find the new piece in the bag
        // and the old one on the lord.
        update_lord_left_wear_equip_fly(reply.asked.change);
        equipBetweenBag(reply.asked.change.equip_idu, EquipPlace::Worn);
        tellMove();
    });
}

// Both arguments must name the same worn piece: the server goes by the position, the booking here
// by the `idu`.
void LordEquip::offLordEquipToServer(int position, const std::string& idu) {
    gNetwork->request(scope_, OffLordEquip{{}, position}, [this, idu](const Reply<OffLordEquip>& reply) {
        if (!reply) return;
        take(reply.answer);
        equipBetweenBag(idu, EquipPlace::Bag);
        tellMove();
        // Looked up again after the booking, so the piece that listeners get already has its place
        // in the bag.
        if (const auto piece = find(idu)) update_lord_left_out_equip_fly(*piece, getEquipEffect(piece->id));
    });
}

void LordEquip::tellMove() {
    update_lord_left_equip_item();
    update_lord_equip_node();
    update_lord_attr_node();
}

// --- Booking

void LordEquip::equipBetweenBag(const std::string& idu, EquipPlace to) {
    // One path serves both directions: the position gets `arriving`, and whatever was there goes
    // into the bag. Putting "EQ3_2" on over "EQ2_2" exchanges them at position 2; taking a piece
    // off makes it the leaving one, with nothing arriving.
    const bool putsOn = to == EquipPlace::Worn;
    const Data piece = findEquipByIdu(idu, putsOn ? EquipPlace::Bag : EquipPlace::Worn);
    // The piece isn't where the move starts, so booking the same move twice changes nothing the
    // second time.
    if (!piece) return;
    Data worn = getLordEquip(), bag = getLordEquipInBag();
    // Has to be asked before the new piece is set, since the lord wears something from then on.
    const bool isFirst = putsOn && worn.size() == 0;
    const int position = formatPosByEquipId(piece["id"].text()).position;
    const Data leaving = worn[position];

    // Stays empty when a piece comes off, which clears the position.
    Data arriving;
    if (putsOn) {
        arriving = recordOf(piece);
        arriving.set("eq_idu", idu);
        arriving.set("eq_pos", position);
    }
    worn.set(text::of(position), arriving);
    if (putsOn) bag.set(idu, {});
    // Filed under its own `idu`, which is the key of the bag.
    if (leaving) bag.set(leaving["eq_idu"].text(), recordOf(leaving));

    updateEquipList();
    checkLordEquipData();
    if (isFirst) gEvent->dispatchTaskEvent(UserStateChange{.key = "equip_lord_eq"});
}

void LordEquip::setLordEquipInBag(const std::string& idu, BagChange change, const std::string& equipId) {
    // Read before the change, because a lost piece's record is gone afterwards. A gained piece
    // isn't in the bag yet, so its kind comes from `equipId`.
    const std::string id = getLordEquipInBag()[idu]["id"].text(equipId);
    getLordEquipInBag().set(idu, change == BagChange::Gained ? Data::map({{"id", equipId}}) : Data());
    updateEquipList();
    doCheckItemChange(id);
}

void LordEquip::checkLordEquipOn() const {
    // The key is the position as text: the piece under "3" gets `eq_pos` 3. Entries that aren't
    // records are skipped.
    for (auto [position, piece] : getLordEquip().entries())
        if (piece.isMap()) piece.set("eq_pos", text::toWhole(position));
}

// Builds the whole list anew from the bag, each `idu` with its kind alone, and brings the item
// manager's list to that state in place. It must therefore run after the bag has changed, not
// before.
void LordEquip::updateEquipList() const {
    Data kinds = Data::map(), list = gItemMgr->equipList();
    for (const auto& [idu, piece] : getLordEquipInBag().entries())
        kinds.set(idu, Data::map({{"id", piece["id"]}}));
    kinds.updateTo(list);
}
