/*
 * Holds what the arenas' main screens share: the page and its common buttons, the reactions to the
 * manager's signals, the spending of diamonds and the check before a challenge. init loads the
 * page, lets the derived screen build its part, connects the signals and then shows the info or
 * asks for it. refresh either fills the page through showStanding, showAll and showOpponents or,
 * once the ranks are settled, leads to forceQuite, which closes the screen after a prompt.
 */
#include "game/arena/views/ArenaScreen.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/views/ArenaExchange.h"
#include "game/arena/views/ArenaTicker.h"
#include "game/chat/ChatMessages.h"
#include "game/city/Costs.h"
#include "net/side/SocketBase.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

ArenaScreen::ArenaScreen(ArenaMgr& mgr, const char* layout) : mgr_(mgr), layout_(layout) {
    registerViewType(FULL_VIEW);
}

void ArenaScreen::init() {
    // First of all, because the buttons, the ticker and build look up their parts in the page.
    page_ = &add(Layout::load(layout_));
    setSize(page_->size());
    page_->part("background").onTouch([](const Touch&) { return TouchAnswer::Claim; });
    Node& ticker = page_->part("tickerPlace");
    ticker.make<ArenaTicker>(mgr_, ticker.size());
    bindButtons();
    build();

    // Connected before the info is asked for at the end, so that its arrival is heard here.
    mgr_.viewed.connect(scope(), [this] { refresh(); });
    mgr_.opponentsChanged.connect(scope(), [this] { showOpponents(); });
    mgr_.standingChanged.connect(scope(), [this] { showStanding(); });
    openResults();
    gSocketClient->addEventListener(scope(), SOCKET_STP{"ARENA_REFRESH"}, [this](const Data&) {
        mgr_.openArenaView({}, /*noOpen=*/true);
        showMsg("arena_tips32");
    });
    // Info that the manager already holds is shown at once; otherwise the page is filled when
    // viewed fires.
    if (mgr_.hasInfo())
        refresh();
    else
        mgr_.openArenaView({}, /*noOpen=*/true);
}

void ArenaScreen::onClicked(const char* button, std::function<void()> clicked) const {
    page_->part<QVButton>(button).onClicked(std::move(clicked));
}

void ArenaScreen::bindButtons() {
    const bool allServers = mgr_.kind().allServers;
    onClicked("btnReturn", [this] { close(); });
    onClicked("btnLog", [this] { mgr_.OpenArenaLog(); });
    onClicked("btnFormation", [] { gSceneMgr->getScene().openViewEx(FormationArena{}); });
    onClicked("btnReward", [this, allServers] { mgr_.openView(ArenaRankRewards{allServers}); });
    onClicked("btnAdd", [this] { buyAttempt(); });
    onClicked("btnEndWait", [this] { endCoolDown(); });
    gControls->registerControlID("btn_arean_return", {.ctrl = page_->part("btnReturn")});
}

/// These open only over a main screen.
void ArenaScreen::openResults() {
    const bool allServers = mgr_.kind().allServers;
    mgr_.logsAsked.connect(scope(), [this, allServers] { mgr_.openView(ArenaBattles{allServers}); });
    mgr_.bought.connect(scope(), [this](const Data& goods) { mgr_.openView(GainReward{goods}); });
}

/// The record of the next day may come before the count-down has told that this one's ranks are settled.
void ArenaScreen::refresh() {
    // Tested against the settlement of the record shown before, so it must come before settlement_
    // is overwritten. If that was 5000 and the clock says 5002, the screen closes, even though the
    // new record has a later time.
    const bool isSettled = settlement_ && *settlement_ <= getServerTime();
    if (mgr_.info().isClosed || isSettled) {
        forceQuite();
    } else {
        settlement_ = mgr_.info().settlement;
        if (settlement_)
            countDownTo(page_->part<Label>("settlement"), *settlement_,
                        {.ended = {scope(), [this] { forceQuite(); }}});
        showStanding();
        showAll();
        showOpponents();
        mgr_.loadLogs();
    }
    // Told in both cases, also when the arena is about to close.
    tellEntered();
}

