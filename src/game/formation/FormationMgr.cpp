/*
 * Caches one formation store for each proxy type, fetched on the first demand and then updated by
 * saves. A line-up gets in by two ways, a save request of its own or a battle start that carries
 * it, and both end in `takeSaved`, which brings the lord's power, the store and the heroes up to
 * date before it tells the listeners. Soldier stocks are only read here and handed on, and
 * `supplyChanged` reports when they move.
 */
#include "game/formation/FormationMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/army/parade/CityTroopsMessages.h"
#include "game/formation/FormationMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"

#include <utility>

namespace {

using Proxy = FORMATION_PROXY_TYPE;

const ModuleRow<FormationMgr> row{7, "formationMgr", "app.battle.formation.FormationMgr"};
const PlotEvent::Names<EVENT_PERSET_FMT_CHANGE, FormationMoveEnd_1, FormationMoveEnd_2> names;

/// With this main task the server changes the presets by itself.
constexpr const char* taskThatChangesPresets = "MQ_20";

/// Whose heroes a screen edits, and where a save of that type puts them.
struct HeroSource {
    FMT_SCENE_TYPE scene;
    Proxy proxy;
    HeroMode mode;
};
// Screens read their heroes by `scene`, while saves write them back by `proxy`. The world boss
// kind has the scene `NOR` but a proxy without a row, so it edits the own heroes and its saves
// write to no copy.
constexpr HeroSource heroSources[] = {
    {FMT_SCENE_TYPE::NOR, Proxy::PRESET, HeroMode::Own},
    {FMT_SCENE_TYPE::ARENA, Proxy::ARENA, HeroMode::Arena},
    {FMT_SCENE_TYPE::CITY_WALL, Proxy::DEFENCE, HeroMode::Defence},
    {FMT_SCENE_TYPE::ANCIENT_EP_S, Proxy::ANCIENT_EP, HeroMode::AncientEp},
};

void updateHero(Proxy type, const Data& fields) {
    for (const HeroSource& source : heroSources)
        if (source.proxy == type) gHeroMgr->copies.updateHeroData(source.mode, fields);
}

bool showsSaveTip(const FormationKind& kind) { return kind.function != FMT_FUNC_TYPE::PREWAR; }

}  // namespace

void FormationMgr::init() {
    // The presets in the cache are outdated once this task is complete; without them the next
    // reader fetches the server's version.
    gEvent->addTaskListener<TaskComplete>(scope(), [this](const TaskComplete& complete) {
        if (complete.task == taskThatChangesPresets) clearCash(Proxy::PRESET);
    });
    gEvent->addTaskListener<SetLordSword>(scope(), [this](const SetLordSword&) { ++swordsTold_; });
    _GPHC<HBarracksCommand>()->changed.connect(scope(), [this] { supplyChanged(); });
}

// --- The stores

void FormationMgr::requestFormationView(Proxy type, StoreWanted wanted) {
    if (const FormationStore* store = findStore(type)) return wanted(*store);
    // Has to be asked before the next line, where `operator[]` creates the entry.
    const bool isUnderWay = waiting_.contains(type);
    waiting_[type].push_back(std::move(wanted));
    if (isUnderWay) return;

    const auto answered = [this, type](const Reply<ViewFormation>& reply) {
        // The waiting callers are taken out before the refusal is checked. An entry left behind
        // would make later callers queue up behind a request that has already ended.
        const std::vector<StoreWanted> waiting = std::move(waiting_.extract(type).mapped());
        if (!isGranted(reply)) return;
        takeStore(type, reply.answer);
        // The callbacks get the reply's store and not the cached one, so the reference holds even
        // if one of them clears the cache.
        for (const StoreWanted& each : waiting) each(reply.answer.store);
    };
    gNetwork->request(scope(), ViewFormation{type}, answered, {.hearsFailure = true});
}

// Also passes on the expedition's heroes, and does so before the waiting callers run, so that they
// find store and heroes in step.
void FormationMgr::takeStore(Proxy type, const ViewFormation::Answer& answer) {
    stores_[type] = answer.store;
    if (type == Proxy::ANCIENT_EP)
        gHeroMgr->copies.handleAncientEpHeroData(answer.theme_expedition_herolist, answer.formation);
}

// The pointer stays valid while other stores come and go, but not after `clearCash` has dropped
// this one.
FormationStore* FormationMgr::findStore(Proxy type) {
    const auto found = stores_.find(type);
    return found != stores_.end() ? &found->second : nullptr;
}

void FormationMgr::clearCash(std::optional<Proxy> type) {
    std::erase_if(stores_, [&](const auto& entry) { return !type || entry.first == type; });
}

