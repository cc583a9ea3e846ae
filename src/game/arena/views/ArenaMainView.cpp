/*
 * Shows an arena with the player's own head, name and rank, the top three on their pedestals and
 * two groups of opponents to challenge. ArenaScreen drives it: build runs once for buttons and
 * signals, while showStanding, showAll and showOpponents run whenever a refresh finds the arena
 * open, and make the figures anew from the manager's info. A tap leads through attack to challenge
 * with a weak handle to the figure, because a refresh may replace the figure before its new power
 * arrives.
 */
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaBattleMessages.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/views/ArenaActor.h"
#include "game/arena/views/ArenaScreen.h"
#include "game/platform/PlatformMessages.h"
#include "game/update/Updater.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVAtlasNum.h"

#include <algorithm>

namespace {

struct Place {
    int direction;
    Vec2 at;  ///< from the middle of the group
};
// In the order of the ranks: the first stands in the middle, the second to the left and the third
// to the right, both 50 lower.
constexpr Place topPlaces[] = {
    {avatar::DIR_SOUTH, {0, 0}}, {avatar::DIR_EAST_SOUTH, {-250, -50}}, {avatar::DIR_WEST_SOUTH, {250, -50}}};
constexpr Vec2 sidePlaces[] = {{0, 0}, {-140, 80}, {140, 80}};

/// The top three over six opponents, of whom the player challenges one.
class ArenaMainView : public ArenaScreen {
public:
    ArenaMainView() : ArenaScreen(*gArenaMgr, "arenaMain.layout") {}

private:
    void build() override {
        onClicked("btnShop", [this] { mgr_.OpenShop(); });
        onClicked("btnRank", [this] { mgr_.openRankList(); });
        onClicked("btnRefresh", [this] { changeOpponent(); });
        onClicked("btnRules", [] {
            showRules({.data = {"arena_tips1", "arena_tips2", "arena_tips3", "arena_tips4", "arena_tips5",
                                "arena_tips6", "arena_tips24"}});
        });
        showLordHead();
        // The buttons above only call the manager; the shop and the ranking open when it sends
        // these signals.
        mgr_.shopAsked.connect(scope(), [this] { mgr_.openView(ArenaShop{}); });
        mgr_.rankingAsked.connect(scope(), [this] { mgr_.openView(ArenaRank{}); });
        gEvent->addTaskListener<msg_code_817>(
            scope(), [this](const auto&) { mgr_.openArenaView({}, /*noOpen=*/true); });
        // Scheduled instead of called, because init has not finished when build runs: the signals
        // are still to be connected and the page to be filled.
        after(0, [this] { offerPackage(); });
    }

    /// Once a visit.
    void offerPackage() const {
        // The flag is kept in the manager and so outlasts this view. It is set before the offer
        // opens, and close clears it for the next visit.
        if (mgr_.getBigPackageDownLoadFlag() || !gUpdater->isNeedDownloadPackage()) return;
        mgr_.setBigPackageDownLoadFlag(true);
        mgr_.openView(BigPackageMain{});
    }

    void close() override {
        mgr_.setBigPackageDownLoadFlag(false);
        mgr_.removeView<ArenaMain>();
    }

    void showLordHead() const {
        constexpr float scale = 1.1f;
        const Data lord = gUser->getModuleData("lordInfo");
        Node& frame = page().part("head");
        auto& round = frame.make<ShapeClip>();
        round.setPosition(frame.size().at(anchor::centre));
        round.shape().make<Sprite>("head_clip_temp_1.png");
        // Only the portrait is scaled, by 1.1; the shape that clips it keeps its size.
        round.add(newHeroImg(lord["img"].text(), lord["head"].text())).setScale(scale);
    }

    void showAll() override {
        const ArenaFighter& own = mgr_.info().my_info;
        page().part<Label>("name").setText(Finished{own.name});
        Node& sword = page().part("sword");
        // This runs again with each refresh, so the old number has to go before the new one is
        // added.
        sword.removeChildren();
        sword.add(createAtlasNum({.num = double(own.sword)})).align(anchor::left, {});
        // A rank of 0 stands for no rank and shows a text instead. Words gives both branches of
        // the choice one type.
        page().part<Label>("rank").setText(own.rank > 0 ? Words(Finished{text::of(own.rank)})
                                                        : "island_tips3");
        showTopHeroes();
    }

    void showStanding() override {
        ArenaScreen::showStanding();
        page().part<Label>("points").setText(Finished{text::ofNumber(mgr_.info().own.scores)});
    }

