/*
 * Plays a beginner's way through the game by tapping parts of the screen by name. The steps are
 * kept in a table, in the order in which they build on each other, and most follow one pattern:
 * accept a task, do the work, let an hour pass, hand the task in. Nearly all taps go through
 * `tap()`, which runs the test's hook and waits for the screen to settle. `waitFor()` bridges what
 * takes an unknown time, and `readNews()` clears the screen of rewards before the next step.
 */
#include "game/Journey.h"

#include "base/Text.h"
#include "battle/BattleBase.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterMessages.h"
#include "game/campaign/views/FightStage.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "game/formation/views/HeroDrag.h"
#include "game/login/NewPlayer.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/mail/HEmailCommand.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "net/ProxyManager.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

// Places in the city.
constexpr int castle = 1, wall = 2, institute = 20, warehouse = 23, barracks = 43, goldMine = 45, quarry = 71,
              ironMine = 72, lumberCamp = 73, farm = 74;

constexpr MeshId monster{126, 238};  // near his castle

}  // namespace

// The order matters: a later step uses the buildings, heroes and tasks that earlier ones have
// brought. Some requests stand here more than once, such as that of an upgrade, so a test must
// look for a rise in their number and not for their presence.
const std::vector<Journey::Step> Journey::steps = {
    {"follows story and tutorial", &Journey::followStoryAndTutorial, "IndexAction.run"},
    {"raises the castle", &Journey::raiseTheCastle, "BuildingAction.buildingUpgrade"},
    {"dresses the lord", &Journey::dressTheLord, "LordAction.setLordEquip"},
    {"grows the city", &Journey::growTheCity, "BuildingAction.buildingUpgrade"},
    {"researches", &Journey::research, "BuildingAction.studyTech"},
    {"raises the lumber camp", &Journey::raiseTheLumberCamp, "BuildingAction.buildingUpgrade"},
    {"summons and promotes", &Journey::summonAndPromote, "HeroAction.militaryUpgrade"},
    {"wins a stage", &Journey::winAStage, "AttackAction.attack"},
    {"trains", &Journey::trainSoldiers, "BuildingAction.finishTrain"},
    {"forges", &Journey::strengthenEquipment, "BuildingAction.doForging"},
    {"joins a guild and helps", &Journey::joinAGuildAndHelp, "GroupAction.helpAll"},
    {"chats", &Journey::chat, "Req_Chat_Send"},
    {"gathers and hunts", &Journey::gatherAndHunt, "Req_March"},
    {"reads the reports", &Journey::readTheReports, "MailBoxAction.read"},
    {"tops up", &Journey::topUp, "MobileAction.androidExcPurchase"},
    {"buys", &Journey::buy, "FeedAction.buyMys"},
    {"fights in the arena", &Journey::fightInTheArena, "AttackAction.attack"},
    {"takes rewards of tasks and events", &Journey::takeRewards, "SevenTaskAction.getSevenTask"},
};

void Journey::followStoryAndTutorial() {
    expectNewPlayers(game_);
    guide_.signIn();
    guide_.play();
}

// Needs a player who has already finished the tutorial, since it waits for the city and then for a
// free LORD button.
void Journey::comeBack() {
    guide_.signIn();
    waitFor("cityView");
    game_.pass(1s);
    // Greetings and offers close by a tap beside them or by their cross.
    for (int tries = 0; tries < 9 && !isFree("LORD"); ++tries) {
        // Beside and cross take turns, as a dialog may answer to just one of them. Both go to the
        // touches directly and not through `tap()`, so the test's hook does not run here.
        if (tries % 2 == 0)
            tapBeside();
        else if (game_.has("btnClose"))
            engine().touches().tap(game_.box("btnClose").centre());
        game_.pass(0.5s);
    }
}

void Journey::raiseTheCastle() {
    accept("MQ_160");
    tap("MQ_160");  // leads to the castle and opens its buttons
    tap("buildControl.upgrade");
    tap("btnUpgrade");
    waitAnHour();
    handIn("MQ_160");
}

void Journey::dressTheLord() {
    accept("MQ_170");
    tap("MQ_170");  // leads to his equipment
    // Takes the first piece in the bag, which therefore must not be empty. The part on the screen
    // carries the id of the piece as its name.
    tap(gLordMgr->equipment.pieces(EquipPlace::Bag).front().idu);
    tap("btnWear");
    tap("btnClose");
    handIn("MQ_170");
}

