/*
 * Sends the player's hero actions to the server and books what they change: summoning, experience,
 * stars, breakthroughs and skills. Small structs describe the requests, with their action names,
 * fields and the reading of answers. An answer is laid over the hero's record, while other
 * effects, such as items spent or a star gained, are worked out on the client. Events, sounds and
 * callbacks then tell the rest of the game. Answers arrive later, so several handlers look the
 * hero up again before they touch it.
 */
#include "game/hero/HeroActions.h"

#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroRequests.h"
#include "game/hero/SkillTables.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr const char* LEN_HERO_TSKL = "learn_hero_team_skl";

struct SummonHero {
    static constexpr auto action = "HeroAction.summonHero";
    std::string id;
    Data fields() const { return Data::map({{"hero_id", id}}); }
    struct Answer {
        std::vector<Data> summon;  ///< the fields of each summoned hero
        Data soldiers;             ///< those at the top of the answer
    };
    static Answer read(const Data& info) {
        Answer answer{.soldiers =
                          HeroAnswer::of(info, {"soldier_lv", "soldier_num", "soldier_max_num"}).fields};
        answer.soldiers.set("soldier_id", info["soldier_id"].text("null"));
        for (const Data& hero : info["summon"].values()) {
            Data fields =
                HeroAnswer::of(hero, {"lv", "max_star", "soldier_id", "soldier_lv", "soldier_max_num",
                                      "soldier_num", "soul_stone", "star", "sword", "military_lv"})
                    .fields;
            // The answer has this as "pos" and it is passed on as "hero_pos", so it can't go into
            // the list of names above.
            fields.set("hero_pos", hero["pos"]);
            answer.summon.push_back(fields);
        }
        return answer;
    }
};

struct UseHeroExp : AnswersSword {
    static constexpr auto action = "HeroAction.lvUp";
    std::string id, item;
    std::int64_t count = 0;
    Data fields() const { return Data::map({{"hero_idu", id}, {"item_id", item}, {"item_num", count}}); }
};

struct RaiseHeroStar : AnswersSword {
    static constexpr auto action = "HeroAction.lvUpStar";
    std::string id;
    Data fields() const { return Data::map({{"hero_idu", id}}); }
};

struct TrainHero {
    static constexpr auto action = "HeroAction.breachHero";
    std::string id;
    HeroActions::Training type{};
    Data fields() const { return Data::map({{"hero_id", id}, {"type", type}}); }
    struct Answer {
        HeroAnswer hero;
        Data del_item_list;
        bool break_flag = false;
    };
    static Answer read(const Data& info) {
        return {HeroAnswer::of(info, {"quality", "brech", "sword"}), info["del_item_list"],
                info["break_flag"].truth()};
    }
};

// Shared by the two requests that name a hero and one of its skills. It is a plain base, filled by
// the inner braces in RaiseHeroSkill{{id, skill}}.
struct OfHeroSkill {
    std::string id, skill;
    Data fields() const { return Data::map({{"hero_idu", id}, {"skill_id", skill}}); }
};
struct RaiseHeroSkill : OfHeroSkill {
    static constexpr auto action = "HeroAction.lvUpSkill";
    struct Answer {
        HeroAnswer hero;
        double cd_time = 0;
    };
    static Answer read(const Data& info) {
        return {AnswersSword::read(info), std::floor(info["cd_time"].number())};
    }
};
struct ActivateLegionSkill : OfHeroSkill {
    static constexpr auto action = "HeroAction.activateSkill";
    struct Answer {};
};

struct ClearSkillCoolDown {
    static constexpr auto action = "HeroAction.delSkillCd";
    struct Answer {
        bool isPaid = false;  ///< the answer has brought the new count of diamonds
    };
    static Answer read(const Data& info) { return {info["money"].has("D")}; }
};

struct GetHeroInfo {
    static constexpr auto action = "HeroAction.heroInfo";
    std::string id;
    Data fields() const { return Data::map({{"hero_idu", id}}); }
    struct Answer {};
};

/// What the next level adds to the skill's effect on its own side.
HeroAttributeList gainsOfSkill(const std::string& id, int level) {
    const SkillRow *before = skill::find(id, level), *after = skill::find(id, level + 1);
    if (!before || !after) return {};
    HeroAttributeList gains;
    HeroValues former;
    for (const auto& effect : skill::getEffectSelf(*before)) former.byName.insert(effect);
    for (const auto& [name, value] : skill::getEffectSelf(*after)) {
        // Four decimals clear away the noise of the subtraction: from 0.12 to 0.15 the gain is
        // 0.03. An effect that doesn't grow is left out.
        const double gain = std::round((value - former[name]) * 10000) / 10000;
        if (gain > 0) gains.push_back({name, _T("word_" + name).text, gain});
    }
    return gains;
}

}  // namespace

