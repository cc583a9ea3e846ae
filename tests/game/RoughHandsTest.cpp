// A player who taps at random on whatever can be touched, on a device whose time jumps and with a server that
// now and then fails. The game may not crash, hang or log an error, and at his next login it shows the
// server's state.
//
// A seed always gives the same play. To search further than these few:
//
//     LORWICK_SEEDS=200 ./check RoughHands

#include "base/Log.h"
#include "base/Random.h"
#include "base/Text.h"
#include "engine/Sight.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/Holdings.h"
#include "game/TestGame.h"
#include "game/guide/LedTasks.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"

#include <gtest/gtest.h>
#include <sys/time.h>

#include <algorithm>
#include <cstdlib>
#include <iostream>

namespace {

constexpr int usualSeeds = 6;
constexpr int movesOfPlay = 300;
constexpr int longestBlock = 60;  // seconds of the game without a way to go on
constexpr int longestMove = 120;  // seconds of work, after which SIGPROF ends a program that hangs
constexpr const char* refusal = "word_LoginFailed";  // of an upset server; the log may tell of it

struct Target {
    std::string path;
    Vec2 point;
    bool isLayer;  ///< as large as the screen: a map, or the mask behind a dialog
};

/// The seed is the test's parameter and part of its name. Each move is printed before it is made, so the log
/// of a failed test tells the way there, also after a crash.
class RoughHands : public testing::TestWithParam<int> {
protected:
    RoughHands() {
        game_.expectError(refusal);
        log::onError(scope_, [this](const log::Line& line) {
            hasError_ = hasError_ || line.text.find(refusal) == std::string::npos;
        });
    }
    ~RoughHands() override { limitWork(0); }

    void play() {
        const struct {
            int weight;
            void (RoughHands::*make)();
        } moves[] = {{60, &RoughHands::tap},        {6, &RoughHands::tapTwice},
                     {8, &RoughHands::drag},        {3, &RoughHands::goBack},
                     {3, &RoughHands::type},        {5, &RoughHands::jumpInTime},
                     {4, &RoughHands::upsetServer}, {11, &RoughHands::openSomeScreen}};
        for (int made = 0; made < movesOfPlay && !hasError_ && !HasFailure(); ++made) {
            limitWork(longestMove);
            comeBackIfOutside();
            int share = random_.upTo(100);
            const auto* move = moves;
            while ((share -= move->weight) > 0) ++move;
            (this->*move->make)();
            game_.pass(pick(std::vector{0.04s, 0.1s, 0.4s, 1.0s}));
            if (made % 10 == 0) expectWayOn();
        }
    }

    void comeBack() {
        note("starts the game again");
        game_.server.calm();
        game_.store.set("LOGIN_WORLD", 0);  // on another server he may have no lord yet
        game_.restart();
        game_.login(account_);
    }

private:
    static void limitWork(int seconds) {
        const itimerval limit{.it_interval = {}, .it_value = {.tv_sec = seconds, .tv_usec = 0}};
        ::setitimer(ITIMER_PROF, &limit, nullptr);
    }

    template <class... Parts>
    void note(const Parts&... parts) {
        log::flush();
        std::cout << text::of("seed ", GetParam(), ": ", parts...) << std::endl;
    }

    template <class List>
    typename List::value_type pick(const List& list) {
        return *std::next(list.begin(), random_.upTo(int(list.size())) - 1);
    }

    /// All that a finger reaches now, each with a random point in it.
    std::vector<Target> targets() {
        const Rect screen{0, 0, engine().screen().width, engine().screen().height};
        std::vector<Target> all;
        const Sight sight(*engine().scene());
        for (const Sight::Thing& thing : sight.things()) {
            if (!thing.node->isTouchable()) continue;
            const Rect box = thing.box.isEmpty() ? screen : thing.clipped(thing.box).intersection(screen);
            if (box.isEmpty()) continue;
            const Vec2 point = box.origin() + box.size().at({float(random_.share()), float(random_.share())});
            for (const Node* touched : Touches::touchedAt(*engine().scene(), point)) {
                if (touched == thing.node)
                    all.push_back({pathOf(*touched), point, box.width >= screen.width});
                if (touched == thing.node || (Touches::swallows(*touched) && !thing.node->isInside(*touched)))
                    break;
            }
        }
        return all;
    }

    /// Of a few random targets the one that was touched least, which leads to what is new.
    std::optional<Target> choose(const char* verb) {
        const auto all = targets();
        if (all.empty()) return std::nullopt;
        const Target target =
            std::min({pick(all), pick(all), pick(all)},
                     [&](const Target& a, const Target& b) { return touches_[a.path] < touches_[b.path]; });
        ++touches_[target.path];
        note(verb, " ", target.path, " at ", int(target.point.x), ",", int(target.point.y));
        return target;
    }

