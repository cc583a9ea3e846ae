/*
 * Books what happens to gems only once the server has granted it. Setting, taking out, composing
 * and forging each send a request from the manager's scope, and the answer's handler then changes
 * the bag and the piece's record. The queries read both afresh on every call, so no cached count
 * can go stale. The red tips are answered from these same queries, behind the level gate. Sockets
 * count from 1 in the `gem` field of a record, while kind indexes count from 0 and gem ids from
 * kind 1.
 */
#include "game/lord/gems/GemMgr.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/SessionStart.h"
#include "core/tables/ItemTable.h"
#include "game/city/CityTables.h"
#include "game/items/ItemShop.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemTables.h"
#include "game/redtips/RedTipChecks.h"
#include "game/vip/SvipTable.h"
#include "game/vip/VipMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>
#include <tuple>

namespace {

const ModuleRow<GemMgr> row{38, "GemMgr", "app.Mgr.GemMgr"};
const PlotEvent::Names<GEM_BUY_SUCCESS> events;

/// No dot for gems that the lord can't use yet.
void answerRedTips(const Scope& session) {
    // Static, so the handlers below can use it without a capture, long after this function has
    // returned.
    static constexpr auto isUnlocked = [] { return functions::bolUnlockByLordLv("GEM"); };
    gQuestions->answer<CanInsertGem>(
        session, [](const auto&) { return isUnlocked() && gGemMgr->checkHaveEquipCanInsertGem(); });
    gQuestions->answer<CanComposeGem>(
        session, [](const auto&) { return isUnlocked() && gGemMgr->checkHaveCanComposeGem(); });
    // A new level can pass the unlock gate, which changes both answers although neither the bag
    // nor the equipment has changed.
    gEvent->addTaskListener<LORD_LVUP>(session, [](const auto&) { checkGemData(); });
}
const SessionStart start("GemMgr", {answerRedTips});

struct GemSet {
    static constexpr auto action = "GemAction.gemSet";
    GemChange change;
    Data fields() const {
        Data fields = Data::map({{"type", int(change.key)}, {"equip_idu", change.idu}});
        // Emptying a whole piece names no gem and no socket. Setting GEM2_5 into socket 3, by
        // contrast, sends type 1, the piece, the gem and position 3.
        if (change.key == GemChange::TakeOutAll) return fields;
        fields.set("gem", change.id);
        fields.set("position", change.position);
        return fields;
    }
    struct Answer {};
};

struct GemCompose {
    static constexpr auto action = "GemAction.gemCompose";
    std::string id;
    int num = 0;
    Data fields() const { return Data::map({{"gemBef", id}, {"gemBefNum", num}}); }
    using Answer = Data;  ///< counts by gem
    static Data read(const Data& info) { return info["gemAft"]; }
};

struct DoForgingGem {
    static constexpr auto action = "BuildingAction.doForgingGem";
    EquipPiece piece;
    std::optional<int> target;
    Data fields() const {
        // Only a worn piece has a position, which follows from its item id; one from the bag sends
        // 0.
        const int position = piece.place == EquipPlace::Worn ? formatPosByEquipId(piece.id).position : 0;
        Data fields = Data::map({{"type", target ? 2 : 1},
                                 {"position", position},
                                 {"idu", piece.idu},
                                 {"where", int(piece.place)}});
        // A target turns the request into type 2 and adds the level to reach. Without one, type 1
        // asks for a single step.
        if (target) fields.set("lv", *target);
        return fields;
    }
    struct Answer {
        double consumed = 0;
        std::optional<std::int64_t> final_lv;
    };
    static Answer read(const Data& info) {
        // A missing `final_lv` stays empty here, and `forgeGem` then falls back on the level from
        // before the request.
        return {info["consume"][gem::forgingMaterial].number(), info["final_lv"].asWhole()};
    }
};

bool isGem(const std::string& item) { return items[item].type == ITEM_TYPE::GEM; }

/// Worn or in the bag; nothing for a piece that the lord doesn't have.
Data recordOf(const std::string& idu) {
    // The place has to be found first, as the record is looked up by piece and place together.
    // Code that writes tests the result before using it.
    const auto place = gLordMgr->equipment.getEquipWhereByIdu(idu);
    return place ? gLordMgr->equipment.findEquipByIdu(idu, *place) : Data();
}

/// An empty gem clears the socket. Sockets are written before the bag, whose change recounts the red tips.
void writeSocket(const std::string& idu, int socket, const std::string& gem) {
    Data piece = recordOf(idu);
    if (!piece) return;
    Data sockets = Data::map();  // the server may send a list, which can't have gaps
    for (const auto& [number, present] : piece["gem"].entries()) sockets.set(number, present);
    sockets.set(text::of(socket), gem.empty() ? Data() : Data(gem));
    // The new map replaces the whole field, so the other sockets keep their gems only because they
    // were copied above. A piece with a gem in socket 1 that gets another in socket 3 ends up with
    // the keys 1 and 3.
    piece.set("gem", sockets);
}

// The caller passes the gem's id, because the socket no longer tells it once the first line has
// run.
void takeOut(const std::string& idu, int socket, const std::string& gem) {
    writeSocket(idu, socket, {});
    gItemMgr->addItem(gem, 1);
}

const SvipEffect& svipEffect() { return svipLevelAt(gVipMgr->getSvipLv()).effect; }

}  // namespace

