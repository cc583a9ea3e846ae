/*
 * Builds the invitation page of the reward centre: rewards for the number of friends, a share of
 * their diamonds, rewards for their levels, and the player's code. The constructor lays out the
 * fixed parts from the tables, and refresh() fills in what depends on the invitation record.
 * Claims go to the manager, whose signal brings the page up to date again. The chosen level is the
 * one state that the page keeps for itself; it decides which reward is shown and claimed.
 */
#include "game/gifts/invitations/views/InviteFriendView.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/SizedLayout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ScrollView.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/gifts/invitations/InvitationTables.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/task/views/GoalOffers.h"
#include "ui/dialogs/RulesView.h"
#include "ui/effects/AnimationManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

namespace {

constexpr float topHeight = 189, contentHeight = 425;

// The keys "1" and "2" part the rewards for the number of friends from those for their levels.
const std::vector<InvitationRow>& numberRewards() { return payment_friend_invite["1"]; }
const std::vector<InvitationRow>& levelRewards() { return payment_friend_invite["2"]; }

GiftState stateOf(const std::map<int, GiftState>& states, int number) {
    // A reward that the record does not mention counts as not reached.
    const auto found = states.find(number);
    return found == states.end() ? GiftState::NotReached : found->second;
}

// The number tells which reward of a kind is meant and stays 0 for the rebate, which has no rows.
// The sound hangs on the manager's scope, so it does not need the page to be open still.
void take(InvitationReward kind, int number = 0) {
    gNewServerActivityMgr->invitations.getInviteReward(
        kind, number, {gNewServerActivityMgr->scope(), [] { _GSN(PLAY_LVUP_MUSIC{}); }});
}

void addRules(const Layout& page, const char* button, const char* text) {
    page.part<QVButton>(button).onClicked(
        [text] { showRules({.data = {text}, .textType = RulesTextType::eHtml}); });
}

std::string shareOf(double number, double limit) {
    return text::of(text::ofNumber(number), "/", text::ofNumber(limit));
}

}  // namespace

InviteFriendView::InviteFriendView(Size room) {
    setSize(room);
    page_ = &add(loadLayout("inviteFriend.layout", size()));
    addTop();
    addContent(page_->part<ScrollView>("scroll"));

    const auto& record = gNewServerActivityMgr->invitations.record();
    // Starts at the first level reward not yet taken: with 1 and 2 taken, 3 is chosen. Without a
    // record the choice stays as it was.
    while (record && chosen_ <= std::ssize(levelRewards()) &&
           stateOf(record->friend_lv_state, chosen_) == GiftState::Taken)
        ++chosen_;
    // With all rewards taken the loop ends one past the last, and showLevels() uses the choice as
    // an index, so it goes back to 1.
    if (chosen_ > std::ssize(levelRewards())) chosen_ = 1;
    gNewServerActivityMgr->invitations.changed.connect(scope(), [this] { refresh(); });
    refresh();
}

void InviteFriendView::addTop() {
    page_->part<Label>("numberCaption").setText(_TC("Invitation_tips7"));
    // The rate is a fraction in the table: 0.1 shows as 10%.
    showLine(*page_, "rate", "Invitation_tips8",
             _T("Invitation_tips9", text::of(getInvitationRules().feedback_rate * 100, "%")).text);
    addRules(*page_, "btnNumberRules", "InviteFriends_rule_tips");
    addRules(*page_, "btnRebateRules", "Invitation_D_rule_tips");
    const Size room = page_->part("bar").size();
    bar_ = &page_->part("bar").make<QVProgressBar>(ProgressBarOptions{
        .imgBg = "invite_bar_bg.png", .imgFront = "invite_bar.png", .bgSize = room, .frontSize = room});
    for (int number = 1; number <= std::ssize(numberRewards()); ++number) addNumberReward(number);
}