    void showTopHeroes() {
        constexpr Vec2 fromMiddle{20, 52};
        const Node& background = page().part("background");
        const float scale = background.scale().x;  // the pedestals are in the picture
        Node& group = page().part("top");
        group.removeChildren();
        // Offsets are multiplied by the scale of the background, so the figures stay on the
        // painted pedestals. At a scale of 1.2 the second place moves from {-250, -50} to {-300,
        // -60}.
        group.setPosition(size().at(anchor::centre) + fromMiddle * scale);
        const bool mayAttack = mayAttackTop(mgr_.info().my_info.rank);
        for (const ArenaFighter& fighter : mgr_.info().top3) {
            // Needs a rank from 1 to 3, as it is the index into topPlaces.
            const Place& place = topPlaces[fighter.rank - 1];
            ArenaActor& actor = addActor(group, fighter, place.direction, place.at * scale);
            // Must follow addActor, whose setStrength has just put the mark on whatever the player
            // may do.
            actor.setCanAttack(mayAttack);
            actor.mUILayer().onTap([this, fighter, mayAttack, shown = Weak<ArenaActor>(actor)] {
                mayAttack ? attack(fighter, shown) : showMsg("arena_tips");
            });
        }
    }

    void showOpponents() override {
        const ArenaInfo& info = mgr_.info();
        // The manager's opponents are split in two groups by the player's own rank. sidePlaces has
        // three entries, so a side can hold three at most.
        const ArenaSides sides = placeOpponents(info.opponents, info.my_info.rank);
        std::vector<ArenaActor*> actors;
        const auto show = [&](const char* name, const std::vector<ArenaFighter>& side, int direction) {
            Node& group = page().part(name);
            group.removeChildren();
            for (std::size_t i = 0; i < side.size(); ++i) {
                ArenaActor& actor = addActor(group, side[i], direction, sidePlaces[i]);
                // A figure at y = 80 gets the order -80 and is drawn behind the one at y = 0.
                actor.setOrder(-int(sidePlaces[i].y));  // who stands lower is in front
                actor.mUILayer().onTap(
                    [this, fighter = side[i], shown = Weak<ArenaActor>(actor)] { attack(fighter, shown); });
                actors.push_back(&actor);
            }
        };
        show("lower", sides.lower, avatar::DIR_EAST_SOUTH);
        show("upper", sides.upper, avatar::DIR_WEST_SOUTH);
        // Comes after both sides are filled, as the weakest is sought among all the figures; the
        // pointers are used at once and not kept.
        pointAtWeakest(actors);
        showRefreshWait();
    }

    static ArenaActor& addActor(Node& group, const ArenaFighter& fighter, int direction, Vec2 at) {
        auto& actor = group.make<ArenaActor>(fighter, /*allServers=*/false, direction);
        actor.setPosition(at);
        actor.setStrength(fighter.rank, double(fighter.sword));
        return actor;
    }

    /// The formation screen tells his present power.
    void attack(const ArenaFighter& fighter, const Weak<ArenaActor>& shown) {
        challenge(fighter, [shown, rank = fighter.rank](double sword) {
            // The figure may have been replaced while the formation screen was open; then the new
            // power is dropped.
            if (shown) shown->setStrength(rank, sword);
        });
    }

    /// Of equal ones the last.
    static void pointAtWeakest(const std::vector<ArenaActor*>& actors) {
        // The old entry goes first, so that with no opponents none is left pointing at a removed
        // figure.
        gControls->cancelRegisterControlID("btn_arena_hero");
        // min_element returns the first of equal ones, and walking backwards makes that the last:
        // of 500, 300 and 300 it picks the third.
        const auto weakest = std::ranges::min_element(actors.rbegin(), actors.rend(), {},
                                                      [](const ArenaActor* actor) { return actor->sword; });
        if (weakest == actors.rend()) return;
        // The figure, without what is written over it.
        const AvatarLabels& area = (*weakest)->mUILayer();
        const Size size = area.size();
        // For an area of 120 by 200 the point is {60, 50} and the size 40 by 100, which is the
        // lower middle part.
        gControls->registerControlID("btn_arena_hero",
                                     {.ctrl = (*weakest)->mUILayer(),
                                      .pos = area.toScreen({size.width / 2, size.height / 4}),
                                      .size = Size{size.width / 3, size.height / 2}});
    }

    void showRefreshWait() const {
        Node& wait = page().part("refreshWait");
        const double end = mgr_.info().refresh;
        wait.setVisible(end > getServerTime());
        // A time that has passed starts no count-down. The handler is bound to the scope of the
        // node that it hides.
        if (wait.isVisible())
            countDownTo(page().part<Label>("refreshLeft"), end,
                        {.ended = {wait.scope(), [&wait] { wait.setVisible(false); }}});
    }

    void changeOpponent() const {
        // While the wait lasts the manager isn't asked: with refresh at 1000 a click at 990 only
        // shows the message, and one at 1000 goes through.
        if (mgr_.info().refresh > getServerTime()) return showMsg("msg_code_4");
        mgr_.refreshRank();
    }
};

const ViewRow<ArenaMainView> row{"app.arena.view.ArenaMainView", ArenaMain{}};

}  // namespace
