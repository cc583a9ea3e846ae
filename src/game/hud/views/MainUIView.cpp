/*
 * Builds the main screen from its layout and keeps its parts in step. `build` first answers other
 * features' questions about places on the screen, then fills the rooms, and then lays out the
 * bars, on whose cells the task flag, the badges and the guild offer depend. Later changes arrive
 * as calls to the public methods. Buttons are found by id through `getIcon` on each use, since the
 * bars are rebuilt while the screen stands.
 */
#include "game/hud/views/MainUIView.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/GuideState.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/army/ArmyMessages.h"
#include "game/chat/ChatMessages.h"
#include "game/general/HManagerCommand.h"
#include "game/guide/GuideMessages.h"
#include "game/hud/FreeMapAreaMessages.h"
#include "game/hud/FunctionPlaceMessages.h"
#include "game/hud/views/ButtonBar.h"
#include "game/hud/views/HudButtons.h"
#include "game/hud/views/HudGuests.h"
#include "game/hud/views/LordPanel.h"
#include "game/hud/views/MainUiCell.h"
#include "game/hud/views/MoreMenu.h"
#include "game/hud/views/QuickTasks.h"
#include "game/hud/views/ResourcePanel.h"
#include "game/platform/Platform.h"
#include "game/redtips/RedTips.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"
#include "net/gate/SLoginCommand.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVBeautifulLabel.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// Names of parts in the layout. `getIcon` searches them in this order, before the menu of further
// buttons.
constexpr const char* bars[] = {"topRight", "topLeft", "bottom", "left", "right"};

// The count is a function, so that it is read afresh at each update.
struct Badge {
    std::string_view button;
    int (*count)();
};
// Buttons whose badges are set from here. "GIFT" has no real count: it gives 1 while
// `first_pay_gift` is 0, and otherwise 0, which hides the badge.
constexpr Badge badges[] = {
    {"MAIL", [] { return gRedTips->mail.totalNums.get(); }},
    {"LORD", [] { return gRedTips->lord.totalNums.get(); }},
    {"HERO", [] { return gRedTips->hero.totalNums.get(); }},
    {"UNION", [] { return gRedTips->guild.totalNums.get(); }},
    {"ACTIVITY_GATHER", [] { return gRedTips->welfare.totalNums.get(); }},
    {"GIFT", [] { return int(gUser->getModuleData("actorInfo")["first_pay_gift"].asNumber() == 0.0); }},
    {"MARCH", [] { return gRedTips->marchNums.get(); }},
    {"INCREASE", [] { return gRedTips->buffNums.get(); }},
};

}  // namespace

void MainUIView::build() {
    stayBelow();
    page_ = add(Layout::load("mainUI.layout"));
    page_->onTap([] { _GSN(REMOVE_MAIN_TASK_GUIDE_ARROW{}); });
    // The page listens for taps only to clear the guide's arrow, so it mustn't keep them from what
    // lies beneath.
    page_->setSwallows(false);

    gQuestions->answer<ResourceCounter>(contentScope(), [this](const ResourceCounter& counter) {
        return part<ResourcePanel>("resources").getIcon(counter.code);
    });
    gQuestions->answer<RewardTarget>(contentScope(),
                                     [this](const RewardTarget& reward) { return findTarget(reward); });
    gQuestions->answer<MainUIButton>(contentScope(),
                                     [this](const auto& button) { return Weak<Node>(getIcon(button.id)); });
    gQuestions->answer<FunctionPlaces>(contentScope(),
                                       [this](const auto& bar) { return placesOf(bar.direction); });
    gQuestions->answer<FreeMapArea>(contentScope(), [this](const auto&) { return freeMapArea(); });

    part<LordPanel>("lord").show();
    part<ResourcePanel>("resources").show();
    buildWayOut();
    updateUIButtom();
    updateLeftUIPos(gPlatform->notchOffset());
    auto& tasks = part<QuickTasks>("tasks");
    // Connected before the panel is created, because creating it slides it out at once and the
    // task button has to show that.
    tasks.slid.connect(tasks.scope(), [this] { showTaskFlag(); });
    tasks.createQuickLeadTask();
    part<HudGuests>("guests").updateObervationTower();
    // Comes after the bars are filled and moved, since the offer points at the place of the mail
    // button.
    showJoinGuildView();

    _GSN(SHOW_CHATBLOCK_VIEW{});
    _GSN(SHOW_QUEUE_VIEW{});
    _GSN(REDTIP_MAIN_UI_VIEW{});
    if (SHOW_MEMORY) showMemory();
}

void MainUIView::showMemory() {
    auto& label = add(createLabel({.color = QVColor::green, .outline = QVColor::black}));
    label.setPosition({5, engine().screen().height / 2});
    // Asks once a second. Both the timer and the answer belong to the label, so neither needs the
    // screen itself.
    label.every(1, [&label] {
        engine().machine().phone.memoryFigures(
            label.scope(), [&label](int used, int, int) { label.setText(Finished{text::of(used, " KB")}); });
    });
}

