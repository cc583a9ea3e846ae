// The rules of the fullest battle, without a stage. A program of its own, because it counts every allocation.

#include "battle/BattleBase.h"
#include "battle/RecordedBattles.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

namespace {

// One for each thread, so the threads of `battlesASecond` neither share a counter nor disturb a
// count that `fight` takes on its own thread.
thread_local long allocations = 0;

}  // namespace

// Replaces the global operator for the whole program; the standard array form calls it too, so
// vectors and strings are counted as well.
void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// Memory comes from `malloc` above, so both forms of delete have to give it back with `free`.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

using namespace battle;
using Timer = std::chrono::steady_clock;

constexpr int lastFrame = 5448, firstSteadyFrame = 1000;
/// The frames that are compared: this many from the first steady one on, and as many up to the last.
constexpr int span = 1000;

double secondsSince(Timer::time_point start) {
    return std::chrono::duration<double>(Timer::now() - start).count();
}

struct Counter : BattleListener {
    void hear(const BattleEvent&) override { ++events; }
    long events = 0;
};

struct Figures {
    double seconds = 0, earlySeconds = 0, lateSeconds = 0;
    long allocations = 0, events = 0;
};

class FullBattle {
public:
    /// Once, with its set-up.
    Figures fight(bool listens) const {
        const auto start = Timer::now();
        BattleBase battle(tables_, record_);
        Counter counter;
        if (listens) battle.setListener(&counter);
        // Goes on from wherever the battle stands, so the calls below need rising frame numbers.
        // Stops early when the battle ends, and returns the time of this stretch alone.
        const auto runTo = [&](int frame) {
            const auto from = Timer::now();
            while (battle.frameIndex() < frame && !battle.checkEnd()) battle.mainLoop();
            return secondsSince(from);
        };

        Figures figures;
        runTo(firstSteadyFrame - 1);
        // Set-up and the frames before the first steady one may allocate; counting starts after
        // them and includes the untimed middle.
        const long before = allocations;
        // With the constants above, early is from frame 999 to 1999 and late from 4448 to 5448.
        figures.earlySeconds = runTo(firstSteadyFrame - 1 + span);
        runTo(lastFrame - span);
        figures.lateSeconds = runTo(lastFrame);
        figures.allocations = allocations - before;
        figures.seconds = secondsSince(start);
        figures.events = counter.events;

        // A battle that had lost soldiers would have less to do, and its times would mean nothing.
        // Nothing catches the exception, so it ends the program.
        for (const TeamInfo& team : battle.teams())
            if (!team.hero || team.soldiers.size() != BATTLE_SOLDIER_NUM)
                throw std::runtime_error("the full battle has lost figures");
        return figures;
    }

    /// The run of the median time.
    Figures typical(bool listens, int rounds) const {
        std::vector<Figures> runs;
        while (std::ssize(runs) < rounds) runs.push_back(fight(listens));
        // Whole runs are sorted, so all the figures returned belong to the same battle. Of 51 runs
        // it is the one at index 25; `rounds` has to be at least 1.
        std::ranges::sort(runs, {}, &Figures::seconds);
        return runs[runs.size() / 2];
    }

    double battlesASecond(int threads, int rounds) const {
        const auto start = Timer::now();
        // The battles still to be fought, shared by all threads. Each decrement claims one, so a
        // fast thread takes over work from a slow one and none idles while battles are left.
        std::atomic<int> left = threads * rounds;
        std::vector<std::jthread> running;
        while (std::ssize(running) < threads)
            running.emplace_back([&] {
                while (left-- > 0) fight(false);
            });
        // Destroying a `jthread` joins it, so the clock is read only after the last battle has
        // ended.
        running.clear();
        return threads * rounds / secondsSince(start);
    }

private:
    // Has to stay above `record_`, which is built from it.
    const std::shared_ptr<const BattleTables> tables_ = recorded::tables();
    const BattleRecord record_ = recorded::record("full", *tables_);
};

}  // namespace

/// Fails when a steady frame allocates. Times depend on the machine and are only printed.
int main() {
    const int rounds = std::getenv("LORWICK_BENCH_BRIEF") ? 1 : 51;
    const FullBattle battle;
    bool allocates = false;
    std::printf("%-16s %8s %12s %12s %12s %10s\n", "rules", "ms", "x real time", "late / early",
                "allocations", "events");
    for (const bool listens : {false, true}) {
        const Figures run = battle.typical(listens, rounds);
        // The third number is the battle's length in game time over the time it took. The fourth
        // is near 1 when late frames cost as much as early ones.
        std::printf("%-16s %8.1f %12.0f %12.2f %12ld %10ld\n", listens ? "with a listener" : "alone",
                    run.seconds * 1000, lastFrame * frameTime / run.seconds,
                    run.lateSeconds / run.earlySeconds, run.allocations, run.events);
        allocates |= run.allocations > 0;
    }
    // The library may answer 0 when it does not know the number of cores.
    const int cores = std::max(1u, std::thread::hardware_concurrency());
    std::printf("battles a second: %.0f on one core, %.0f on %d\n", battle.battlesASecond(1, rounds),
                battle.battlesASecond(cores, rounds), cores);
    return allocates;
}
