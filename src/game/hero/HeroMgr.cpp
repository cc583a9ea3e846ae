/*
 * Runs the player's heroes between login, the server's answers and the screens. `init` hooks the
 * answers and commands into `gQuestions`, and `onLogin` fills the store that they read. A new hero
 * goes from `refershData` through `addNewHero` into the store. One who has risen goes through
 * `advance`, which signals the change before writing it, and then `showResult`, which waits for
 * the player. The badge checks look at what the store holds, so they come after it has been
 * written.
 */
#include "game/hero/HeroMgr.h"

#include "base/Text.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroEventMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "game/redtips/RedTips.h"
#include "net/http/GameNetwork.h"
#include "ui/sound/MusicManager.h"

namespace {

const ModuleRow<HeroMgr> row{6, "heroMgr", "app.hero.HeroMgr", AtLogin::Yes};

const PlotEvent::Names<ADD_NEW_HERO, HERO_LVUP, HERO_MAXSKILL_LVUP, HERO_LVUP_STAR, HERO_LVUP_MILITARY> names;

// `changeMilitaryData` walks this map and adds nothing to it, so a hero gets dots only if he has
// an entry here. `try_emplace` leaves an entry that exists as it is.
const RedTipKeys keys{"heroes", [](RedTips& tips) {
                          for (const auto& [id, counts] : heroSoulstones)
                              tips.hero.heroes.try_emplace(id, tips.hero.totalNums);
                      }};

/// Every hero begins with the skill of this slot.
constexpr int firstSkillSlot = 3;

OwnHero::Answer summaryOf(const HeroRecord& hero) {
    return {hero.lv, hero.quality, hero.star, hero.military_lv, hero.max_star, hero.brech, hero.id};
}

// Call it after the store has changed, not before: the dots are worked out from the records as
// they stand.
void checkRedTips(const HeroRanks& ranks) {
    ranks.changeMilitaryData();
    checkHeroSoulData();
    checkHeroCanBreach();
}

}  // namespace

void HeroMgr::init() {
    answerQuestions();
    gQuestions->obey<ChangeMilitaryData>(scope(), [this](const auto&) { ranks.changeMilitaryData(); });
    gQuestions->obey<GainHero>(scope(), [this](const GainHero& hero) { refershData(hero.id, hero.sword); });
    gQuestions->obey<ShowHeroCard>(scope(), [this](const ShowHeroCard& card) { showHeroCard(card); });
}

void HeroMgr::answerQuestions() {
    gQuestions->answer<OwnHero>(scope(), [this](const OwnHero& asked) {
        const HeroRecord* hero = store.find(asked.id);
        return hero ? std::optional(summaryOf(*hero)) : std::nullopt;
    });
    gQuestions->answer<OwnHeroes>(scope(), [this](const auto&) {
        OwnHeroes::Answer all;
        for (const auto& [id, hero] : store.had()) all.push_back(summaryOf(hero));
        return all;
    });
    gQuestions->answer<SoulStoneUse>(scope(), [this](const SoulStoneUse& stone) {
        const std::string id = hero::getHeroIDBySoulId(stone.item_id);
        // `canGetNewHero` is asked only when the store has no such hero, so one who has joined is
        // never reported as ready to summon.
        return SoulStoneUse::Answer{id, !store.find(id) && hero::canGetNewHero(id),
                                    hero::canLvUpStarByHeroId(id)};
    });
    gQuestions->answer<BreachNeed>(scope(), [](const BreachNeed& asked) -> std::optional<BreachNeed::Answer> {
        const auto need = hero_advance::getTrainNeed(asked.quality, asked.brech);
        // An empty need gives no answer at all, which the asker must tell apart from a cost of 0.
        // Of a longer need only the first entry is passed on.
        if (need.empty()) return {};
        return BreachNeed::Answer{need.front().first, need.front().second};
    });
    gQuestions->answer<CanHero>(scope(), [this](const CanHero& can) {
        switch (can.step) {
            case CanHero::RaiseSkill:
                return hero::canLvUpHeroSkillByHeroId(can.hero);
            case CanHero::ActivateGroupSkill:
                return hero::canActivationGroupSkillById(can.hero);
            case CanHero::AscendMilitary:
                return hero::checkMitUpAscend(can.hero);
            case CanHero::RaiseStar:
                return hero::canLvUpStarByHeroId(can.hero);
            case CanHero::Wear:
                break;
        }
        // Only `Wear` gets here. It needs the record and a slot, while the steps above work from
        // the id. A hero who isn't in the store gives false.
        const HeroRecord* hero = store.find(can.hero);
        return hero && HeroRanks::getSlot(*hero, can.pos).state == MIT_STATE::CAN_USER;
    });
}

void HeroMgr::onLogin(const LoginData& login, Done done) {
    const Data view = login.sections["heroView"];
    store.fill(view);
    copies.fill(view);
    // Three cases reach `skillCd`: 1 gives true, another whole number such as 0 gives false, and a
    // missing value is handed on as nothing instead of being taken for false.
    const auto clean = view["clean"].asWhole();
    skillCd.set(view["skill_cd"].number(), clean ? std::optional(*clean == 1) : std::nullopt);
    done();
    checkRedTips(ranks);
}

// The power is set on a clone, so that it doesn't stay behind in `summonData_` for the next hero.
// It is set last and replaces any `sword` that the summon's fields had.
void HeroMgr::refershData(const std::string& id, std::int64_t sword) {
    Data fields = summonData_ ? summonData_.clone() : Data::map();
    fields.set("sword", sword);
    addNewHero(id, fields);
}