void MainUIView::removeUI() {
    _GSN(REMOVE_QUEUE_VIEW{});
    _GSN(REMOVE_CHATBLOCK_VIEW{});
    UiScreen::removeUI();
}

/// What has no count or button of its own goes into the bag.
Weak<Node> MainUIView::findTarget(const RewardTarget& reward) const {
    // The first match wins: diamonds, then a resource counter, then a button. A fashion reward
    // goes to the lord and "UNION" to the guild, but only if the code has no counter. The button
    // may itself be absent, so the result can be empty.
    if (reward.code == "D") return part<LordPanel>("lord").diamonds();
    if (const auto counter = part<ResourcePanel>("resources").getIcon(reward.code)) return counter;
    return getIcon(reward.isFashion ? "LORD" : reward.code == "UNION" ? "UNION" : "PACK");
}

std::vector<Vec2> MainUIView::placesOf(MAINUI_POS direction) const {
    std::vector<Vec2> places;
    // A later bar of the same direction replaces the places of an earlier one; they aren't joined.
    for (const char* name : bars)
        if (const auto& bar = part<ButtonBar>(name); bar.direction() == direction) places = bar.places();
    // The toggle of the further buttons stands in the bottom row without being a cell of the bar,
    // so its place is added last.
    if (direction == MAINUI_POS::MP_Buttom) places.push_back(part<Node>("reduceMore").screenPosition());
    return places;
}

/// Between the bars, and beside the tasks and strips while these are out.
Rect MainUIView::freeMapArea() const {
    // Y grows upwards, so the upper limit is the lowest of the lower edges. With the top bars at
    // 900 and 880, a strip at 850 and the ground's top at 100, the area reaches from 100 to 850
    // and is 750 high. Without a strip the screen's height stands in, which leaves the choice to
    // the bars.
    const auto boxOf = [this](const char* name) { return part<Node>(name).box(); };
    const auto& tasks = part<QuickTasks>("tasks");
    const float left = tasks.isOut() ? tasks.position().x + QueueViewCellSize.width : boxOf("left").right();
    const float bottom = boxOf("worldGround").top();
    const float top = std::min({boxOf("topLeft").y, boxOf("topRight").y,
                                ask(LowestStripBesideTasks{}).value_or(engine().screen().height)});
    return {left, bottom, boxOf("right").x - left, top - bottom};
}

// --- The way between city and world

void MainUIView::buildWayOut() {
    // The layout holds both buttons, and the scene decides which one shows. The hidden one gets no
    // listener, caption or guide id. Each call adds a caption, so this belongs to `build` and not
    // to a later refresh.
    const bool inCity = gSceneMgr->getScene().getSceneId() == SceneId::CityScene;
    const auto build = [this](const char* name, bool shows, const char* title, const char* guideId,
                              void (MainUIView::*go)()) {
        auto& button = part<QVButton>(name);
        Node& ground = *button.parent();
        ground.setVisible(shows);
        if (!shows) return;
        button.onClicked([this, go] { (this->*go)(); });
        auto& caption =
            ground.make<QVBeautifulLabel>(BeautifulLabelOptions{.text = title,
                                                                .texture = "testText2.png",
                                                                .bold = true,
                                                                .outlineSize = 1,
                                                                .outlineColor = {86, 26, 4, 255}});
        caption.setPosition(ground.size().at({0.5f, 0.12f}));
        caption.shrinkTo(ground.size().width);
        gControls->registerControlID(guideId, {.ctrl = button});
    };
    build("world", inCity, "word_territory", "btn_kingdom", &MainUIView::enterWorld);
    build("mainCity", !inCity, "word_castle", "btn_menu_city_entry", &MainUIView::enterMainCity);
}

void MainUIView::enterWorld() {
    // The click is told even if the way is still closed, so that listeners hear of the press
    // itself.
    tell(ClickMainUiBtn{"KINGDOM"});
    if (checkCanEnterWorld())
        gSceneMgr->enterWorld();
    else if (!isGuideOver())
        _GPHP<HManagerProxy>()->guideAutoCollectRes();
}

void MainUIView::enterMainCity() {
    tell(ClickMainUiBtn{"btn_menu_city_entry"});
    // Set before the scene changes, and only while "MQ_151" is the present task.
    if (ask(NowMQTaskId{}) == "MQ_151") tell(SetReturnCityFlag{"WorldScene"});
    gSceneMgr->enterMainCity();
}

// --- The bars

