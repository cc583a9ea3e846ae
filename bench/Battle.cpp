#include "Stage.h"
#include "Timing.h"

#include "base/Text.h"
#include "battle/BattleBase.h"
#include "core/SystemSetting.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Texture.h"
#include "game/TestGame.h"
#include "game/hero/ConfigManager.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <ctime>
#include <set>
#include <stdexcept>

namespace {

constexpr auto oneFrame = 1s / 30.0;
constexpr auto march = 14s;  ///< after which the back lines fight too
constexpr int mostCalls = 61;

/// A hero takes three of a team's fifteen slots.
struct Teams {
    bool haveHeroes;
    int soldiers;
};

/// Nine teams a camp, of all five kinds and with eighteen different heroes. Nobody falls before the time is
/// up.
Data recordOf(Teams teams) {
    const auto property = [] { return Data::map({{"lv", 10}, {"hp", 1e7}}); };
    Data record =
        Data::map({{"seed", 7}, {"campList", Data::map({{"1", Data::list()}, {"2", Data::list()}})}});
    for (int index = 0; index < 2 * battle::teamPositions; ++index) {
        const Data soldier = Data::map(
            {{"id", text::of("S", 1 + index % 5)}, {"num", teams.soldiers}, {"property", property()}});
        Data team = Data::map({{"team_pos", 1 + index % battle::teamPositions}, {"soldier", soldier}});
        if (teams.haveHeroes) {
            team.set("heroid", text::of("H", 1 + index));
            team.set("hero_pos", 1);
            team.set("star", 5);
            team.set("property", property());
        }
        record["campList"][1 + index / battle::teamPositions].append(team);
    }
    return record;
}

int nodesOf(const Node& node) {
    int nodes = 1;
    for (const auto& child : node.children()) nodes += nodesOf(*child);
    return nodes;
}

int callsNow() { return TestGame::window().painter().figures().calls; }

/// A player who has switched all numbers and bars on.
class Watcher : public TestGame {
public:
    Watcher() {
        login();
        for (const auto& shown : {setting::battleShowSoldierHp, setting::battleShowSoldierHurt})
            gSystemSetting->set(shown, true);
    }

    /// Gives the seconds that all threads have worked until the battle is on screen.
    double enter(Teams teams) {
        const std::clock_t start = std::clock();
        gBattleMgr->startBattle(recordOf(teams), true);
        await([] { return !gBattleMgr->runningBattle(); });
        await([] { return gBattleMgr->runningBattle(); });
        await([this] { return has("btnPause"); });
        return double(std::clock() - start) / CLOCKS_PER_SEC;
    }

    struct Clash {
        double milliseconds;  ///< of step and prepare in the median frame
        int calls;            ///< of the worst frame
    };
    Clash watch(Teams teams) {
        enter(teams);
        pass(march);
        std::vector<double> times;
        int calls = 0;
        while (times.size() < 90) {
            pass(oneFrame);
            times.push_back(engine().frameTimes().step + engine().frameTimes().prepare);
            calls = std::max(calls, callsNow());
        }
        std::ranges::sort(times);
        return {times[times.size() / 2], calls};
    }

    /// How many times longer the frame of a skip takes than the whole battle without a screen, at best.
    double costOfSkip(Teams teams) {
        double skipped = 1e9;
        for (int run = 0; run < 10; ++run) {
            enter(teams);
            gBattleMgr->setPressFastPass(true);
            while (!gBattleMgr->runningBattle()->checkEnd()) pass(oneFrame);
            skipped = std::min(skipped, engine().frameTimes().step);
        }
        const battle::BattleRecord& record = gBattleMgr->runningBattle()->record();
        return skipped /
               timeOf([] {},
                      [&] { battle::BattleBase(gConfig->tables(), record, {.isReplay = true}).runToEnd(); });
    }

    /// From the city through a battle of the server, skipped after the clash, and its result back to the
    /// city.
    void fightAndReturn() {
        gBattleMgr->startBattleToServer({.battle_type = BATTLE_TYPE::PVP_WORLD_CHALLANGE});
        await([this] { return has("btnPause"); });
        pass(march);
        gBattleMgr->setPressFastPass(true);
        await([this] { return has("btnConfirm"); });
        pass(1s);
        tap("btnConfirm");
        await([] { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
        pass(5s);
    }

private:
    void await(const std::function<bool()>& isThere) {
        for (int tries = 0; !isThere(); ++tries) {
            if (tries > 300) throw std::runtime_error("waited in vain:\n" + tree());
            pass(0.1s);
        }
    }
};

/// Plays the clash on the real screen, and demands that it takes few calls and no new picture.
void playClash(benchmark::State& state, Watcher& game) {
    std::set<std::string> pictures;
    const auto countPictures = [&] {
        for (const auto& each : engine().pictures().describe()) pictures.insert(each.name);
        return double(pictures.size());
    };
    const double loaded = countPictures();
    game.pass(march);
    Stage stage(state, [&] { game.pass(oneFrame); });
    int calls = 0;
    for (auto _ : state) {
        stage.frame();
        calls = std::max(calls, callsNow());
    }
    stage.demand("most calls", calls, mostCalls);
    stage.demand("late pictures", countPictures() - loaded, 0);
}

/// 18 heroes with 12 soldiers each. "load s" is the work of drawing their stand-ins; "skip x" is at most 2.
void battleOfHeroes(benchmark::State& state) {
    constexpr Teams full{true, battle::BATTLE_SOLDIER_NUM};
    Watcher game;
    state.counters["load s"] = game.enter(full);
    playClash(state, game);
    state.counters["skip x"] = game.costOfSkip(full);
}

/// 18 teams of 15 soldiers. "time x" compares step and prepare with those of a third of the figures: at
/// most 3.
void battleOfSoldiers(benchmark::State& state) {
    constexpr Teams few{false, 5}, many{false, 15};
    Watcher game;
    const auto small = game.watch(few), large = game.watch(many);
    state.counters["time x"] = large.milliseconds / small.milliseconds;
    state.counters["calls x"] = double(large.calls) / small.calls;
    game.enter(many);
    playClash(state, game);
}

/// The city after ten battles, which holds no more than after the first.
void battlesInARow(benchmark::State& state) {
    Watcher game;
    // The city's works end and its stores fill, which would change its nodes meanwhile.
    game.clock.pass(24 * 3600);
    game.fightAndReturn();
    const int nodes = nodesOf(*engine().scene());
    const auto bytes = double(Texture::allBytes());
    for (int fought = 1; fought < 10; ++fought) game.fightAndReturn();
    const int moreNodes = nodesOf(*engine().scene()) - nodes;
    const double moreBytes = double(Texture::allBytes()) - bytes;

    Stage stage(state, [&] { game.pass(oneFrame); });
    for (auto _ : state) stage.frame();
    stage.demand("more nodes", moreNodes, 0);
    stage.demand("more bytes", moreBytes, 0);
}

}  // namespace

BENCHMARK(battleOfHeroes)->Apply(Stage::seconds<10>);
BENCHMARK(battleOfSoldiers)->Apply(Stage::seconds<10>);
BENCHMARK(battlesInARow)->Apply(Stage::seconds<1>);
