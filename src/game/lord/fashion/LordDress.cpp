/*
 * Answers what the lord owns and wears straight from "dress" and "dressOn" of his record, and
 * books there what the server has granted. Queries keep no result, so they follow the record at
 * once. A request changes nothing by itself: its answer handler calls the booking methods once the
 * server has agreed. Those write the pieces first and then call recount(), which derives the
 * counts and the "dress…" fields from them. A change of pieces that skips recount() would leave
 * these fields stale for whoever listens to them.
 */
#include "game/lord/fashion/LordDress.h"

#include "base/Log.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "net/http/GrantedRequest.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

// One piece for each of the three sites below.
constexpr int piecesOfSuit = 3;
constexpr const char* fashionStone = "FS2";

/// In ascending order, with the field of the record that names the piece shown there.
constexpr std::pair<int, const char*> sites[] = {{fashionSite::weapon, "dressSword"},
                                                 {fashionSite::clothes, "dressClothes"},
                                                 {fashionSite::wing, "dressWing"}};

// What buying and strengthening have in common: both send the number of one piece and read back a
// rating. The derived requests add just their action.
struct PieceAction {
    int fashion_id = 0;
    Data fields() const { return Data::map({{"fashion_id", fashion_id}}); }
    struct Answer {
        std::optional<std::int64_t> sword;  ///< the rating
    };
    static Answer read(const Data& info) { return {info["sword"].asWhole()}; }
};
struct BuyLordFashion : PieceAction {
    static constexpr auto action = "LordAction.buyLordFashion";
};
struct IntensifyFashion : PieceAction {
    static constexpr auto action = "LordAction.intensifyFashion";
};
struct SetLordFashion {
    static constexpr auto action = "LordAction.setLordFashion";
    std::vector<int> ids;
    Data fields() const {
        return Data::map({{"fashion_json", Data::list(std::vector<Data>(ids.begin(), ids.end()))}});
    }
    struct Answer {};
};

/// Before the login he counts as one of the first race.
int raceOf(const Data& lord) { return lord ? fashions[lord["fashion"].text()].lord_id : 1; }
// The default depends on the race, so it changes when the record names another figure.
int defaultAt(int site) { return fashion::defaultPiece(raceOf(lordInfo()), site); }
// A site without an entry in "dressOn" falls back to the default of his race, so callers needn't
// handle a bare site.
int wornAt(int site) { return static_cast<int>(lordInfo()["dressOn"][site].whole(defaultAt(site))); }

// The switch belongs to the suit, so the pieces of a suit come and go together.
bool isSwitchedOn(std::string_view piece) { return fashionSuits[fashions[piece].suit_id].if_mb_on; }

/// Nothing for a piece that he doesn't own.
Data recordOf(int id) {
    // The pieces are grouped by site, but the id alone is enough here: each site is searched until
    // one has it. The result still refers to the record, which is why setFashionStrengById() can
    // write through it.
    for (const Data& site : lordInfo()["dress"].values())
        if (const Data piece = site[id]) return piece;
    return {};
}

// Pieces without entries, of whatever kind, are booked as an empty map. The clone keeps the record
// apart from the caller's data.
void replace(const char* field, const Data& pieces) {
    Data present = lordInfo()[field];
    (pieces.size() ? pieces.clone() : Data::map()).updateTo(present);
}

}  // namespace

// --- His race, and what he wears

int LordDress::getLordFashionIndex() const { return raceOf(lordInfo()); }
std::string LordDress::getLordFashion() const { return text::of(getLordFashionIndex(), "001"); }
int LordDress::getLordDefaultSword() const { return defaultAt(fashionSite::weapon); }
int LordDress::getLordDefaultClothes() const { return defaultAt(fashionSite::clothes); }
int LordDress::getLordDefaultWing() const { return defaultAt(fashionSite::wing); }
int LordDress::getInitialLordDefaultSword() const { return getLordDefaultSword() - 1; }
int LordDress::getLordWeapon() const { return static_cast<int>(lordInfo()["weapon"].whole()); }

int LordDress::getLordFashionSword() const { return wornAt(fashionSite::weapon); }
int LordDress::getLordFashionClothes() const { return wornAt(fashionSite::clothes); }
int LordDress::getLordFashionWing() const { return wornAt(fashionSite::wing); }
// Compares with the entry itself and not with wornAt(), so a default that merely fills a bare site
// doesn't count as worn.
bool LordDress::getFashionIsWear(int id) const {
    return lordInfo()["dressOn"][fashions[id].site].asWhole() == id;
}

// --- What he owns

std::vector<int> LordDress::owned() const {
    std::vector<int> ids;
    // The ascending order of `sites` gives the result its order, on which getLordFashionSmall()
    // relies when it takes the first id.
    for (const auto& [site, field] : sites)
        for (const auto& [id, piece] : lordInfo()["dress"][site].entries())
            ids.push_back(static_cast<int>(text::toWhole(id).value_or(0)));
    return ids;
}