HeroRecords FormationMgr::getHeroDataByFType(const FormationKind& kind) const {
    for (const HeroSource& source : heroSources)
        if (source.scene == kind.scene) return gHeroMgr->copies.all(source.mode);
    return {};
}

// Does not fetch anything: the expedition's stock counts as 0 until its store has been loaded.
SoldierSupply FormationMgr::getSoldierSupply() const {
    const auto expedition = stores_.find(Proxy::ANCIENT_EP);
    return {.barracks = _GPHC<HBarracksCommand>()->getData().soldierData,
            .expedition = expedition != stores_.end() ? expedition->second.soldier_num : 0};
}

// --- Saving

void FormationMgr::requestSetFormation(const FormationKind& kind, LineUp lineUp) {
    const SetFormation request{.type = lineUp.type,
                               .form = kind.sentForm.value_or(lineUp.form),
                               .form_json = lineUp.formJson(),
                               .s_hp = kind.s_hp};
    // `request` is complete by now, so the line-up can be moved into the callback. The counter is
    // captured at sending, for `takeSaved` to compare.
    gNetwork->request(scope(), request,
                      [this, lineUp = std::move(lineUp), tip = showsSaveTip(kind),
                       swords = swordsTold_](const Reply<SetFormation>& reply) {
                          if (isGranted(reply)) takeSaved(lineUp, reply.answer.formation, tip, swords);
                      });
}

// The counter is read now and not when the result is called, which is why this must run as the
// battle request leaves. No formations are answered here, so the line-up's own order goes into the
// store.
std::function<void()> FormationMgr::mirrorOf(const FormationKind& kind, LineUp lineUp) {
    return Scoped<>(scope(), [this, lineUp = std::move(lineUp), tip = showsSaveTip(kind),
                              swords = swordsTold_] { takeSaved(lineUp, {}, tip, swords); });
}

void FormationMgr::takeSaved(LineUp lineUp, const Formations& answered, bool showTip, int swordsBefore) {
    const bool isPreset = lineUp.type == Proxy::PRESET;
    // The sum of the heroes' power is only a stand-by for the server's figure. If the counter was
    // 4 at sending and is 5 now, the server has told the power meanwhile, and its value stays.
    if (isPreset && lineUp.form == formation::defaultPreset && swordsTold_ == swordsBefore)
        gLordMgr->setLordSword(lineUp.sword());

    // The server's order wins over the one sent, both in the store and for those who hear `saved`.
    if (answered.contains(lineUp.form)) lineUp.order = answered.at(lineUp.form);
    // Without a fetched store none is created: one with just this form would pass for complete,
    // and the other forms would never be requested.
    if (FormationStore* store = findStore(lineUp.type)) {
        for (const auto& [form, order] : answered) store->formation[form] = order;
        store->formation[lineUp.form] = lineUp.order;
    }
    // Covers the heroes that were sent, whatever order was answered. A hero without a soldier type
    // gets the text "null".
    for (const auto& [id, hero] : lineUp.heroes)
        updateHero(lineUp.type, Data::map({{"idu", id},
                                           {"soldier_id", hero.soldier_id.value_or("null")},
                                           {"soldier_num", hero.soldier_num},
                                           {"hero_pos", hero.hero_pos}}));
    // Comes after store and heroes are written, so that listeners can read both anew.
    saved(lineUp);
    tell(ApplyHeros{});
    if (showTip) showMsg("word_saveComplete");
    if (isPreset) gEvent->dispatchTaskEvent(EVENT_PERSET_FMT_CHANGE{lineUp.form});
}

void FormationMgr::requestSetHeroData(Proxy type, SetHero request) {
    gNetwork->request(scope(), std::move(request), [type](const Reply<SetHero>& reply) {
        if (isGranted(reply)) updateHero(type, reply.answer.hero);
    });
}

// --- Others

void FormationMgr::requestEnemyFormationViewData(ViewEnemyFormation request,
                                                 Scoped<const EnemyFormation&> arrived) {
    gNetwork->request(scope(), request,
                      [arrived = std::move(arrived)](const Reply<ViewEnemyFormation>& reply) {
                          if (isGranted(reply)) arrived(reply.answer);
                      });
}

void FormationMgr::requestBuySoldier(int num, Scoped<> bought) {
    gNetwork->request(scope(), BuyExpeditionSoldiers{num},
                      [this, bought = std::move(bought)](const Reply<BuyExpeditionSoldiers>& reply) {
                          if (!isGranted(reply)) return;
                          // If the store has been dropped meanwhile, there is nothing to add to;
                          // the next fetch brings the stock.
                          if (FormationStore* store = findStore(Proxy::ANCIENT_EP))
                              store->soldier_num += reply.answer.add_num;
                          // Goes out before `bought`, so that the buyer's callback runs after the
                          // listeners have heard of the new stock.
                          supplyChanged();
                          bought();
                      });
}
