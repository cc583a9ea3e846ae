/*
 * Measures the frames of a boss fight while many players move through it. The benchmark fills the
 * fight with players, lets the scene settle and then hangs a callback on the scene that hands
 * messages straight to fight.take. Each turn of the Stage loop passes a thirtieth of a second, and
 * thirty calls of the callback make one round of its timetable.
 */
#include "Stage.h"

#include "game/TestGame.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/camelot/avatars/ActorAnimationManager.h"
#include "ui/scenes/SceneMgr.h"

#include <random>

namespace {

constexpr int framesInSecond = 30;

/// Players of all races and on all mounts, whose looks need every sheet that there is.
MapPlayer playerOf(int number) {
    // The divisors spread the looks: number 7 gets race 2, place (37, 39), mount 508 and the looks
    // 2203, 2003 and 2103.
    const int race = number % 3 + 1;
    return {.x = 24 + number * 7 % 18,
            .y = 32 + number * 11 % 14,
            .u = text::of("player", number),
            .m = number % 4 == 0 ? 0 : number % 12 + 1 + (number % 2) * 500,
            .w = race * 1000 + 201 + number / 3 % 12,
            .c = race * 1000 + 1 + number / 3 % 12,
            .wp = race * 1000 + 101 + number / 3 % 12,
            .n = text::of("Lord ", number)};
}

/// The number is that of the players, who all walk. Each second ten of them strike, one joins and one leaves,
/// and a ranking arrives.
void bossMap(benchmark::State& state) {
    TestGame game;
    game.login();
    gWorldBossMgr->enterScene();
    game.pass(4s);
    WorldBossFight& fight = gWorldBossMgr->fight;
    const int players = int(state.range(0));
    for (int number = 0; number < players; ++number) fight.take(CamelotPlayer{playerOf(number)});
    game.pass(10s);

    std::minstd_rand random;
    int joined = players;
    gSceneMgr->getScene().every(0, [&, frame = 0]() mutable {
        const int now = frame++ % framesInSecond;
        for (int number = now; number < players; number += 2 * framesInSecond)
            fight.take(CamelotMove{text::of("player", number),
                                   {{24 + int(random() % 18), 32 + int(random() % 14)}}});
        if (now % 3 == 0)
            fight.take(BossHit{text::of("player", random() % unsigned(players)), "WB1_1", 4711});
        if (now == 10) fight.take(CamelotPlayer{playerOf(joined++)});
        // This is the player who joined ten frames before, as joined has been raised since. So the
        // crowd is back at its size after each round, yet each newcomer has a new number: with 50
        // players first 50, then 51.
        if (now == 20) fight.take(CamelotLeave{text::of("player", joined - 1)});
        if (now == 25) {
            BossRankings rankings;
            for (int rank = 1; rank <= 10; ++rank)
                rankings.personalRank.push_back(
                    {rank, text::of("Lord ", random() % 50), text::of(random() % 100000)});
            fight.take(rankings);
        }
    });
    Stage stage(state, [&] { game.pass(1s / double(framesInSecond)); });
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(bossMap)->Arg(50)->Arg(200)->Apply(Stage::seconds<10>);