/// What was opened over the arena closes with it.
void ArenaScreen::forceQuite() {
    // The end of the count-down and a refresh can both lead here; the second finds the prompt and
    // does nothing.
    if (closingPrompt_) return;
    closingPrompt_ = createEnquiry(scope(), {.text = "arena_tips16", .hasCancel = false}, [this](bool) {
        removeOpen<ArenaExchange, ArenaShop, ArenaRankRewards, ArenaRank, ArenaBattles,
                   CrossArenaGetReward>();
        _GSN(REMOVE_RANKVIEW{});
        // Goes to the derived screen, which clears what it kept for the visit and removes itself.
        close();
    });
}

void ArenaScreen::showStanding() {
    const ArenaInfo& info = mgr_.info();
    page_->part<Label>("attempts").setText(Finished{text::of(info.own.attack_num)});
    page_->part<QVButton>("btnAdd").setIsEnabled(info.can_buy);
    Node& coolDown = page_->part("coolDown");
    // A cool-down that ends at this very moment counts as over: the part is hidden and no
    // count-down starts.
    const bool rests = info.coolDown > getServerTime();
    coolDown.setVisible(rests);
    if (rests)
        countDownTo(page_->part<Label>("coolDownLeft"), info.coolDown,
                    {.ended = {coolDown.scope(), [&coolDown] { coolDown.setVisible(false); }}});
}

// --- Diamonds

/// Without a question the way to the top-up leads out of the arena.
void ArenaScreen::spend(const DiamondSpending& spending, std::function<void()> buy) {
    const bool isSilent = gPromptMarks->isDoNotPrompt(spending.promptKey);
    // Reached only if the player has silenced the question for this key. With too few diamonds the
    // purchase stops here, and the callback closes the arena; in the other cases spendDiamonds
    // takes over.
    if (isSilent && !hasDiamonds(scope(), spending.price, [this] { close(); })) return;
    spendDiamonds(scope(), spending, std::move(buy));
}

void ArenaScreen::buyAttempt() {
    // Read once, so the question names the same price that is spent.
    const int price = mgr_.attemptPrice();
    spend({.price = double(price),
           .text = _T("arena_tips10", mgr_.info().own.buy_num + 1, price),
           .promptKey = mgr_.kind().buyPrompt,
           .canBeSilenced = mgr_.kind().buyCanBeSilenced,
           .isOfToday = true},
          [this] {
              mgr_.BuyTimes({scope(), [this] { boughtAttempt(); }});
          });
}

void ArenaScreen::endCoolDown() {
    // The price follows from the rest of the wait at the click: with coolDown at 1000 and the
    // clock at 940 it is that of 60 seconds.
    const double price = getNeedDiamond({.need_time = mgr_.info().coolDown - getServerTime()});
    spend({.price = price, .text = _T("arena_tips8", price), .promptKey = "ArenaMain_finish_immed"},
          [this] { mgr_.refreshWaitTime(); });
}

// --- Challenges

void ArenaScreen::refuseWithoutAttempts(const ArenaFighter&) { showMsg("arena_tips9"); }

void ArenaScreen::challenge(const ArenaFighter& opponent, std::function<void(double sword)> onSwordChange) {
    // Each verdict but Fight ends the method here, Closed without a word. Only a fight reaches the
    // formation screen, so onSwordChange is moved there and never called after a refusal.
    switch (judgeChallenge(mgr_.info(), opponent, getServerTime())) {
        case ArenaVerdict::Closed:
            return;
        case ArenaVerdict::Resting:
            return showMsg("msg_code_4");
        case ArenaVerdict::NoAttempts:
            return refuseWithoutAttempts(opponent);
        case ArenaVerdict::OwnLord:
            return showMsg("arena_tips7");
        case ArenaVerdict::Fight:
            break;
    }
    // The opponent's values are copied from the record; onSwordChange lets this screen show a
    // newer power on the figure that was tapped.
    gSceneMgr->getScene().openViewEx(FormationArenaPre{{.battleType = mgr_.kind().battleType,
                                                        .rank = opponent.rank,
                                                        .uid = opponent.uid,
                                                        .sword = double(opponent.sword),
                                                        .onSwordChange = std::move(onSwordChange)}});
}