void InviteFriendView::addNumberReward(int number) {
    // Distances for the cells' middles: the third stands at 155 + 2 * 200 = 555, or at 755 on a
    // page wider than 800.
    const float first = 155, apart = size().width > 800 ? 300 : 200;
    const InvitationRow& row = numberRewards()[number - 1];
    Layout& cell = page_->part("numberRewards").add(Layout::load("inviteNumber.layout"));
    // showNumber() finds the cell again by this name, so both must build it alike.
    cell.setName(text::of("number", number));
    cell.align(anchor::bottom, {first + apart * float(number - 1), 0});
    cell.part("glow").add(gAnimation->getPlayingAnimation("task_reward"));
    auto& button = cell.part<QVButton>("btnTake");
    button.setImage(PushButton::State::Normal, text::of("invite_diamonds_", number, ".png"));
    button.onClicked([number] { take(InvitationReward::Number, number); });
    // Shows the first amount of the reward alone, and 0 for an empty one.
    cell.part<Label>("diamonds")
        .setText(Finished{text::of("X", row.reward.empty() ? 0 : row.reward[0].second)});
    cell.part<Label>("need.number").setText(Finished{text::of("+", row.num)});
    cell.part<LayoutBox>("need").layOut();
}

void InviteFriendView::addContent(ScrollView& scroll) {
    Layout& content = scroll.content().add(loadLayout("inviteContent.layout", {size().width, contentHeight}));
    // The fixed top takes its height from the page, and the rest is the window onto the content: a
    // page 500 high leaves 311 for content of 425, which then scrolls.
    scroll.setView({0, 0, size().width, size().height - topHeight});
    scroll.content().setSize(content.size());
    scroll.scrollToTop();
    content.part<Label>("levelCaption").setText(_TC("Invitation_tips35"));
    content.part<Label>("codeCaption").setText(_TC("Invitation_tips14"));
    addRules(content, "btnCodeRules", "Invitation_E_rule_tips");
    content.part<QVButton>("btnRebate").onClicked([] { take(InvitationReward::Rebate); });
    content.part<QVButton>("btnCopy").onClicked([&content] {
        // The code is read from the label at the tap, since showCode() sets it after this button
        // is made. The message comes only if the phone reports that the copy worked.
        if (engine().machine().phone.copyToClipboard(content.part<Label>("code").text()))
            showMsg("invitation_copied");
    });

    auto& friends = content.part("friends").make<RichText>(RichTextOptions{
        .color = QVColor::green,
        .onLink = [](const std::string&) { gSceneMgr->getScene().openView(CheckFriends{}); }});
    friends.setRuns({{.text = _T("Invitation_tips13").text, .link = "friends"}});
    friends.align(anchor::right, {});

    const Size half{size().width / 2, 188};
    Layout& reward = content.part("reward").add(loadLayout("inviteReward.layout", half));
    // Reads `chosen_` at the tap and not now, so one button serves whichever level is chosen by
    // then.
    reward.part<QVButton>("btnTake").onClicked([this] { take(InvitationReward::Level, chosen_); });
    for (int number = 1; number <= std::ssize(levelRewards()); ++number) addLevel(number);
}

void InviteFriendView::addLevel(int number) {
    const float rowHeight = 47;
    const InvitationRow& row = levelRewards()[number - 1];
    Node& levels = page_->part("levels");
    Layout& line = levels.add(loadLayout("inviteLevel.layout", {size().width / 2, rowHeight}));
    line.setName(text::of("level", number));
    // Positions count from below, so the first line hangs at the top: in a node 188 high the lines
    // stand at 141, 94, 47 and 0.
    line.setPosition({0, levels.size().height - rowHeight * float(number)});
    line.part<Label>("words").setText(_T("Invitation_tips12", row.num, row.condition));
    // Choosing a level asks nothing of the server; the refresh moves the mark and swaps the reward
    // shown.
    line.onTap([this, number] {
        chosen_ = number;
        refresh();
    });
}

void InviteFriendView::refresh() {
    const auto& record = gNewServerActivityMgr->invitations.record();
    // Until a record is there, the parts keep what the layout and the constructor gave them.
    if (!record) return;
    showNumber(*record);
    showRebate(*record);
    showLevels(*record);
    showCode(*record);
}