void Journey::growTheCity() {
    // A task is accepted before its building is raised and handed in before the next is accepted,
    // since the panel leads from one to the other.
    for (const auto& [task, slot] : {std::pair{"MQ_180", farm}, {"MQ_201", barracks}, {"MQ_203", castle}}) {
        accept(task);
        raise(slot);
        handIn(task);
    }
}

void Journey::raiseTheLumberCamp() {
    // The castle and its wall go first, since no other building may be higher.
    accept("MQ_210");
    // Nine raises by one level each. The wall goes ahead of the castle both times, and the four
    // raises of the lumber camp follow once the castle allows them.
    for (const int slot : {wall, wall, castle, wall, castle, lumberCamp, lumberCamp, lumberCamp, lumberCamp})
        raise(slot);
    handIn("MQ_210");
}

void Journey::research() {
    accept("MQ_205");
    tap("MQ_205");  // leads to a free place
    build(institute, "Institute");
    tap("MQ_205");  // leads into the institute
    for (const char* part : {"branch1", "TCM1", "btnRight"}) tap(part);
    waitAnHour();
    handIn("MQ_205");
}

void Journey::summonAndPromote() {
    tap("HERO");
    tap("heroH1.btnSummon");
    // The card is shown first and the hero on a stage after it. Both come after an animation, so
    // they are waited for.
    waitFor("tapToContinue");
    tap("tapToContinue");
    waitFor("stage.btnOk");
    tap("stage.btnOk");

    tap("heroH16");
    tap("btnWear");
    game_.pass(1s);  // until the items lie in their slots
    tap("btnWear");  // it promotes him now
    waitFor("btnConfirm");
    for (const char* part : {"btnConfirm", "btnClose", "btnClose"}) tap(part);
}

void Journey::winAStage() {
    accept("MQ_220");  // leads to the campaign
    winStages("MQ_220", "CP1_1", {"BR1_4"});
}

// Wins the stages in the given order and hands the task in once, after the last. It can start from
// the main screen or from an open campaign.
void Journey::winStages(const std::string& task, const std::string& chapter,
                        std::initializer_list<const char*> stages) {
    for (const char* stage : stages) {
        // After a won stage the chapters may still be open. The task is tapped just when they are
        // not, as it then leads there.
        if (!game_.has(chapter)) tap(task);
        tap(chapter);
        // The chapter may greet him with a box. It has to be opened and closed first, or it would
        // lie over the stages.
        if (gSceneMgr->getScene().getViewEx<BoxRecv>()) {
            waitFor("openBox");
            tapBeside();
            readNews();
        }
        tap(stage);
        fightStage(game_, task);
        readNews();
    }
    handIn(task);
}

void Journey::trainSoldiers() {
    accept("MQ_230");
    tap("MQ_230");  // leads to the barracks and opens their buttons
    tap("buildControl.enter");
    tap("btnTrain");
    waitAnHour();
    // The view may have moved since the order was given. The building is brought back before the
    // tap on its picture, which fetches the trained soldiers.
    lookAt(barracks);
    tap(text::of("building", barracks, ".picture"));
    handIn("MQ_230");
}

void Journey::strengthenEquipment() {
    tap("LORD");
    for (const char* part : {"slot3.btnStrengthen", "btnStrengthen", "btnClose"}) tap(part);
}

void Journey::joinAGuildAndHelp() {
    tap("UNION");
    for (const char* part : {"btnJoin", "guild_1.btnJoin", "joinBtn", "btnHelp", "accelerateBtn"}) tap(part);
    waitAnHour();  // until somebody asks
    for (const char* part : {"btnHelpAll", "btnClose", "btnClose"}) tap(part);
}

void Journey::chat() {
    tap("strip");
    tap("input");
    // Typing needs the field that the tap before has made active.
    game_.type("Good evening!");
    for (const char* part : {"btnSend", "btnClose"}) tap(part);
}

void Journey::gatherAndHunt() {
    tap("world");
    waitFor("worldMap");
    game_.pass(2s);
    autoCollectRes(std::string(ResType::Foodstuff));  // shows him the nearest field
    game_.pass(1s);
    for (const char* part : {"worldMap", "btn_cell_gather", "btnQuick", "btnMarch"}) tap(part);
    // Lets the first march come to its end before the second sets out.
    waitAnHour();
    // Touches the tile by message, so it does not matter which part of the map is in view.
    _GSN(TOUCH_TILE{monster});
    game_.pass(1s);
    for (const char* part : {"btn_word_attack", "btnQuick", "btnMarch"}) tap(part);
    waitAnHour();
    tap("mainCity");
    waitFor("cityView");
}

