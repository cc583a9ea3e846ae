/*
 * Keeps the on and off states of red dots in one Data map and works them out by putting questions
 * to other modules. A key holds either a plain number or a map with a state for each thing, and
 * isOn reads both. Entering the city runs a broad round of checks once; other events, bag changes
 * and direct calls refresh single parts through updateRedDotState. Some checks leave the old
 * states alone when there is no answer; those made with says treat that as off.
 */
#include "game/redtips/RedDotMgr.h"

#include "base/Text.h"
#include "core/LorwickConfig.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/arena/ArenaMessages.h"
#include "game/campaign/CampaignMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/gems/GemMessages.h"

#include <utility>

namespace {

OwnHeroes::Answer ownHeroes() { return ask(OwnHeroes{}).value_or(OwnHeroes::Answer{}); }

// A plain state is on only at exactly 1; a container is on as soon as one of its values is, so {a:
// 0, b: 1} is on and an empty one is off.
bool isOn(const Data& state) {
    if (!state.isContainer()) return state.whole() == 1;
    for (const Data& thing : state.values())
        if (isOn(thing)) return true;
    return false;
}

template <class Question>
bool says(const Question& question) {
    return ask(question).value_or(false);
}

}  // namespace

void RedDotMgr::init() {
    gEvent->addTaskListener<EnterCity>(scope(), [this](const EnterCity&) { doCheck(); });
    gEvent->addTaskListener<LORD_LVUP>(scope(), [this](const LORD_LVUP&) { checkMount(); });
    gEvent->addTaskListener<ArenaAdmired>(scope(), [this](const ArenaAdmired&) { checkArenas(); });
}

/// Whoever waits for this module waits for ever.
void RedDotMgr::onLogin(const LoginData&, Done done) { login_ = std::move(done); }

void RedDotMgr::doCheck() {
    // Marked before the checks run, so each later EnterCity returns here.
    if (std::exchange(hasChecked_, true)) return;
    checkHeroes();
    checkLord();
    tell(CheckAllChapterRewards{});
    tell(ReloadDungeonRewards{});
    checkArenas();
}

void RedDotMgr::checkArenas() {
    updateRedDotState(RED_DOT::ARENA_ADMIRED, says(WasAdmired{false}));
    updateRedDotState(RED_DOT::CROSS_ARENA_ADMIRED, says(WasAdmired{true}));
}

void RedDotMgr::updateRedDotState(const std::string& id, bool on, const std::string& extId) {
    if (id.empty()) return;
    // A plain state replaces the whole map of things that the key may have had.
    if (extId.empty()) return states_.set(id, int(on));
    getBindData(id).set(extId, int(on));
}

bool RedDotMgr::getRedDotState(const std::string& id, const std::string& extId) const {
    return isOn(extId.empty() ? states_[id] : states_[id][extId]);
}

Data RedDotMgr::getBindData(const std::string& id) {
    // A key that is unset or holds a plain number becomes an empty map first, which drops that
    // number.
    if (!states_[id].isContainer()) states_.set(id, Data::map());
    return states_[id];
}

// --- Heroes

void RedDotMgr::checkHeroes() {
    // The bag entries are filtered down to type HS, for which the answers name the hero they
    // concern.
    for (const auto& [item, count] : gUser->getModuleData("bagItemList").entries())
        doCheckItemChange(item, ITEM_TYPE::HS);
    tell(ChangeMilitaryData{});
    for (const OwnHero::Answer& hero : ownHeroes()) {
        const std::string& id = hero.id;
        checkHeroSkills(id);
        updateRedDotState(RED_DOT::HERO_ATV_TSKL, says(CanHero{CanHero::ActivateGroupSkill, id}), id);
    }
}

void RedDotMgr::checkHeroSkills(const std::string& hero) {
    updateRedDotState(RED_DOT::HERO_UP_SKILL, says(CanHero{CanHero::RaiseSkill, hero}), hero);
}

void RedDotMgr::checkHeroRank(const std::string& hero, int pos) {
    // Each slot is a thing of its own: hero h7 at pos 3 is kept under h7_3.
    updateRedDotState(RED_DOT::HERO_RANK, says(CanHero{CanHero::Wear, hero, pos}), text::of(hero, "_", pos));
}

