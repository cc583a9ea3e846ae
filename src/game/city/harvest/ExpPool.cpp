/*
 * Keeps the client's copy of the altar's experience and pours it into heroes. requestView fills
 * the pool and the heroes, amountFor works out how much one hero may take, and pour sends that
 * amount and applies it once the server has accepted. After that the pool takes the server's
 * remainder, while the hero's level and experience are reckoned here and written both to this copy
 * and to the hero store.
 */
#include "game/city/harvest/ExpPool.h"

#include "game/city/CityRequests.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroRequests.h"
#include "game/task/DeedMessages.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>
#include <cmath>

namespace {

// Rounds down, so a fraction of a point in the pool is not offered before it is whole.
std::int64_t wholeOf(const Data& number) { return static_cast<std::int64_t>(std::floor(number.number())); }

struct ViewPool {
    static constexpr auto action = "BuildingAction.expPoolView";
    struct Answer {
        std::int64_t produce = 0;
        std::map<std::string, ExpPool::Hero> hero_list;
    };
    static Answer read(const Data& info) {
        Answer answer{.produce = wholeOf(info["produce"])};
        for (const auto& [id, hero] : info["hero_list"].entries())
            answer.hero_list[id] = {hero["hero_idu"].text(), {int(hero["lv"].whole(1)), hero["exp"].whole()}};
        return answer;
    }
};

struct UsePool {
    static constexpr auto action = "BuildingAction.expPoolUse";
    std::string hero_idu;
    std::int64_t cost;
    Data fields() const { return Data::map({{"hero_idu", hero_idu}, {"cost", cost}}); }
    struct Answer {
        std::int64_t left;
        HeroAnswer hero;
    };
    static Answer read(const Data& info) { return {wholeOf(info["left"]), AnswersSword::read(info)}; }
};

}  // namespace

void ExpPool::requestView() {
    requests_.send(ViewPool{}, [this](const Reply<ViewPool>& reply) {
        // Both members are replaced before either signal is sent, so a listener to the first
        // already reads the new pool as well.
        produce_ = reply.answer.produce;
        heroes_ = reply.answer.hero_list;
        renewed();
        changed();
    });
}

std::int64_t ExpPool::amountFor(const HeroLevel& hero, int lordLv, std::int64_t pool) {
    constexpr int lastTakenWhole = 30;
    if (hero.lv >= lordLv || pool <= 0) return 0;
    const std::int64_t start = hero_exp::getNeedExp(hero.lv), end = hero_exp::getNeedExp(hero.lv + 1);
    const std::int64_t middle = start + (end - start) / 2;
    const std::int64_t goal = hero.lv > lastTakenWhole && hero.exp < middle ? middle : end;
    // With a level that runs from 1000 to 2000, a hero of level 31 at 1200 aims for the middle and
    // takes 300, and from 1500 he takes the other 500. At level 30 he would take 800 at once. A
    // pool of 200 cuts each of these to 200, and a hero already past the goal gets 0.
    return std::clamp<std::int64_t>(goal - hero.exp, 0, pool);
}

void ExpPool::pour(const std::string& id, std::int64_t amount, Scoped<bool> done) {
    const auto hero = heroes_.find(id);
    // An unknown hero is answered at once, without a request.
    if (hero == heroes_.end()) return done(false);
    gNetwork->request(scope_, UsePool{hero->second.hero_idu, amount}, [=, this](const Reply<UsePool>& reply) {
        const bool isAccepted = CityRequests::isAccepted(reply.action, reply.msg);
        if (isAccepted) {
            produce_ = reply.answer.left;
            raise(id, amount, reply.answer.hero);
            changed();
            gEvent->dispatchTaskEvent(USE_ALTAR{});
        }
        done(isAccepted);
    });
}

void ExpPool::raise(const std::string& id, std::int64_t amount, const HeroAnswer& answer) {
    const auto found = heroes_.find(id);
    // The heroes may have been replaced by a new view while the request was on its way, so the id
    // is looked up again.
    if (found == heroes_.end()) return;
    HeroLevel& level = found->second.level;
    level.exp += amount;
    // At most one level is gained for each call. That fits amounts from amountFor, which stop at
    // the end of the present level; a larger one would leave the level behind the experience.
    const bool isNewLevel = level.exp >= hero_exp::getNeedExp(level.lv + 1);
    level.lv += isNewLevel;
    gHeroMgr->store.change(id, [&](HeroRecord& hero) {
        hero = answer.onto(hero);
        // The order matters: the answer is laid over the record first, then level and experience
        // are set from the values reckoned here, so that the two copies agree.
        hero.lv = level.lv, hero.exp = level.exp;
    });
    if (!isNewLevel) return;
    gEvent->dispatchTaskEvent(HERO_LVUP{id});
    gMusic->playEffect("Hero_levelup.mp3");
    gHeroMgr->ranks.changeMilitaryData();
}
