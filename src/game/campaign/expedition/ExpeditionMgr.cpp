/*
 * Opens the coin stores and carries the state of the ancient expedition between the server, the
 * formation and the heroes. The view data are fetched whole and then amended here by opened boxes,
 * bought soldiers and won battles. `refreshFormation` passes them on to the formation store and
 * the hero copies, and does nothing until both the store and the view data exist.
 */
#include "game/campaign/expedition/ExpeditionMgr.h"

#include "core/tables/Counts.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/expedition/ShopKinds.h"
#include "game/formation/FormationMgr.h"
#include "game/hero/HeroMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/rewards/RewardMessages.h"

namespace {

const ModuleRow<ExpeditionMgr> row{23, "ExpeditionMgr", "app.Mgr.ExpeditionMgr"};

struct ThemeView {
    static constexpr auto action = "AttackExpeditionAction.themeView";
    using Answer = AncientEpViewData;
    static Answer read(const Data& info) { return Answer::read(info); }
};

struct ThemeOpenBox {
    static constexpr auto action = "AttackExpeditionAction.themeOpenBox";
    using Answer = std::optional<Amounts<double>>;
    static Answer read(const Data& info) {
        // A missing list gives no value instead of an empty reward, which lets the caller tell the
        // two apart and fall back on the table.
        return info["reward_list"] ? Answer(readDrops(info["reward_list"])) : std::nullopt;
    }
};

FormationStore* findFormationStore() { return gFormationMgr->findStore(FORMATION_PROXY_TYPE::ANCIENT_EP); }

}  // namespace

void ExpeditionMgr::requestShowExpeditionShop(ShOPTYPE kind) {
    // The screen opens from the callback, when the shop has already taken its goods and coins. A
    // refused view opens nothing.
    shop(kind).view({scope(), [this, kind] {
                         if (shopKind(kind).opensScreen) openView(ExpeditionShopScreen{kind});
                     }});
}

// --- The ancient expedition

const Amounts<double>& ExpeditionMgr::getAncientStageRwdInfo(int stage) {
    return themeactivity_expedition_formation::getConfigById(stage).must_reward;
}

void ExpeditionMgr::requestAncientViewData(Scoped<> arrived) {
    requestGranted(scope(), ThemeView{}, [this, arrived](const auto& answer) {
        viewData_ = answer;
        // Must be set before `refreshFormation`, which returns early without it. `changed` follows
        // both, so its listeners find the formation already matched to the new data.
        hasViewData_ = true;
        refreshFormation();
        changed();
        arrived();
    });
}

/// The items themselves come with the answer's shared updates, whose bare flight of icons gives way to the
/// pop-up.
void ExpeditionMgr::requestOpenAncientRwdBox(int stage) {
    requestGranted(scope(), ThemeOpenBox{}, [this, stage](const auto& answer) {
        // The box is marked as taken here, without fetching the view data again.
        viewData_.open_box[stage] = GiftState::Taken;
        changed();
        // The server's own list takes precedence over the stage's `must_reward`. If the chosen one
        // is empty, no pop-up opens.
        const Data rewards = countsOf(answer.value_or(getAncientStageRwdInfo(stage)));
        if (rewards.size() > 0) openView(GainReward{rewards});
    });
}

/// The view data follow, or the next `refreshFormation` would take the soldiers away again.
void ExpeditionMgr::buySoldiers(int count, Scoped<> bought) {
    gFormationMgr->requestBuySoldier(count, {scope(), [this, bought] {
                                                 if (const FormationStore* store = findFormationStore())
                                                     viewData_.soldier_num = store->soldier_num;
                                                 bought();
                                             }});
}

void ExpeditionMgr::handleAttackAEpCallback(const Data& info, std::optional<int> index) {
    // A battle that was not won leaves the progress as it is and raises no signal.
    if (info["win"].whole() != int(BATTLE_CAMP::WE)) return;
    // `index` is the stage just won; without it, the current `pass` counts as that stage. Index 4
    // gives 5, and so does no index while `pass` is 4.
    viewData_.pass = index.value_or(viewData_.pass) + 1;
    changed();
}

void ExpeditionMgr::refreshFormation() const {
    FormationStore* store = findFormationStore();
    if (!store || !hasViewData_) return;
    store->soldier_num = viewData_.soldier_num;

    const int form = formationKind(FORMATION_TYPE::eAncientEpPre).form;
    FormationOrder& order = store->formation[form];
    // The fallen must leave the order before the places are built from it, or their copies would
    // still be given a place.
    std::erase_if(order, [this](const auto& entry) { return viewData_.hasFallen(entry.second); });
    Data places = Data::map();
    // The order leads from place to hero, but the hero copies are given the reverse: {1: a, 4: b}
    // becomes {a: 1, b: 4}, stored as `order` under the number of the form.
    for (const auto& [place, hero] : order) places.set(hero, place);
    gHeroMgr->copies.handleAncientEpHeroData(
        viewData_.hero_list, Data::map({{std::to_string(form), Data::map({{"order", places}})}}));
}