void Journey::readTheReports() {
    tap("MAIL");
    tap("reportBtn");
    // The list is held in a variable of its own while the loop opens the mails one by one, which
    // the server is told of.
    const HEmailCommand::Mails reports = _GPHC<HEmailCommand>()->mails(MailType::Report);
    EXPECT_EQ(reports.size(), 2u) << "of the field and of the monster";
    for (const AllSystemMailDataStruct& report : reports) {
        tap("mail_" + report.id);
        tap("mailReader.btnClose");
    }
    tap("btnClose");
}

void Journey::topUp() {
    openShop();
    tap("btnAddD");  // closes the shop
    tap("charge_2.btnBuy");
    readNews();
    tap("btnClose");
}

void Journey::buy() {
    openShop();
    for (const char* part : {"tabMESTERYSTORE", "good0.btnBuy", "btn1"}) tap(part);
    readNews();
    tap("btnClose");
}

void Journey::fightInTheArena() {
    accept("BQ_30");
    tap("BQ_30");
    // Picks the last opponent of the list. His rank is part of the name of his mark.
    tap(text::of("fighter", gCrossArenaMgr->info().opponents.back().rank, ".attackMark"));
    int place = 0;
    // `place` is raised before use, so H21 goes to place1, H12 to place2, H16 to place3 and H1 to
    // place4. He must own all four by now.
    for (const char* hero : {"H21", "H12", "H16", "H1"})
        moveHero(game_, text::of("head_", hero), game_.box(text::of("place", ++place)).centre());
    tap("btnChallenge");
    waitFor("btnAuto");
    // Computes the fight to its end at once, instead of waiting for it to play.
    gBattleMgr->runningBattle()->runToEnd();
    waitFor("btnConfirm");
    tap("btnConfirm");
    waitFor("btnReturn");
    tap("btnReturn");
    handIn("BQ_30");
}

void Journey::takeRewards() {
    // Opens a place, taps the parts in order, lets the rewards fly and closes it, so that the next
    // place can be tapped from the main screen.
    const auto take = [this](const char* place, std::initializer_list<const char*> parts) {
        tap(place);
        for (const char* part : parts) tap(part);
        readNews();
        tap("btnClose");
    };
    take("ACTIVITY_GATHER", {"tabTASK_DAILY.button", "DQ_5.btnClaim"});
    take("ACTIVITY_GATHER", {"tabLEVEL_GIFT.button", "level10.button"});
    take("SEVENDAY", {"T1_1.btnClaim"});
}

// Continues after the last step of the table. MQ_240 has no fixed number of raises: the gold mine
// is raised until another task has become the current one.
void Journey::finishMainTasks() {
    accept("MQ_240");
    while (gTaskMgr->getNowMQTaskId() == "MQ_240") raise(goldMine);  // hands itself in
    accept("MQ_260");
    winStages("MQ_260", "CP2_2", {"BR2_1", "BR2_2"});
    accept("MQ_280");
    // He needs more stone and iron than he has been given. Who comes to raise a building takes what it holds.
    build(quarry, "Quarry");
    build(ironMine, "Iron Mine");
    build(warehouse, "Warehouse");
    // One entry is one level. The castle stands last, after the buildings that give or hold what
    // it costs.
    for (const int slot : {quarry, ironMine, warehouse, warehouse, warehouse, castle}) raise(slot);
    handIn("MQ_280");
    accept("MQ_300");
    winStages("MQ_300", "CP2_2", {"BR2_3", "BR2_4"});
    accept("MQ_320");
    for (const int slot : {quarry, ironMine, institute, institute, institute, castle}) raise(slot);
    handIn("MQ_320");
    accept("MQ_330");
    raise(warehouse);
    handIn("MQ_330");
    accept("MQ_340");
    winStages("MQ_340", "CP3_3", {"BR3_1", "BR3_2", "BR3_3", "BR3_4"});
    // With the tasks done, the panel's entry leads to a building, whose buttons must be open.
    tap("MQ_road");
    EXPECT_TRUE(game_.has("buildControl.upgrade"));
}