bool LordDress::bolHaveLordFashion(int id) const { return bool(recordOf(id)); }
int LordDress::getFashionStrengById(int id) const {
    return static_cast<int>(recordOf(id)["strength"].whole());
}

int LordDress::getLordFashionSmall() const {
    const std::vector<int> ids = owned();
    return ids.empty() ? 0 : ids.front();
}

// A piece adds its own row and the row of its level; a complete suit adds its row once on top. A
// piece at level 3, for example, brings fashions[id] and fashionLevels[3].
LordBonus LordDress::getAllAttrByFashion() const {
    LordBonus sum;
    const auto add = [&sum](const LordBonus& bonus) {
        for (const auto& [name, value] : lordAttributes) sum.*value += bonus.*value;
    };
    for (const int id : owned()) {
        add(fashions[id]);
        add(fashionLevels[getFashionStrengById(id)]);
    }
    for (const int suit : getFashionSuitNum()) add(fashionSuits[suit]);
    return sum;
}

bool LordDress::bolStrengFashion() const {
    for (const int id : owned())
        if (const int level = getFashionStrengById(id); level < fashions[id].intensify_limit)
            return gItemMgr->getItemById(fashionStone) >= fashionLevels[level + 1].FS2;
    return false;
}

// Names the first obstacle in a fixed order: owning the piece, its limit, the lord's level, the
// stones. The limit has to be checked before the row of the next level is read.
FashionStep LordDress::getNextStep(int id) const {
    if (!bolHaveLordFashion(id)) return FashionStep::Piece;
    const int level = getFashionStrengById(id);
    if (level >= fashions[id].intensify_limit) return FashionStep::HigherLimit;
    const FashionLevelRow& next = fashionLevels[level + 1];
    if (gLordMgr->getLordLv() < next.lord_lv) return FashionStep::LordLevel;
    return gItemMgr->getItemById(fashionStone) < next.FS2 ? FashionStep::Stones : FashionStep::Nothing;
}

std::optional<SaleTime> LordDress::saleOf(int id) { return SaleTime::of(fashions[id]); }

// --- Suits

int LordDress::getOneSuitNum(int suit) const {
    // Only the suit number is compared, so a piece counts whatever its site or race.
    return static_cast<int>(std::ranges::count(owned(), suit, [](int id) { return fashions[id].suit_id; }));
}

bool LordDress::bolHaveSuitFashion(int suit) const { return getOneSuitNum(suit) >= piecesOfSuit; }

std::vector<int> LordDress::getFashionSuitNum() const {
    std::vector<int> suits = fashion::getSuits();
    std::erase_if(suits, [this](int suit) { return !bolHaveSuitFashion(suit); });
    return suits;
}

// Of suits 1, 2, 3 and 4, a lord with a single piece of suit 4 gets 1, 2 and 4: the first two fill
// the list, and 3 fails the second condition.
std::vector<int> LordDress::getUnlockSuitDress() const {
    constexpr std::size_t alwaysListed = 2;
    std::vector<int> suits;
    for (const int suit : fashion::getSuits())
        if (suits.size() < alwaysListed || getOneSuitNum(suit) > 0) suits.push_back(suit);
    return suits;
}

std::vector<int> LordDress::getHasAndUnlockSuit() const {
    std::vector<int> suits = getUnlockSuitDress();
    // Keeps the list free of duplicates, since the earned suit or a limited one may already be
    // there through an owned piece.
    const auto offer = [&suits](int suit) {
        if (std::ranges::find(suits, suit) == suits.end()) suits.push_back(suit);
    };
    // Counting starts at 2 and goes up for each complete, unlimited suit after the first in the
    // list. With two such suits it is 4, then capped at the number of normal suits.
    int earned = 2;
    for (std::size_t i = 1; i < suits.size(); ++i)
        earned += !fashionSuits[suits[i]].whether_limit && bolHaveSuitFashion(suits[i]);
    if (const int normal = static_cast<int>(fashion::getNormalSuits().size()); normal > 0)
        offer(fashion::getNextNormalSuit(std::min(earned, normal)));
    // The weapon for his race stands for the whole suit when its sale is looked up.
    for (const int suit : fashion::getSpecialSuit())
        if (const auto sale =
                saleOf(fashion::getSuitFashion(suit, getLordFashionIndex(), fashionSite::weapon));
            sale && sale->isOpen())
            offer(suit);
    return suits;
}

// --- Requests