void InviteFriendView::showNumber(const InvitationRecord& record) {
    showLine(*page_, "invited", "Invitation_tips6", text::of("+", record.invite_num));
    bar_->updateSale(float(record.invite_num) / float(numberRewards().size()));
    for (int number = 1; number <= std::ssize(numberRewards()); ++number) {
        const auto& cell = page_->part<Layout>(text::of("number", number));
        const GiftState state = stateOf(record.invite_num_state, number);
        // The three states exclude each other: a claimable reward glows and can be tapped, a taken
        // one has the tick, and one not reached shows neither and is disabled.
        cell.part("glow").setVisible(state == GiftState::Claimable);
        cell.part("tick").setVisible(state == GiftState::Taken);
        cell.part<QVButton>("btnTake").setIsEnabled(state == GiftState::Claimable);
    }
}

void InviteFriendView::showRebate(const InvitationRecord& record) {
    const InvitationRules& rules = getInvitationRules();
    const auto show = [this](const char* line, const std::string& words) {
        page_->part<Label>(text::of(line, ".value")).setText(Finished{words});
        // Laid out anew after each change, as the new words may be wider or narrower than the old.
        page_->part<LayoutBox>(line).layOut();
    };
    // The total is capped for display: 1200 got with a limit of 1000 reads 1000/1000. The week's
    // figure is shown as it comes.
    show("total", shareOf(std::min(record.already_got, rules.feedback_limit), rules.feedback_limit));
    show("week", shareOf(record.can_get, rules.week_limit));
    page_->part<QVButton>("btnRebate").setIsEnabled(record.can_get > 0);
    // Once the limit for all time is reached, the clock of the week is hidden and no countdown is
    // started for it.
    const bool isGotMaxLimit = record.already_got >= rules.feedback_limit;
    page_->part("weekClock").setVisible(!isGotMaxLimit);
    if (!isGotMaxLimit)
        countDownTo(page_->part<Label>("weekLeft"), record.last_time, {.days = CountDownDays::Always});
}

void InviteFriendView::showLevels(const InvitationRecord& record) {
    for (int number = 1; number <= std::ssize(levelRewards()); ++number) {
        const auto& line = page_->part<Layout>(text::of("level", number));
        // The chosen line shows its mark and arrow in place of the plain ground, and the others
        // the reverse.
        for (const char* part : {"chosen", "arrow"}) line.part(part).setVisible(number == chosen_);
        line.part("ground").setVisible(number != chosen_);
    }
    const GiftState state = stateOf(record.friend_lv_state, chosen_);
    const auto& reward = page_->part<Layout>("reward.root");
    showClaim(reward.part<QVButton>("btnTake"), reward.part("taken"), state);
    // The icons of the level shown before must go first, or each refresh would lay another set on
    // top.
    reward.part("icons").removeChildren();
    reward.part("icons")
        .add(createRewardIcons(levelRewards()[chosen_ - 1].reward, {.iconSize = 70, .gap = 20}))
        .align(anchor::centre, {});
}

void InviteFriendView::showCode(const InvitationRecord& record) {
    page_->part<Label>("uses.caption").setText(Finished{_TC("word_AlreadyUsed").text + " "});
    // The number of uses has a label of its own between caption and limit, and the box then lines
    // the three up by their new widths.
    page_->part<Label>("uses.used").setText(Finished{text::of(record.code_num)});
    page_->part<Label>("uses.limit").setText(Finished{text::of("/", getInvitationRules().code_use_num)});
    page_->part<LayoutBox>("uses").layOut();
    page_->part<Label>("code").setText(Finished{record.invite_code});
}

namespace {

/// Builds the page once the record has come.
std::unique_ptr<Node> createPage(const RewardCentreRoom& room) {
    // An empty node of the right size is returned at once, and the page goes into it when the
    // answer comes. The callback is bound to that node's scope and refers to the node itself,
    // which stays where it is when the pointer is handed on.
    auto place = std::make_unique<Node>();
    place->setSize(room.size);
    gNewServerActivityMgr->updateAll(
        {place->scope(), [&place = *place] { place.make<InviteFriendView>(place.size()); }});
    return place;
}

const RewardCentreTabs::Entry tab{"INVITE", {.title = "word_INVITE", .create = createPage}};

}  // namespace