// --- Gems in the bag

std::vector<GemMgr::Held> GemMgr::gemNumGet() const {
    std::vector<Held> held;
    for (const auto& [id, count] : gItemMgr->bag().entries())
        if (isGem(id)) held.push_back({id, getNum(id)});
    // Gems with an equal `sort` stay in the order of the bag.
    std::ranges::stable_sort(held, {}, [](const Held& gem) { return items[gem.id].sort; });
    return held;
}

// Works for any item, not just gems: `checkCanForge` counts the forging material with it.
int GemMgr::getNum(const std::string& id) const { return int(gItemMgr->getItemById(id)); }

int GemMgr::getLvGemNum(int level, std::optional<int> kindIndex) const {
    // Level 5 of kind index 1 is made from GEM2_4, so 11 of those give 11 / 4 = 2. The level must
    // be 2 or more, since level 1 would ask for a gem of level 0. A negative count is raised to 0
    // before the division.
    if (kindIndex) return std::max(getNum(gem::idOf(*kindIndex + 1, level - 1)), 0) / gem::perCompose;
    int sum = 0;
    // Each kind is rounded down by itself, as kinds can't be mixed: three gems of one kind and
    // three of another give 0, not 1.
    for (int index = 0; index < gem::countedKinds; ++index) sum += getLvGemNum(level, index);
    return sum;
}

void GemMgr::followBag(const Scope& owner, Then changed) const {
    // Changes to other items end here, so a listener doesn't redraw for them. It isn't told which
    // id changed and has to read its counts again.
    gItemMgr->bag().bindUpdate(owner, [changed = std::move(changed)](const std::string& id, const Data&) {
        if (isGem(id) || id == gem::forgingMaterial) changed();
    });
}

// --- Pieces

std::vector<EquipPiece> GemMgr::pieces() const {
    std::vector<EquipPiece> all;
    for (const EquipPlace place : {EquipPlace::Worn, EquipPlace::Bag})
        for (EquipPiece& piece : gLordMgr->equipment.pieces(place))
            if (!isSpecialEquip(piece.id)) all.push_back(std::move(piece));
    // The strengthening is negated to put the highest first: of two pieces alike in place and
    // `sort`, 12 and 8 compare as -12 and -8.
    std::ranges::stable_sort(all, {}, [](const EquipPiece& piece) {
        return std::tuple(piece.place, items[piece.id].sort, -piece.streng);
    });
    return all;
}

std::map<int, std::string> GemMgr::getInsertData(const std::string& idu) const {
    std::map<int, std::string> inlaid;
    const Data sockets = recordOf(idu)["gem"];
    // Empty sockets are left out, so the size of the map is the number of inlaid gems.
    // `checkCanInsertGem` relies on that.
    for (int socket = 1; socket <= gem::sockets; ++socket)
        if (const std::string gem = sockets[socket].text(); !gem.empty()) inlaid[socket] = gem;
    return inlaid;
}

int GemMgr::nextSocket(const std::string& idu) const {
    const auto inlaid = getInsertData(idu);
    // With gems in sockets 1 and 3 this gives 2. Whether that socket is open is checked later, in
    // `gemInsertView`.
    for (int socket = 1; socket <= gem::sockets; ++socket)
        if (!inlaid.contains(socket)) return socket;
    return 1;
}

// --- What the player could do

bool GemMgr::checkCanInsertGem(const std::string& idu, const std::string& equipId) const {
    // Compares numbers, not positions: two gems in a piece with three open sockets leave room for
    // one. `ssize` keeps the comparison signed.
    return std::ssize(getInsertData(idu)) < getCanSetGemNum(equipId);
}

bool GemMgr::checkHaveEquipCanInsertGem() const {
    return std::ranges::any_of(
        pieces(), [this](const EquipPiece& piece) { return checkCanInsertGem(piece.idu, piece.id); });
}