// --- Tasks

void Journey::talk(const std::string& task) {
    // Accepting and handing in are the same taps; the state of the task decides what they do. The
    // text is tapped on until it is gone, nine times at most.
    tap(task);
    tap("frame." + task);
    for (int answers = 0; answers < 9 && game_.has("html"); ++answers) tap("html");
}

void Journey::accept(const std::string& task) { talk(task); }

void Journey::handIn(const std::string& task) {
    talk(task);
    readNews();
}

// --- The city

void Journey::lookAt(int slot) {
    // To the right of the queue strips.
    getCityView()->lookAt(CityView::placeOf(slot) + Vec2{-100 / getCityView()->scale().x, 100});
    game_.pass(0.5s);
}

// A task may have opened the buttons already, so the building is touched just when they are
// missing. The view is moved first, or the building could lie off the screen.
void Journey::enter(int slot, const std::string& button) {
    lookAt(slot);
    // Some tasks open the buttons of their building.
    if (!game_.has("buildControl")) tap(text::of("building", slot, ".picture"));
    tap("buildControl." + button);
}

// One level. News is read at the end because a finished building can bring a celebration that
// would cover the next tap.
void Journey::raise(int slot) {
    enter(slot, "upgrade");
    tap("btnUpgrade");
    waitAnHour();
    readNews();
}

// Needs a free place. The wheel is dragged on by 60 until the name in its middle is the wanted
// one, nine turns at most.
void Journey::build(int slot, const std::string& name) {
    constexpr float oneFurther = 60;
    lookAt(slot);
    tap(text::of("slot", slot));
    for (int turns = 0; turns < 9 && game_.text("chosenName") != name; ++turns) {
        game_.drag("buildWheel", {0, oneFurther});
        game_.pass(0.3s);
    }
    tap("btnConditions");
    tap("btnBuild");
    waitAnHour();
}

// --- Hands and eyes

void Journey::openShop() {
    // The button may be folded away, and `reduceMore` then brings it out.
    if (!game_.has("SHOP")) tap("reduceMore");
    tap("SHOP");
}

void Journey::tap(const std::string& part) {
    game_.tap(part);
    // Runs before the pause, so the hook acts when the request has left but the game has had
    // little time for the answer. It may throw, which ends the whole step here.
    if (afterTap) afterTap();
    game_.pass(0.6s);
    // Pictures are taken just when a folder is set. The number is raised first, so the first one
    // is called journey1001.
    if (pictureFolder())
        game_.savePicture(text::of(pictureFolder(), "/journey", ++pictures_, "_", part, ".png"));
}

// Looks five times a second and gives up after about 60 s. The exception carries the tree of the
// screen, to show what was there instead.
void Journey::waitFor(const std::string& part) {
    for (int tries = 0; !game_.has(part); ++tries) {
        if (tries > 300) throw std::runtime_error(text::of(part, " does not come:\n", game_.tree()));
        game_.pass(0.2s);
    }
    game_.pass(0.5s);
}

void Journey::waitAnHour() {
    // The clock jumps first. The frames that follow let the game notice the finished works and ask
    // the server about them.
    game_.clock.pass(3600);
    game_.pass(1.5s);
}

void Journey::tapBeside() {
    engine().touches().tap({20, 20});
    game_.pass(0.5s);
}

// Ends after three quiet looks in a row. News sets the count to -1, which the loop raises to 0, so
// it starts over: a reward seen at the first look and gone at the second makes four looks. A new
// level waits for a tap, while the other two are left to go by themselves.
void Journey::readNews() {
    const BaseScene& scene = gSceneMgr->getScene();
    for (int quiet = 0; quiet < 3; ++quiet) {
        const bool hasRisen = scene.getView<LordLvUp>();
        if (hasRisen) tapBeside();
        if (hasRisen || scene.getView<NewFunctions>() || scene.getView<GainReward>()) quiet = -1;
        game_.pass(0.5s);
    }
}

// Asks what a touch at the middle of the part would reach first. If that is the part or something
// inside it, nothing lies over it; a dialog would come first in the list.
bool Journey::isFree(const std::string& part) {
    const auto touched = Touches::touchedAt(*engine().scene(), game_.box(part).centre());
    return !touched.empty() && touched.front()->isInside(game_.part(part));
}
