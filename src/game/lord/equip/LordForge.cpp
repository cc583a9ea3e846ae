/*
 * Sends the forge's three requests and brings the lord's equipment, the bag and the cool-down into
 * line with the answers. A forging goes from `doForging` to `strengthen` or `advance`, which write
 * the piece's record and then signal the result to the views. `setCoolDown` writes the end time
 * and the lock, and runs the timer that lifts the lock when the time is over. The checks and
 * prices further down only read that state.
 */
#include "game/lord/equip/LordForge.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/FunctionUnlock.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "game/redtips/RedTipChecks.h"
#include "game/task/TaskMessages.h"

#include "game/vip/VipMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>

/// What the forge's answers tell. The request client takes their "money".
struct ForgeAnswer {
    std::optional<double> cd;  ///< seconds
    // True locks the forge; only a whole 1 from the server counts as true.
    bool clean = false;
    std::optional<std::int64_t> sword;
    bool hasMoney = false;
};

namespace {

constexpr const char* coolDownTimer = "FORGING_ST_CD_TIMER";

struct ForgeAction {
    using Answer = ForgeAnswer;
    static Answer read(const Data& info) {
        return {info["cd"].asNumber(), info["clean"].whole() == 1, info["sword"].asWhole(),
                info.has("money")};
    }
};
struct ForgingView : ForgeAction {
    static constexpr auto action = "BuildingAction.forgingView";
};
struct DelForgingCd : ForgeAction {
    static constexpr auto action = "BuildingAction.delForgingCd";
};
struct DoForging : ForgeAction {
    static constexpr auto action = "BuildingAction.doForging";
    EquipPiece piece;
    ForgeType type{};
    bool in_up = false;
    Data fields() const {
        Data fields = Data::map({{"equip_idu", piece.idu}, {"type", type}, {"where", piece.place}});
        // An advance of a piece that isn't worn goes out without a position.
        if (type == ForgeType::Strengthen || piece.place == EquipPlace::Worn)
            fields.set("position", formatPosByEquipId(piece.id).position);
        if (in_up) fields.set("in_up", 1);
        return fields;
    }
};

bool hasNoCoolDown() { return gVipMgr->getVipEffect("non_eq_intensify_cool_time") == 1.0; }

bool isInBag(const Amounts<int>& needed) { return !LordForge::firstLacking(needed); }

/// At most what is there: diamonds may have paid for the rest.
void takeFromBag(const Amounts<int>& needed) {
    for (const auto& [item, count] : needed) gItemMgr->removeItem(item, count);
}

// Finds the live record, so that a `set` on it reaches the row bound to it in `ForgeList`. The
// place must still be the piece's own, so take the piece fresh from `find`.
Data recordOf(const EquipPiece& piece) { return gLordMgr->equipment.findEquipByIdu(piece.idu, piece.place); }

}  // namespace

void LordForge::forgingView(const std::string& idu, ForgeType tab) {
    gNetwork->request(scope_, ForgingView{}, [this, idu, tab](const Reply<ForgingView>& reply) {
        if (!reply) return;
        // Set before the view opens, which can then read the new state at once.
        setCoolDown(reply.answer.cd.value_or(0), reply.answer.clean);
        gLordMgr->openView(ForgingHouse{tab, idu});
    });
}

void LordForge::doForging(const std::string& idu, ForgeType type, bool in_up) {
    const auto asked = gLordMgr->equipment.find(idu);
    if (!asked) return;
    // The empty braces fill the `ForgeAction` base of the aggregate.
    gNetwork->request(scope_, DoForging{{}, *asked, type, in_up},
                      [this, idu, type](const Reply<DoForging>& reply) {
                          // Looked up again, since its level and place may have changed while the
                          // request was under way.
                          const auto piece = gLordMgr->equipment.find(idu);
                          if (!reply || !piece) return;
                          gMusic->playEffect("click_B22_strengthen.mp3");
                          gLordMgr->setLordSword(reply.answer.sword);
                          if (type == ForgeType::Strengthen)
                              strengthen(*piece, reply.answer);
                          else
                              advance(*piece);
                          createAnimateStreng(type, idu);
                          checkCanAdvanceEquip();
                      });
}