    void tap() {
        if (const auto target = choose("taps")) engine().touches().tap(target->point);
    }

    /// Within one frame: the same button twice, or two of them.
    void tapTwice() {
        const auto target = choose("taps, with the next,");
        if (!target) return;
        engine().touches().tap(target->point);
        if (random_.upTo(2) == 1) return tap();
        note("taps it again");
        engine().touches().tap(target->point);
    }

    void drag() {
        const auto target = choose("drags");
        if (!target) return;
        const Vec2 way{float(random_.between(-400, 400)), float(random_.between(-300, 300))};
        const int finger = engine().touches().press(target->point);
        for (const float share : {0.1f, 0.5f, 1.0f}) {
            game_.pass(0.1s);
            engine().touches().move(finger, target->point + way * share);
        }
        engine().touches().release(finger);
    }

    void goBack() {
        note("presses the back key");
        game_.key("Escape");
    }

    void type() {
        const std::string text =
            pick(std::vector{"yes", "0", "-1", "99999999999999999999", "<b>{1}%s", "龙 é"});
        note("types ", text);
        game_.type(text);
        game_.key("Return");
    }

    void jumpInTime() {
        const int seconds = pick(std::vector{5, 60, 3600, 2 * 24 * 3600});
        note("is away for ", seconds, " s");
        game_.clock.pass(seconds);
    }

    void upsetServer() {
        const auto [name, trouble] =
            pick(std::map<std::string, localserver::Trouble>{{"refuses", {.refusal = refusal}},
                                                             {"stays silent", {.silent = true}},
                                                             {"cuts its answer", {.cut = true}},
                                                             {"answers late", {.late = 3}}});
        const int times = pick(std::vector{1, 1, 3});  // three outlast the client's repetitions
        note("the server ", name, " ", times, " times");
        game_.server.upset(localserver::anyRequest, trouble, times);
    }

    /// Reaches the screens to which few taps or none lead.
    void openSomeScreen() {
        if (!isInGame()) return;
        if (random_.upTo(int(Views::all().size() + Screens::all().size())) <= int(Views::all().size())) {
            const auto [name, kind] = pick(Views::all());
            note("opens ", name);
            gSceneMgr->getScene().openView(kind.sample);
        } else {
            const auto [name, kind] = pick(Screens::all());
            note("shows ", name);
            kind.showSample();
        }
    }

    bool isInGame() const {
        const auto* scene = dynamic_cast<BaseScene*>(engine().scene());
        return scene &&
               (scene->getSceneId() == SceneId::CityScene || scene->getSceneId() == SceneId::WorldScene);
    }

    /// The login gets its share of taps too, but most of the game lies behind it.
    void comeBackIfOutside() {
        constexpr int mostMovesOutside = 15;
        movesOutside_ = isInGame() ? 0 : movesOutside_ + 1;
        if (movesOutside_ <= mostMovesOutside && !engine().isClosed()) return;
        comeBack();
    }

    /// A mask may keep the player waiting, but not for ever.
    void expectWayOn() {
        for (int waited = 0; waited < longestBlock; ++waited) {
            if (engine().isClosed() || !std::ranges::all_of(targets(), &Target::isLayer)) return;
            tap();
            game_.pass(1s);
        }
        ADD_FAILURE() << "seed " << GetParam() << ": the player is stuck at\n" << game_.tree();
    }

protected:
    TestDisplay display_{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game_;
    const std::string account_ = GetParam() % 4 == 0 ? "novice" : GetParam() % 3 == 0 ? "guest" : "veteran";

private:
    Random random_{std::uint64_t(GetParam())};
    std::map<std::string, int> touches_;
    int movesOutside_ = 0;
    bool hasError_ = false;  ///< ends the play; `TestGame` reports it
    Scope scope_;
};

int seeds() {
    const char* wanted = std::getenv("LORWICK_SEEDS");
    return wanted ? std::atoi(wanted) : usualSeeds;
}

}  // namespace

TEST_P(RoughHands, BreakNothing) {
    ASSERT_NO_FATAL_FAILURE(account_ == "novice" ? playLedTasks(game_, account_) : game_.login(account_));
    play();
    if (HasFailure()) return;
    comeBack();
    expectClientEqualsServer(game_);
}

INSTANTIATE_TEST_SUITE_P(, RoughHands, testing::Range(1, seeds() + 1),
                         [](const auto& info) { return text::of("Seed", info.param); });