void MainUIView::updateUIButtom() {
    // The order matters: the ground and the top left bar are measured from the rebuilt bars, and
    // the flag and badges are put on cells that are looked up in them.
    for (const char* bar : bars) part<ButtonBar>(bar).rebuild();
    part<MoreMenu>("more").rebuild();
    Node& ground = part<Node>("bottomGround");  // some editions have more buttons than it was drawn for
    // Stretches the ground to the bar's left edge but never shrinks it. With the ground at x 640,
    // the bar from 100 and a width of 450, 540 are needed, which gives a scale of 1.2; a bar from
    // 300 needs 340 and leaves it at 1.
    const float needed = ground.position().x - part<Node>("bottom").box().x;
    ground.setScale({std::max(1.0f, needed / ground.size().width), 1});
    placeTopLeftBar();
    showTaskFlag();
    refershRedTips();
}

/// Beside the lord's panel, or below the other bar where that leaves no room. There it stays above the
/// running works, which begin right under it.
void MainUIView::placeTopLeftBar() {
    constexpr float rowHeight = 80;
    auto& left = part<ButtonBar>("topLeft");
    const Rect lord = part<LordPanel>("lord").box(), right = part<ButtonBar>("topRight").box();
    // Touching still counts as fitting. If the lord's panel ends at 300, the bar is 350 wide and
    // the other begins at 640, then 650 is too far, and the bar goes one row of 80 lower, with the
    // right edges in line.
    const bool fits = lord.right() + left.size().width <= right.x;
    if (fits)
        left.align(anchor::leftTop, {lord.right(), right.top()});
    else
        left.align(anchor::rightTop, {right.right(), right.top() - rowHeight});
}

// Null if neither the bars nor the menu has the button, which is common: callers have to check.
// Don't keep the pointer beyond a rebuild.
MainUiCell* MainUIView::getIcon(std::string_view id) const {
    for (const char* bar : bars)
        if (MainUiCell* cell = part<ButtonBar>(bar).cell(id)) return cell;
    return part<MoreMenu>("more").buttons().cell(id);
}

void MainUIView::updateLeftUIPos(float offset) {
    constexpr float besideLeftBar = 70;
    // The sign tells the side. An offset of 40 puts the left bar at 40 and the tasks at 110, and
    // leaves the right bar at 95 from the edge. An offset of -40 leaves the left ones at 0 and 70
    // and moves the right bar to 135 from the edge.
    const float left = std::max(offset, 0.0f);
    const float right = engine().screen().width - 95 + std::min(offset, 0.0f);
    const auto moveTo = [this](const char* name, float x) {
        Node& node = part<Node>(name);
        node.setPosition({x, node.position().y});
    };
    moveTo("left", left);
    moveTo("tasks", left + besideLeftBar);
    moveTo("right", right);
}

/// The button of the tasks shows whether their panel is out.
void MainUIView::showTaskFlag() {
    if (MainUiCell* cell = getIcon("TASK")) showFlagOn(cell->button(), part<QuickTasks>("tasks").isOut());
}

void MainUIView::onLordLevelUp() {
    // "UNION" is the one button that ever gets a lock. If it has none any more, `removeLock` does
    // nothing, so every level may come through here.
    MainUiCell* guild = getIcon("UNION");
    if (guild && functions::bolUnlockByLordLv("UNION")) guild->removeLock();
}

// --- Badges

void MainUIView::refershRedTip(std::string_view button) {
    // Needs both a row in the table and a button on the screen. Buttons that follow their counts
    // by themselves have no row, so their names are passed over here.
    const auto* badge = std::ranges::find(badges, button, &Badge::button);
    if (MainUiCell* cell = getIcon(button); cell && badge != std::end(badges))
        cell->showRedTip(badge->count());
}

void MainUIView::refershRedTips() {
    for (const Badge& badge : badges) refershRedTip(badge.button);
    // The mark for guild help belongs to the guests and not to a button, so the table can't reach
    // it.
    part<HudGuests>("guests").refershRedTip_GuildHelp();
}

// --- A guild for who has none

void MainUIView::showJoinGuildView() {
    constexpr Vec2 fromMiddle{-20, 0};
    const MainUiCell* mail = getIcon("MAIL");
    // Offered only in the city, after the guide, with guilds unlocked, and with a mail button to
    // point at. A case that fails leaves the flag alone, so the next build tries again.
    if (hasOfferedGuild_ || !mail || gSceneMgr->getScene().getSceneId() != SceneId::CityScene ||
        !isGuideFinished() || !functions::bolUnlockByLordLv("UNION"))
        return;
    const Vec2 tip = mail->toScreen(mail->size().at(anchor::top)) + fromMiddle;
    // Takes the guests' answer, so an offer that they didn't show doesn't count as made.
    hasOfferedGuild_ = part<HudGuests>("guests").showJoinGuildView(tip);
}

void MainUIView::removeGuideRemindView() {
    part<HudGuests>("guests").removeGuideRemindView();
    // Lets a later build make the offer again.
    hasOfferedGuild_ = false;
}