bool GemMgr::checkHaveCanComposeGem() const {
    // Starts at 2 because nothing is composed into level 1.
    for (int level = 2; level <= gem::topLevel; ++level)
        if (getLvGemNum(level) > 0) return true;
    return false;
}

bool GemMgr::checkCanForge() const {
    // The material is checked first, so without any the pieces aren't gathered and sorted.
    return getNum(gem::forgingMaterial) > 0 && std::ranges::any_of(pieces(), [](const EquipPiece& piece) {
               return piece.gem_s < gem::topForgingLevel;
           });
}

// --- Requests

void GemMgr::gemInsertView(const GemChange& change, const Scope& owner, Then done) {
    const auto piece = gLordMgr->equipment.find(change.idu);
    if (!piece) return;
    // `TakeOutAll` carries no position, so it skips this check. For the other two a closed socket
    // is answered with the quality level it needs, and no request goes out.
    if (change.key != GemChange::TakeOutAll && !isSocketOpen(piece->id, change.position))
        return showMsg(describeClosedSocket(change.position));
    // The manager's own scope lets the answer be booked after the screen has closed; `asker`
    // guards only `done`. The capture copies `change`, as the caller's object may be gone by then.
    requestGranted(scope(), GemSet{change}, [=, this, asker = owner.watch()] {
        if (change.key == GemChange::Set) {
            writeSocket(change.idu, change.position, change.id);
            gItemMgr->removeItem(change.id, 1);
        } else if (change.key == GemChange::TakeOut) {
            takeOut(change.idu, change.position, change.id);
        } else {
            // The loop runs over a map built beforehand, so clearing the sockets doesn't disturb
            // it.
            for (const auto& [socket, gem] : getInsertData(change.idu)) takeOut(change.idu, socket, gem);
        }
        gLordMgr->updateLordInfo();  // for his rating and his buffs
        if (asker) done();
    });
}

void GemMgr::composeGem(const std::string& id, int num, const Scope& owner, Then done) {
    // Four GEM2_4 for each GEM2_5: making two sends `num` 8, and 8 leave the bag. What comes in is
    // what the answer lists, not a count worked out here.
    requestGranted(scope(), GemCompose{id, num}, [=, asker = owner.watch()](const auto& answer) {
        gItemMgr->removeItem(id, num);
        for (const auto& [made, count] : answer.entries()) gItemMgr->addItem(made, count.number());
        if (asker) done();
    });
}

void GemMgr::openShop() const {
    const BuyUnlockRow& gate = buyUnlocks[int(ITEM_TYPE::GEM)];
    // A lord exactly at the gate's level may buy.
    if (gLordMgr->getLordLv() < gate.lv) return showMsg(_T(gate.tip, "lv", gate.lv));
    openView(GemBuy{});
}

void GemMgr::buyBoxes(std::map<std::string, int> counts, const Scope& owner, Then done) {
    // Works on its own copy of the counts: 3 of one box and 0 of another leave one entry, and all
    // zeros leave none.
    std::erase_if(counts, [](const auto& box) { return box.second == 0; });
    if (counts.empty()) return;
    gItemShop->buyItemFormShopByJson(counts, [=, asker = owner.watch()](const ItemShop::Counts&) {
        if (asker) done();
        checkGemData();
    });
}

void GemMgr::forgeGem(const std::string& idu, std::optional<int> target, const Scope& owner,
                      std::function<void(int)> done) {
    const auto piece = gLordMgr->equipment.find(idu);
    if (!piece) return;
    // `piece` is a copy from before the request, so it still knows the old level when the answer
    // comes. A refused reply changes nothing here.
    const auto book = [=, asker = owner.watch()](const Reply<DoForgingGem>& reply) {
        if (!isGranted(reply)) return;
        const int level = int(reply.answer.final_lv.value_or(piece->gem_s));
        // The amount comes from the answer, since a run towards a target takes as many steps as it
        // needs.
        gItemMgr->removeItem(gem::forgingMaterial, reply.answer.consumed);
        // Looked up again, because the piece may have moved or gone while the request was under
        // way.
        if (Data record = recordOf(idu)) record.set("gem_s", level);
        gLordMgr->updateLordInfo();
        if (asker) done(level);
    };
    gNetwork->request(scope(), DoForgingGem{*piece, target}, book);
}

double GemMgr::getForgeChance(int level) const {
    // The row belongs to the level that the step reaches. With a `success_lv` of 3, the steps from
    // 0, 1 and 2 are certain, and the one from 3 reads row 4.
    return level < svipEffect().success_lv ? 1 : forgingLevels[level + 1].probability;
}

int GemMgr::getForgeFloor() const { return svipEffect().Bottom_lv; }