void LordForge::strengthen(const EquipPiece& piece, const ForgeAnswer& answer) {
    gEvent->dispatchTaskEvent(STRENG_EQUIP{});
    const StrengthenStep step = nextStrengthenStep(piece.id, piece.streng).value_or(StrengthenStep{});
    const int level = piece.streng + 1;
    // Set before `setCoolDown`, whose `coolDownChanged` makes listeners read the limit. At that
    // signal the level and the bag are still the old ones.
    timeLimit_ = step.time_limit;
    // Without a `cd` from the server the step's time is added to what is left: 40 s left and a
    // `cool_time` of 60 give 100.
    setCoolDown(answer.cd.value_or(secondsLeft() + step.cool_time), answer.clean);
    recordOf(piece).set("streng", level);
    takeFromBag(step.need_item);

    forging_finish_streng({hasNoCoolDown() ? 0 : step.cool_time, step.time_limit, level});
    eqStrengLvUp();
    gEvent->dispatchTaskEvent(EQ_STRENG_LVUP{});
    forging_clean_time(answer.clean);
    showMsg(_T("forging_grade", level));
}

void LordForge::advance(const EquipPiece& piece) {
    // Looked up under the old id, before the record gets the new one; its materials are still
    // needed after that.
    const EquipAdvanceRow& row = equipAdvances[piece.id];
    if (!row.advance_eq_id.empty()) recordOf(piece).set("id", row.advance_eq_id);
    gLordMgr->equipment.updateEquipList();
    takeFromBag(row.need_item);
    eqQualityLvUp();
    gEvent->dispatchTaskEvent(EQ_QUALITY_LVUP{});
}

void LordForge::delForgingCd(double price) {
    gNetwork->request(scope_, DelForgingCd{}, [this, price](const Reply<DelForgingCd>& reply) {
        if (!reply) return;
        // With money in the answer the request client sees to the balance; taking the price here
        // as well would charge twice.
        if (!reply.answer.hasMoney) gItemMgr->addMoney("D", -price);
        setCoolDown(0, false);
        del_forging_time();
    });
}

// --- What the player could do

std::optional<std::string> LordForge::firstLacking(const Amounts<int>& needed) {
    for (const auto& [item, count] : needed)
        if (gItemMgr->getItemById(item) < count) return item;
    return {};
}

bool LordForge::canLvUpOrStreng(ForgeType type, const EquipPiece& piece) const {
    if (type == ForgeType::Advance) {
        const EquipAdvanceRow& row = equipAdvances[piece.id];
        // A row whose `lord_lv` is 0 offers no advance, whatever the lord's level.
        return row.lord_lv > 0 && row.lord_lv <= gLordMgr->getLordLv() && isInBag(row.need_item);
    }
    const auto step = nextStrengthenStep(piece.streng);
    return piece.streng < getLordLimitById(piece.id) && step && isInBag(step->need_item) &&
           gUser->checkItem("G", step->consume_g);
}

bool LordForge::canStrengthen(const EquipPiece& piece) const {
    return canLvUpOrStreng(ForgeType::Strengthen, piece) && functions::bolUnlockByLordLv("INTENSIFY");
}

std::string LordForge::advanceablePiece() const {
    for (const EquipPlace place : {EquipPlace::Worn, EquipPlace::Bag})
        for (const EquipPiece& piece : gLordMgr->equipment.pieces(place))
            if (canLvUpOrStreng(ForgeType::Advance, piece)) return piece.idu;
    return {};
}

// --- The cool-down

double LordForge::secondsLeft() const { return std::max(0.0, endTime_ - getServerTime()); }

LordForge::CoolDown LordForge::getForgingStCd() const {
    if (hasNoCoolDown()) return {.time_limit = timeLimit_};
    // Rounded up, so 0.2 s left still reads 1, and 0 means that the time is over.
    return {static_cast<int>(std::ceil(secondsLeft())), timeLimit_, isLocked_};
}

// The division rounds up: 60 s give 119 / 60 = 1, 61 s give 120 / 60 = 2. No time left gives 0,
// which `max` lifts to 1.
int LordForge::clearingPrice() const { return std::max(1, (getForgingStCd().time + 59) / 60); }

// Stores an end on the server's clock, so the time left needs no counting down. With no seconds
// but `clean` true the lock stands without a timer, until the next call.
void LordForge::setCoolDown(double seconds, bool clean) {
    endTime_ = getServerTime() + seconds;
    isLocked_ = clean;
    if (seconds <= 0)
        gTimer->stop(coolDownTimer);
    else
        gTimer->start(coolDownTimer, {}, scope_, [this](const auto&) {
            if (secondsLeft() > 0) return coolDownChanged();
            // Lifts the lock too; this inner call takes the stop branch and sends
            // `coolDownChanged` itself.
            setCoolDown(0, false);
        });
    coolDownChanged();
}
