/*
 * Keeps a countdown in `gTimer` for each free summon and shows a sign on the building when a
 * summon can be had. `init` asks for the summon record, `follow` reads it and binds its later
 * changes, and both paths end in `wait`, which starts the timers and switches the sign. A tap on
 * the building or on the sign goes through `enter`.
 */
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/city/CityMgr.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/city/views/map/CityView.h"
#include "game/general/JobTimer.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/summon/SummonRecord.h"

#include <algorithm>

namespace {

struct FreeSummon {
    std::string_view field;  ///< of the record "summonInfo"
    const char* timer;
};
constexpr FreeSummon freeSummons[] = {{"free_normal", "COMMON_FREE_SUMMON_TIMER"},
                                      {"free_top", "TOP_FREE_SUMMON_TIMER"}};

}  // namespace

/// The tavern. It opens the summoning in place of a ring, and has a sign while a summon is free.
class SummonBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gQuestions->obey<TavernAnimation>(scope(), [this](const TavernAnimation& order) {
            roof_[static_cast<std::size_t>(order.kind)].show(order.plays);
        });
        // Without "lordInfo" the record is not asked for, so no countdown starts.
        if (!gUser->getModuleData("lordInfo")) return;
        gSummons->requestSummonView({scope(), [this](const Data& record) { follow(record); }});
    }

    void onNodeEvent(NodeEvent event) override {
        BuildingBase::onNodeEvent(event);
        if (event != NodeEvent::Exit || !gTimer) return;
        // The timers are known to `gTimer` by name and not by this node, so they are stopped here
        // by hand.
        for (const FreeSummon& summon : freeSummons) gTimer->stop(summon.timer);
    }

    void follow(const Data& record) {
        for (const FreeSummon& summon : freeSummons) {
            const Data free = record[summon.field];
            wait(summon, free["endTime"].number(), free["num"].whole() > 0);
            // `summon` may be held by reference, since it lies in the constant array `freeSummons`
            // and not on the stack.
            const auto onSummoned = [this, &summon](const auto&, const Data& next) {
                wait(summon, next["endTime"].number(), /*isFreeIfOver=*/true);
            };
            // The present value has just been handled with its count, so the binding skips it;
            // told again, it would bring the sign even at a count of 0.
            record.bind(scope(), summon.field, onSummoned, 0, Data::First::Skip);
        }
    }

    /// The end of a wait brings the sign whatever the record counts; it goes when both summons wait.
    void wait(const FreeSummon& summon, double endTime, bool isFreeIfOver) {
        startJobTimer({summon.timer, endTime}, scope(), [this] { free_.show(true); });
        const auto waits = [](const FreeSummon& one) { return gTimer->isRunning(one.timer); };
        // Asked after the new timer has started, so that it counts too. With one summon waiting
        // and the other not, the sign stays as it was.
        if (std::ranges::all_of(freeSummons, waits)) free_.show(false);
        if (!waits(summon) && isFreeIfOver) free_.show(true);
    }

    bool hasRing() const override { return false; }
    void onSelected() override { enter(); }
    void enter() {
        // The sign leads here without selecting this building, so another one may still be
        // selected.
        map().unselectAllBuildings();
        gCityMgr->openView(Summon{});
    }

    Marker free_{*this,
                 {.name = "freeSummon",
                  .sign = gLanguage->getNowLang() == "ru" ? "free_summon_ru.png" : "free_summon.png",
                  .action = [this] { enter(); },
                  .waitsForTap = true}};
    /// In the order of `TavernAnimation::Kind`.
    BuildingLoop roof_[3]{
        {*this, "summon_top_lightning", {.place = {0, 140}, .scale = scaleForPackage(), .interval = 0.1f}},
        {*this, "summon_top_thunder", {.place = {0, 140}, .scale = scaleForPackage(), .interval = 0.1f}},
        {*this, "summon_top_item", {.place = {5, 130}, .scale = scaleForPackage()}},
    };
};

static const BuildingClass<SummonBuilding> row{tavernId};