void HeroActions::getHeroSummon(const std::string& id) {
    requestGranted(mgr_.scope(), SummonHero{id}, [this, id](const SummonHero::Answer& answer) {
        mgr_.summonData_ = answer.soldiers;
        // The hero joins when its card is closed, which may be long after the answer. The closure
        // therefore copies the summoned heroes and the time of the answer.
        const auto join = [this, id, summoned = answer.summon, time = gNetwork->counts.answerTime()] {
            mgr_.addNewHero(id, summoned.empty() ? Data() : summoned.front());
            // The price of star 1, taken once per summoned hero: at 10 stones, one hero takes 10
            // and an empty answer none.
            const int cost =
                hero_soulstone::getBuySoulStoneNumByStar(id, 1, mgr_.store.getQualityByHeroId(id));
            // The stones are booked as of the answer, not of the moment when the card was closed.
            gNetwork->counts.bookAsOf(
                time, [&] { gItemMgr->removeItem(heroes[id].soulstone, double(cost * summoned.size())); });
        };
        mgr_.showHeroCard({.id = id, .closed = {mgr_.scope(), join}});
    });
}

void HeroActions::lvUpByExpItem(const std::string& id, ExpItems items, Scoped<const HeroExpUsed&> callback) {
    const UseHeroExp request{{}, id, items.item_id, items.item_num};
    requestGranted(mgr_.scope(), request, [=, this](const HeroAnswer& answer) {
        if (!mgr_.store.find(id)) return;
        gMusic->playEffect("click_use_exp.mp3");
        // A copy, because the change below overwrites the stored record and the gains compare
        // both.
        const HeroRecord before = *mgr_.store.find(id);
        HeroRecord after = answer.onto(before);
        // The level and experience come from the caller's forecast, which replaces whatever the
        // answer brought for them.
        if (items.chang_data)
            std::tie(after.lv, after.exp) = std::tie(items.chang_data->lv, items.chang_data->exp);
        mgr_.store.change(id, [&](HeroRecord& hero) { hero = after; });
        // Without a forecast the record takes the answer's fields and the work ends here: no item
        // is removed, no event is sent and the callback isn't called.
        if (!items.chang_data) return;

        gEvent->dispatchTaskEvent(HERO_LVUP{id});
        if (after.lv != before.lv) {
            gMusic->playEffect("Hero_levelup.mp3");
            mgr_.ranks.changeMilitaryData();
        }
        gItemMgr->removeItem(items.item_id, double(items.item_num));
        const HeroExpUsed used{
            .hero_id = id,
            .item_id = items.item_id,
            .lv = after.lv,
            .exp = after.exp,
            .lvUpNum = after.lv - before.lv,
            .gains = hero::setFlutterAtt(hero::initProperties(before).arb, hero::initProperties(after).arb)};
        mgr_.events.expUsed(used);
        callback(used);
    });
}

void HeroActions::feed(const std::string& id, const std::string& item, int count,
                       Scoped<const HeroExpUsed&> callback) {
    const HeroRecord* hero = mgr_.store.find(id);
    // feeding_ watches the callback that the request's handler holds. While that lives, a second
    // feeding is turned away; once the handler is released, feeding_ expires without being reset.
    if (!hero || !feeding_.expired()) return;
    const std::int64_t cap = hero::getCapCount(*hero, item);
    if (cap < 1) return showMsg("practice_heroClassMAX");
    // The smallest of wish, stock and room: asked for 10 with 7 owned and a cap of 5, it uses 5.
    const auto num =
        std::min<std::int64_t>({count, static_cast<std::int64_t>(gItemMgr->getItemById(item)), cap});
    if (num < 1) return;
    const auto step = std::make_shared<const Scoped<const HeroExpUsed&>>(std::move(callback));
    feeding_ = step;
    lvUpByExpItem(id, {item, num, hero::previewExp(*hero, item, num)},
                  {mgr_.scope(), [step](const HeroExpUsed& used) { (*step)(used); }});
}

void HeroActions::lvUpStar(const std::string& id, Scoped<const HeroAdvance&> confirmed) {
    requestGranted(mgr_.scope(), RaiseHeroStar{{}, id}, [=, this](const HeroAnswer& answer) {
        if (!mgr_.store.find(id)) return;
        gMusic->playEffect("Hero_star.mp3");
        // Asked while the store still has the old star: the cost is found by the hero's id, so
        // after the advance it would belong to the next star.
        const int cost = hero::getNextStarCost(id);
        HeroRecord after = answer.onto(*mgr_.store.find(id));
        ++after.star;
        const HeroAdvance advance = mgr_.advance(HeroAdvance::Star, after);
        gEvent->dispatchTaskEvent(HERO_LVUP_STAR{id});
        gItemMgr->removeItem(heroes[id].soulstone, cost);
        checkHeroCanBreach();
        mgr_.showResult(advance, confirmed);
    });
}

