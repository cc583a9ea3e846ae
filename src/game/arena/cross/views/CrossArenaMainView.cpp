/*
 * Shows the player's lord facing one opponent, with a card for each opponent on offer. A tap on a
 * card chooses who stands opposite, and a tap on that figure starts the challenge. If no attempt
 * is left, the opponent is remembered in wanted_ while an attempt is bought, and the challenge
 * goes on afterwards if he still holds the same rank. New opponents can be asked for once the
 * refresh time has passed.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/arena/views/ArenaActor.h"
#include "game/arena/views/ArenaScreen.h"
#include "game/chat/ChatMessages.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/Portraits.h"

#include <algorithm>
#include <map>
#include <optional>

namespace {

/// The player's lord faces the opponent whom he has chosen among those on the cards.
class CrossArenaMainView : public ArenaScreen {
public:
    CrossArenaMainView() : ArenaScreen(*gCrossArenaMgr, "crossArenaMain.layout") {}

private:
    void build() override {
        // Shared by the button and by rankingAsked, so the ranking opens the same way when the
        // manager asks for it.
        const auto showRanks = [] {
            _GSN(SHOW_RANKVIEW{});
            _GSN(UPDATE_RANKVIEW{.index = 1, .type = 3});
        };
        onClicked("btnRank", showRanks);
        mgr_.rankingAsked.connect(scope(), showRanks);
        onClicked("btnRefresh", [this] { changeOpponents(); });
        onClicked("btnReceive", [this] { mgr_.openView(CrossArenaGetReward{}); });
        onClicked("btnRules", [] { showRules({.data = {"Help_info"}, .textType = RulesTextType::eHtml}); });
        Node& receive = page().part("btnReceive");
        auto& dot = receive.make<RedTipPoint>();
        dot.setPosition(receive.size().at(anchor::rightTop));
        dot.bind(gRedTips->activity.arenaNums);
    }

    void close() override { mgr_.removeView<CrossArenaMain>(); }

    void showAll() override {
        const ArenaFighter& own = mgr_.info().my_info;
        // A rank of 0 or below is shown in words.
        page().part<Label>("rank").setText(own.rank > 0 ? Words(Finished{text::of(own.rank)})
                                                        : "island_tips3");
        showActor("self", own, avatar::DIR_SOUTH).setCanAttack(false);
    }

    void showStanding() override {
        ArenaScreen::showStanding();
        page().part("btnReceive").setVisible(mgr_.info().reward_fn);
    }

    /// It was meant for the opponent whom he has tapped.
    void boughtAttempt() override {
        if (!wanted_) return;
        // Looked up afresh, as the list may have changed during the purchase. Both rank and uid
        // must match, or the player would fight somebody he hadn't picked.
        const auto opponent = findOpponent(wanted_->rank);
        const bool isSame = opponent && opponent->uid == wanted_->uid;
        // Cleared before the challenge, which may be refused again and then set it anew.
        wanted_.reset();
        if (isSame) challenge(*opponent);
    }

    void showOpponents() override {
        const auto& opponents = mgr_.info().opponents;
        // Forgets the wanted opponent when he is missing from the new list or has another rank
        // there.
        if (wanted_ && std::ranges::none_of(opponents, [this](const ArenaFighter& each) {
                return each.uid == wanted_->uid && each.rank == wanted_->rank;
            }))
            wanted_.reset();
        Node& column = page().part("cards");
        column.removeChildren();
        // The pointers refer to the cards just removed and must go with them.
        cards_.clear();
        float top = column.size().height;
        for (const ArenaFighter& opponent : opponents) {
            // Cards hang down from the top edge of the column: at a height of 600 they begin at
            // 600, 456 and 312.
            constexpr float step = 144;
            Layout& card = column.add(createCard(opponent));
            card.align(anchor::leftTop, {0, top});
            cards_[opponent.rank] = &card;
            top -= step;
        }
        // The last opponent is chosen to begin with. For an empty list, 0 stands for nobody.
        choose(opponents.empty() ? 0 : opponents.back().rank);
        showRefreshWait();
    }

    std::unique_ptr<Layout> createCard(const ArenaFighter& opponent) {
        constexpr float headScale = 0.8f;
        auto card = Layout::load("crossArenaCard.layout");
        card->setName(text::of("card", opponent.rank));
        card->part<Label>("title").setText(Finished{text::of(_TC("word_ranking").text, " ", opponent.rank)});
        card->part<Label>("level").setText(Finished{text::of(_T("Lv_tips").text, opponent.lv)});
        card->part("head").add(newHeroImg(opponent.img, opponent.head)).setScale(headScale);
        // Holds the rank alone; choose() finds the opponent in the current list.
        card->onTap([this, rank = opponent.rank] { choose(rank); });
        return card;
    }

    void choose(int rank) {
        for (const auto& [each, card] : cards_) card->part("chosen").setVisible(each == rank);
        // Emptied before the search, so an unknown rank leaves the place bare instead of showing
        // the former opponent.
        page().part("opponent").removeChildren();
        const auto opponent = findOpponent(rank);
        if (!opponent) return;
        // The handler keeps its own copy of the opponent and doesn't point into a list that a
        // refresh may replace.
        showActor("opponent", *opponent, avatar::DIR_WEST_SOUTH).mUILayer().onTap([this, opponent] {
            challenge(*opponent);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    std::optional<ArenaFighter> findOpponent(int rank) const {
        const auto& opponents = mgr_.info().opponents;
        const auto found = std::ranges::find(opponents, rank, &ArenaFighter::rank);
        return found == opponents.end() ? std::nullopt : std::optional(*found);
    }

    // Clears the place before adding, so each holds one actor however often it is called.
    ArenaActor& showActor(const char* place, const ArenaFighter& fighter, int direction) const {
        Node& stage = page().part(place);
        stage.removeChildren();
        auto& actor = stage.make<ArenaActor>(fighter, /*allServers=*/true, direction);
        actor.setStrength(fighter.rank, double(fighter.sword));
        return actor;
    }

    // First half of buying for a challenge; boughtAttempt() picks it up from wanted_.
    void refuseWithoutAttempts(const ArenaFighter& opponent) override {
        wanted_ = opponent;
        buyAttempt();
    }

    void showRefreshWait() const {
        const double end = mgr_.info().refresh;
        auto& line = page().part<LayoutBox>("refreshLine");
        auto& left = page().part<Label>("refreshLeft");
        const auto offer = [this, &line, &left] {
            page().part("refreshClock").setVisible(false);
            left.setText("word_exchange");
            line.layOut();
        };
        // This runs with each new list, and the former countdown mustn't go on writing into the
        // same label.
        stopCountDown(left);
        if (end <= getServerTime()) return offer();
        page().part("refreshClock").setVisible(true);
        // When the time runs out, the same offer appears as for a time already past. It is tied to
        // the scope of the label it writes to.
        countDownTo(left, end, {.days = CountDownDays::IfAny, .ended = {left.scope(), offer}});
        line.layOut();
    }

    void changeOpponents() const {
        // Agrees with showRefreshWait(): at the very second of the end the offer is shown and the
        // request is let through.
        if (mgr_.info().refresh > getServerTime()) return showMsg("refresh_cooldown");
        mgr_.refreshRank();
    }

    std::map<int, Layout*> cards_;        ///< by rank
    std::optional<ArenaFighter> wanted_;  ///< for whom he has no attempt
};

const ViewRow<CrossArenaMainView> row{"app.CrossArena.view.CrossArenaMainView", CrossArenaMain{}};

}  // namespace