// Builds the record in layers: the struct's defaults, then the hero's table row, then the server's
// fields, which win because they are taken last. A field that the server leaves out keeps the
// value from the layers below.
void HeroMgr::addNewHero(const std::string& id, const Data& fields) {
    HeroRecord hero{.id = id,
                    .star = heroes[id].star,
                    .quality = heroes[id].quality,
                    .soul_stone = hero::soulStonesOf(id)};
    if (const std::string skill = hero::getSkillByIdSkId(id, firstSkillSlot); !skill.empty())
        hero.skills[skill] = 1;
    // Unless the server names his soldiers, he leads the first tier of his own type.
    if (const auto& types = heroes[id].soldier_type; !types.empty())
        hero.soldier_id = text::of("S", types.front());
    hero.take(fields);
    hero.exp = hero_exp::getNeedExp(hero.lv);  // the server tells the level alone
    // For a hero who is there already the work ends here, without sound, badge check or task
    // event. Anything that should happen only for a newcomer belongs below this line.
    if (!store.add(std::move(hero))) return;
    gMusic->playEffect("click_hero_activation.mp3");
    checkRedTips(ranks);
    gEvent->dispatchTaskEvent(ADD_NEW_HERO{id});
}

void HeroMgr::showHeroCard(const ShowHeroCard& card) {
    // The answer time is read while the card is being opened, not when it closes. The player may
    // look at the card for long, and the stones must still be booked as of the answer that brought
    // them. With `num` 20 the bag gets 20 of the hero's soul stones; without `num` nothing is
    // booked.
    Done convert(scope(), [card, answer = gNetwork->counts.answerTime()] {
        if (!card.num) return;
        gNetwork->counts.bookAsOf(answer, [&] { gItemMgr->addItem(heroes[card.id].soulstone, *card.num); });
    });
    Done close(scope(), card.closed);
    openView(HeroCard{card.id, card.num, std::move(convert).asFunction(), std::move(close).asFunction()});
}

// The caller decides by `isOwned`. If it is false, the hero joins before his card opens, and
// `soulStones` is ignored. If it is true with 20 stones, the store stays untouched and the card
// gets `num` 20, which is booked through `showHeroCard`.
void HeroMgr::playHeroAction(const std::string& id, bool isOwned, int soulStones, std::int64_t sword) {
    if (!isOwned) refershData(id, sword);
    showHeroCard({.id = id, .num = isOwned ? std::optional(soulStones) : std::nullopt});
}

// The hero must be in the store, as the lookup is dereferenced unchecked. `before` refers to the
// stored record itself, so all old values have to be copied into the result before `store.change`
// overwrites them. For a star-up from 2 to 3 the result holds `oldStar` 2 and `star` 3, while the
// store already has 3.
HeroAdvance HeroMgr::advance(HeroAdvance::Type type, const HeroRecord& after, hero::RankLines lines) {
    const HeroRecord& before = *store.find(after.id);
    const HeroAdvance advance{.type = type,
                              .id = after.id,
                              .sword = before.sword,
                              .upSword = after.sword,
                              .militaryLv = after.military_lv,
                              .oldStar = before.star,
                              .star = after.star,
                              .oldQuailty = before.quality,
                              .quality = after.quality,
                              .oldArr = hero::initProperties(before).arb,
                              .old_arr = std::move(lines.old_arr),
                              .new_arr = std::move(lines.new_arr)};
    events.advancing(advance);
    store.change(after.id, [&](HeroRecord& hero) { hero = after; });
    return advance;
}

void HeroMgr::showResult(const HeroAdvance& advance, Scoped<const HeroAdvance&> confirmed) {
    // The panel is confirmed long after this method has returned, so the callback holds its own
    // copies of `advance` and `confirmed`. Followers of the event hear of it before the one who
    // asked for the rise.
    const Scoped<> callBack(scope(), [=, this] {
        events.advanceConfirmed(advance);
        confirmed(advance);
    });
    openView(ChangeHero{advance, callBack});
}

void HeroMgr::createHeroMainView(const std::string& id) const {
    if (!store.had().empty()) openView(HeroMain{id});
}

void HeroMgr::setFlutterWord(const HeroAttributeList& gains, bool arePoints) const {
    std::vector<Finished> lines;
    for (const HeroAttribute& gain : gains) lines.push_back(hero::getFlutterText(gain, arePoints));
    // An empty list sends no signal, so followers can count on at least one line.
    if (!lines.empty()) events.flutter(lines);
}

// Opens the screens from the bottom up: the list, then the hero, then the slot's dialog. The saved
// views aren't cleared, so a second call opens the same ones again.
void HeroMgr::openAllRelevantView() const {
    const auto& [way, id, item, position] = savedViews_;
    // This compares by the order of `ACCESS_WAY`: a value placed between these two would count as
    // a hero screen, and moving either of them changes which ways pass.
    if (way < ACCESS_WAY::militaryCompose || way > ACCESS_WAY::heroMainSoul) return;
    createHeroBroseView();
    if (way == ACCESS_WAY::heroBrowseSoul) return;
    // Without a record there is no hero screen to return to. Only `heroMainSoul` has a substitute,
    // and only for an id that the hero table knows; for the other ways the list stays on top.
    if (!store.find(id)) {
        if (way == ACCESS_WAY::heroMainSoul && heroes.find(id)) createHeroNoOwnView(id);
        return;
    }
    createHeroMainView(id);
    if (way == ACCESS_WAY::militaryCompose) openView(HeroRankItem{id, item, position});
}