void LordDress::buyLordFashion(int id) {
    // The piece is put on before it is entered as owned. When "fashionNum" then changes, its
    // listeners already find the new piece in "dressOn".
    gNetwork->request(scope_, BuyLordFashion{{id}}, [this, id](const Reply<BuyLordFashion>& reply) {
        if (!reply) return;
        if (const auto& price = fashions[id].need_item; !price.empty())
            gItemMgr->removeItem(price.front().first, price.front().second);
        gLordMgr->setLordSword(reply.answer.sword);
        setFashionDressOnOnlyChangeLocal(id, false);
        setFashionNewDress(id);
    });
}

// The list has to name all sites, because the granted answer replaces the whole of "dressOn" with
// it.
void LordDress::setLordFashion(const std::vector<int>& ids, const std::optional<Undo>& undo) {
    requestGranted(scope_, SetLordFashion{ids}, [this, ids, undo] {
        gMusic->playEffect("click_Wear.mp3");
        setFashionDressOn(ids);
    });
}

void LordDress::intensifyFashion(int id) {
    gNetwork->request(scope_, IntensifyFashion{{id}}, [this, id](const Reply<IntensifyFashion>& reply) {
        if (!reply) return;
        gMusic->playEffect("fashion_up.mp3");
        // The answer brings no level, so the new one is counted from the record. It also picks the
        // row whose stones are taken from the bag.
        const int level = getFashionStrengById(id) + 1;
        setFashionStrengById(id, level);
        gItemMgr->removeItem(fashionStone, fashionLevels[level].FS2);
        gLordMgr->setLordSword(reply.answer.sword);
        strengthened(id);
    });
}

void LordDress::setFashionDressOnOnlyChangeLocal(int id, bool send) {
    std::vector<int> ids;
    // Fills the other sites with what is worn there now. For a new weapon the list is that weapon,
    // the present clothes and the present wings; without the last two, those sites would go back
    // to their defaults.
    for (const auto& [site, field] : sites) ids.push_back(site == fashions[id].site ? id : wornAt(site));
    if (send)
        setLordFashion(ids);
    else
        setFashionDressOn(ids);
}

// --- Booking

void LordDress::setFashionDressOn(const std::vector<int>& ids) {
    Data worn = Data::map();
    // An id without a site, such as 0, is skipped. If two ids share a site, the later one wins.
    for (const int id : ids)
        if (const int site = fashions[id].site) worn.set(text::of(site), text::of(id));
    takeDressOn(worn);
}

void LordDress::setFashionNewDress(int id) {
    // Taken before the piece is added, as the signal goes out only if the number of complete suits
    // has grown.
    const std::size_t suitsBefore = getFashionSuitNum().size();
    const std::string site = text::of(fashions[id].site);
    Data dress = lordInfo()["dress"];
    // The first piece of a site finds no map there yet.
    if (!dress[site].isContainer()) dress.set(site, Data::map());
    // A piece that he already owns keeps its level instead of falling back to 0.
    if (!bolHaveLordFashion(id)) dress[site].set(text::of(id), Data::map({{"strength", 0}}));
    recount();
    if (getFashionSuitNum().size() > suitsBefore) college_suit_fashion();
}

void LordDress::setFashionStrengById(int id, int level) {
    // Needs no recount(), since a level changes neither the counts nor what is worn. A piece that
    // he doesn't own is left alone.
    if (Data piece = recordOf(id); piece.isMap()) piece.set("strength", level);
}

void LordDress::takeDress(const Data& dress) {
    replace("dress", dress);
    // Has to come before recount(), or the counts would include pieces that are about to go.
    dropSwitchedOffSuits(lordInfo());
    recount();
}

void LordDress::takeDressOn(const Data& dressOn) {
    replace("dressOn", dressOn);
    recount();
}

// Works on the record it is given and takes the race from it too, so it doesn't depend on that
// record being the lord's current one.
void LordDress::dropSwitchedOffSuits(const Data& lord) {
    for (const auto& [site, field] : sites) {
        Data pieces = lord["dress"][site];
        for (const auto& [id, piece] : pieces.entries()) {
            if (!fashions.find(id)) log::warn("the lord owns an unknown fashion ", id);
            if (!isSwitchedOn(id)) pieces.set(id, {});
        }
        // What is worn is checked apart from what is owned. The default of his race takes the
        // place of a piece that goes.
        if (const Data worn = lord["dressOn"][site]; worn && !isSwitchedOn(worn.text()))
            lord["dressOn"].set(text::of(site), text::of(fashion::defaultPiece(raceOf(lord), site)));
    }
}

// Sets every derived field anew, so calling it again without a change gives the same values.
void LordDress::recount() const {
    Data lord = lordInfo();
    lord.set("fashionNum", getFashionNum());
    lord.set("suitNum", getFashionSuitNum().size());
    lord.set("openNewSuit", getUnlockSuitDress().size());
    for (const auto& [site, field] : sites) lord.set(field, wornAt(site));
}