// `star` is the hero's star after a breakthrough and is used only when the answer reports one.
void HeroActions::breachHero(const std::string& id, Training type, int star,
                             std::optional<Scoped<const Trained&>> callback) {
    const auto book = [=, this](const TrainHero::Answer& answer) {
        for (const auto& [item, count] : answer.del_item_list.entries())
            gItemMgr->removeItem(item, count.number());
        HeroRecord after = answer.hero.onto(*mgr_.store.find(id));
        // An ordinary training saves the new record and ends here; a breakthrough goes through
        // advance and is announced.
        if (!answer.break_flag) return mgr_.store.change(id, [&](HeroRecord& hero) { hero = after; });
        after.star = star;
        mgr_.events.heroBreachChange(mgr_.advance(HeroAdvance::Breach, after));
    };
    const auto answered = [=, this](const Reply<TrainHero>& reply) {
        if (reply && mgr_.store.find(id)) book(reply.answer);
        // A caller with a callback hears of success and refusal alike; without one, a refusal is
        // shown here.
        if (callback)
            (*callback)({reply.msg, reply.answer.break_flag});
        else if (!reply)
            showRefusal(reply.msg);
        checkHeroCanBreach();
        checkHeroSoulData();
    };
    // hearsFailure lets refusals reach the handler, on which the callback and the two checks after
    // it rely.
    gNetwork->request(mgr_.scope(), TrainHero{id, type}, answered, {.hearsFailure = true});
}

void HeroActions::lvUpSkill(const std::string& id, const std::string& skill, int type, Scoped<int> callback) {
    requestGranted(mgr_.scope(), RaiseHeroSkill{{id, skill}},
                   [=, this](const RaiseHeroSkill::Answer& answer) {
                       if (!mgr_.store.find(id)) return;
                       showMsg("boss_tips5");
                       gMusic->playEffect("click_lord_skillup.mp3");
                       // The level before the raise. The price and the gains below refer to it, so
                       // it is read before the record changes.
                       const int level = mgr_.store.find(id)->getSkillLv(skill);
                       mgr_.store.change(id, [&](HeroRecord& hero) {
                           hero = answer.hero.onto(hero);
                           if (level > 0) hero.skills[skill] = level + 1;
                       });
                       const auto own = hero::getSkillById(id);
                       // The event is for skills in the hero's own slots that had a level before.
                       if (level > 0 && std::ranges::count(own, skill, &hero::SlotSkill::id))
                           gEvent->dispatchTaskEvent(HERO_MAXSKILL_LVUP{id});

                       const SkillUpgradeRow& cost = skill::getUpgrade(type, level);
                       gItemMgr->removeItem(cost.need_item, cost.item_num);
                       mgr_.skillCd.set(answer.cd_time);
                       // The callback gets the cooling time from the upgrade table, while skillCd
                       // takes the time from the answer.
                       callback(cost.cool_time);
                       mgr_.setFlutterWord(gainsOfSkill(skill, level), false);
                   });
}

void HeroActions::activateSkill(const std::string& id, const std::string& skill, Scoped<> callback) {
    requestGranted(mgr_.scope(), ActivateLegionSkill{{id, skill}}, [=, this](const auto&) {
        showMsg("word_activateSu");
        // True while none of the player's heroes has an activated legion skill, so the event marks
        // the first one. The test has to come before the change that records the skill.
        if (std::ranges::all_of(mgr_.store.had(), [](const auto& own) { return own.second.skill_m.empty(); }))
            gEvent->dispatchTaskEvent(UserStateChange{.key = LEN_HERO_TSKL});
        mgr_.store.change(id, [&](HeroRecord& hero) { hero.skill_m[skill] = 1; });
        callback();
    });
}

void HeroActions::delSkillCd(int total_num, Scoped<> callback) {
    requestGranted(mgr_.scope(), ClearSkillCoolDown{}, [=, this](const ClearSkillCoolDown::Answer& answer) {
        // When the answer has already brought the new count of diamonds, subtracting here as well
        // would count the price twice.
        if (!answer.isPaid) gItemMgr->addMoney("D", -total_num);
        mgr_.skillCd.set(0);
        callback();
    });
}

void HeroActions::getHeroDetailInfo(const std::string& id) {
    requestGranted(mgr_.scope(), GetHeroInfo{id}, [](const auto&) {});
}