void RedDotMgr::checkHeroAscend(const std::string& hero) {
    updateRedDotState(RED_DOT::HERO_UP_ASCEND, says(CanHero{CanHero::AscendMilitary, hero}), hero);
}

void RedDotMgr::checkHeroStar(const std::string& hero) {
    updateRedDotState(RED_DOT::HERO_UP_STAR, says(CanHero{CanHero::RaiseStar, hero}), hero);
}

void RedDotMgr::checkSoulStone(std::string_view item) {
    const auto use = ask(SoulStoneUse{std::string(item)});
    // No answer means no hero to write to, so both dots stay as they are.
    if (!use) return;
    updateRedDotState(RED_DOT::HERO_CALL, use->canSummon, use->hero);
    updateRedDotState(RED_DOT::HERO_UP_STAR, use->canRaiseStar, use->hero);
}

// --- Lord

void RedDotMgr::checkLord() {
    checkMount();
    checkSpecialMount();
    updateRedDotState(RED_DOT::LORD_FASHION, says(CanStrengthenFashion{}), "strength");
    updateRedDotState(RED_DOT::LORD_EQUIP_WEAR, says(CanWearEquip{}), "EQUIP_WEAR");
    updateRedDotState(RED_DOT::EQUIP_CAN_INSERT_GEM, says(CanInsertGem{}), "EQUIP_CAN_INSERT_GEM");
    updateRedDotState(RED_DOT::GEM_CAN_COMPOSE, says(CanComposeGem{}), "GEM_CAN_COMPOSE");
    checkForge();
}

/// One that can be advanced needs no training any more.
void RedDotMgr::checkMount() {
    const auto advance = ask(CanMount{CanMount::Advance});
    if (!advance) return;
    updateRedDotState(RED_DOT::LORD_MOUNT, *advance, "advanced");
    // When advance is true this writes off without asking about training.
    updateRedDotState(RED_DOT::LORD_MOUNT, !*advance && says(CanMount{CanMount::Train}), "train");
}

void RedDotMgr::checkSpecialMount() {
    const auto exchange = ask(CanMount{CanMount::Exchange});
    // Without an answer neither the exchange nor the breach state is touched.
    if (!exchange) return;
    updateRedDotState(RED_DOT::LORD_SPECIAL_MOUNT, *exchange, "exchange");
    updateRedDotState(RED_DOT::LORD_SPECIAL_MOUNT, says(CanMount{CanMount::Breach}), "breach");
}

void RedDotMgr::checkForge() {
    updateRedDotState(RED_DOT::EQUIP_CAN_FORGE, says(CanAdvanceEquip{}), "EQUIP_CAN_FORGE");
}

// --- Bag

void RedDotMgr::doCheckItemChange(std::string_view item, std::optional<ITEM_TYPE> wanted) {
    const ItemRow* row = items.find(item);
    // An unknown item or one of another type than wanted changes nothing; without wanted every
    // known item goes on to the switch.
    if (!row || (wanted && *wanted != row->type)) return;
    switch (row->type) {
        case ITEM_TYPE::MR:
        case ITEM_TYPE::MRIT:
            tell(ChangeMilitaryData{});
            break;
        case ITEM_TYPE::HS:
            checkSoulStone(item);
            break;
        case ITEM_TYPE::MT2:
            // The item names no hero, so the skills of all own heroes are asked about.
            for (const OwnHero::Answer& hero : ownHeroes()) checkHeroSkills(hero.id);
            break;
        case ITEM_TYPE::MT3:
        case ITEM_TYPE::MT4:
            checkMount();
            break;
        case ITEM_TYPE::MTIT2:
            checkSpecialMount();
            break;
        // These types share the whole lord round, which also asks about both mounts again.
        case ITEM_TYPE::FSM:
        case ITEM_TYPE::EQ:
        case ITEM_TYPE::EQG:
        case ITEM_TYPE::EQIT:
        case ITEM_TYPE::LEQSM:
        case ITEM_TYPE::GEM:
            checkLord();
            break;
        default:
            break;
    }
}
