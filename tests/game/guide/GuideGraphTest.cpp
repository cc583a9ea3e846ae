/*
 * Tests the guide graph, the rule for finished groups and the reading of step rows, without a game
 * or a display. The fixture is a GuideGraph itself, so the tests call start, loadStep or gotoStep
 * directly and compare the running ids. A listener collects the ended steps in completed, in the
 * order of their ends. Events go straight to the waiting steps, so no time has to pass.
 */
#include "base/LoggedErrors.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/guide/TestSteps.h"
#include "game/stage/BattleScreenMessages.h"

#include <gmock/gmock.h>

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// The graph without a game. A step with the action "forceGuideStepFinish" is doing until the test ends it.
struct GuideSteps : testing::Test, GuideGraph {
    GuideSteps() {
        services.make<Questions>();
        // Each id is followed by a space, so that completed + running() reads as one list: "G1 "
        // and "G3" give "G1 G3".
        services.make<GlobalEvent>().addTaskListener<GuideStepComplete>(
            scope, [this](const GuideStepComplete& step) { completed += step.stepId + ' '; });
    }
    // A test must take the errors that it causes. Whatever is left in the log fails it here, so
    // unexpected errors can't go unnoticed.
    ~GuideSteps() override { EXPECT_THAT(errors.take(), IsEmpty()); }

    // The graph asks for the progress again while it runs, so a test can move the player on
    // between two events by changing reached.
    GuideProgress progress() const override { return reached; }
    void run(const std::string& table) { start(stepRows(table), false); }
    std::string running() const { return runningIds(*this); }
    template <class Event>
    static void send(const Event& event = {}) {
        gEvent->dispatchTaskEvent(event);
    }

    Services services;
    LoggedErrors errors;
    Scope scope;
    GuideProgress reached;
    std::string completed;
};

}  // namespace

TEST(GuideProgress, TheMainTaskDecidesOnceTheStoredRecordIsPastTheStory) {
    // The last column is the highest group that is over. With recordId_12 stored and main task 15
    // it is 14, as the group of the current task is still open; without a main task it is the
    // stored 12. With the guide task over, step 10000 finishes all groups, while at 10001 the
    // stored record alone counts: 170, not 189.
    const struct {
        const char* stored;
        std::optional<int> mainTask;
        int step;
        bool guideTaskOver;
        int lastRecordOver;
    } cases[] = {
        {"", 20, 5, false, 0},
        {"recordId_1", 20, 5, false, 1},
        {"recordId_12", 12, 5, false, 11},
        {"recordId_12", 15, 5, false, 14},
        {"recordId_12", {}, 5, false, 12},
        {"rubbish", 15, 5, false, 14},
        {"rubbish", {}, 5, false, 0},
        {"", 160, 10000, true, 200},
        {"", 160, 10001, true, 0},
        {"recordId_170", 190, 10001, true, 170},
    };
    for (const auto& [stored, mainTask, step, guideTaskOver, last] : cases)
        for (int record = 1; record <= 200; ++record)
            ASSERT_EQ((GuideProgress{stored, mainTask}.isOver(step, record, guideTaskOver)), record <= last)
                << stored << ", group " << record;
}

TEST_F(GuideSteps, ALoginStartsTheEntriesOfTheCurrentGroupInTheOrderOfTheirNumbers) {
    // Group 10 is stored and task 11 is current, so groups up to 10 are over. G10 starts because
    // its parent is over, while G11 still waits for G10. G12 is held back by noInit, and G13 names
    // an unknown parent, which is logged. G9 comes before G10 because the numbers are compared,
    // not the texts.
    reached = {"recordId_10", 11};
    run(R"({"G1": {}, "G2": {"depend": "G1"},
        "G10": {"depend": "G2", "recordId": "recordId_11"}, "G11": {"depend": "G10", "recordId": "recordId_11"},
        "G9": {"recordId": "recordId_12"}, "G12": {"depend": "G2", "recordId": "recordId_11", "noInit": 1},
        "G13": {"depend": "G77", "recordId": "recordId_11"}})");
    EXPECT_EQ(running(), "G9 G10");
    EXPECT_THAT(errors.take(), ElementsAre(HasSubstr("row G13, depend")));

    // Only G12 is taken, since noInit matters at the start of the table and not here. The others
    // are over, running or unknown, and each leaves an error.
    for (const char* id : {"G1", "G9", "G77", "G12"}) loadStep(id);
    EXPECT_EQ(running(), "G9 G10 G12");
    EXPECT_THAT(errors.take(),
                ElementsAre(HasSubstr("G1 is over"), HasSubstr("G9 is running"), HasSubstr("G77")));
}

TEST_F(GuideSteps, AnEndStartsTheChildrenOfItsOwnGroupAndThoseThatAreNotOver) {
    run(R"({"G1": {"triggerEvent": ["CameraComplete"], "triggerParam": ["null"]},
        "G2": {"depend": "G1", "unique": "PC", "action": "forceGuideStepFinish"}, "G3": {"depend": "G2"},
        "G4": {"depend": "G1", "recordId": "recordId_11"}, "G5": {"depend": "G1", "recordId": "recordId_12"},
        "G6": {"depend": "G1", "triggerEvent": ["GuideStepComplete"], "triggerParam": ["G2"]}})");
    // The player moves on while G1 waits, so groups up to 11 are now over. G4 is therefore left
    // out and G5 starts, but G2, G3 and G6 still run, being of G1's own group.
    reached = {"recordId_11", 12};
    send<CameraComplete>();
    // G6 hears the end of G2, so the children are all listening before the first of them acts.
    // Those of the own group come before the end of G1 is announced, G5 after it.
    EXPECT_EQ(completed, "G2 G6 G3 G1 G5 ");
    EXPECT_EQ(running(), "");
    EXPECT_FALSE(gEvent->hasEvent<CameraComplete>());
}

TEST_F(GuideSteps, TriggersMatchByTheirParameters) {
    // The first event must leave G1 waiting and the second must end it. The parameter is put into
    // the table as JSON, so a string brings its own quotes.
    const auto expect = [&](const char* event, const char* param, auto other, auto wanted) {
        run(text::of(R"({"G1": {"triggerEvent": [")", event, R"("], "triggerParam": [)", param, "]}}"));
        send(other);
        EXPECT_EQ(running(), "G1") << event;
        send(wanted);
        EXPECT_EQ(running(), "") << event;
    };
    // The refused events are near misses: another value, another event with the same value, the
    // two heroes the other way round, or MQ_100 where MQ_10 is wanted.
    expect("EnterCity", R"("true")", EnterCity{false}, EnterCity{true});
    expect("EnterCity", R"("false")", MilitarySet{}, EnterCity{false});
    expect("EnterBattle", "[0, 1]", EnterBattle{0, "2"}, EnterBattle{0, "1"});
    expect("BattleEnd", R"("win")", BattleEnd{2}, BattleEnd{1});
    expect("PreBattleEnd", R"("null")", BattleEnd{2}, PreBattleEnd{2});
    expect("BattleMeet", R"(["H1", "CH2"])", BattleMeet{"CH2", "H1"}, BattleMeet{"H1", "CH2"});
    expect("BuildComplete", R"("B11")", BuildComplete{45, "B3"}, BuildComplete{45, "B11"});
    expect("TaskAccept", R"("MQ_10")", TaskAccept{"MQ_100"}, TaskAccept{"MQ_10"});
    expect("HarvestSoldires", R"("S1")", TrainComplete{"S1"}, HarvestSoldires{"S1"});
}

TEST_F(GuideSteps, ADoingStepHoldsItsSenderAndIsNeitherStartedAgainNorRemoved) {
    run(R"({"G1": {"triggerEvent": ["BattleEnd", "EnterCity"], "triggerParam": ["null", "null"],
                   "action": "forceGuideStepFinish"}, "G2": {}, "G3": {"depend": "G1", "triggerEvent": []}})");
    // The sender hands over a job to be called when the event is dealt with. G1 is doing until the
    // test ends it, so the job must wait.
    gEvent->dispatchTaskEvent(BattleEnd{1}, {scope, [&] { completed += "sender "; }});
    send<EnterCity>();
    removeStep("G1");
    removeAllSteps();
    EXPECT_THAT(errors.take(),
                ElementsAre(HasSubstr("G1 has started"), HasSubstr("G1 can't"), HasSubstr("G1 can't")));
    // G2 is still there too: removeAllSteps removes nothing while a step is doing.
    EXPECT_EQ(running() + completed, "G1 G2");

    // Cuts off the children of G1 first. Otherwise G3 would start at its end and show up beside
    // G2, as its empty list of triggers keeps it waiting.
    removeDepends();
    getStep("G1")->finish();
    EXPECT_EQ(completed, "sender G1 ");
    EXPECT_EQ(running(), "G2");
}

TEST_F(GuideSteps, AWaitInTheBattleGoesWithItsStep) {
    std::vector<BattleWaitTime> waits;
    gQuestions->obey<BattleWaitTime>(scope, [&](const BattleWaitTime& wait) { waits.push_back(wait); });
    run(R"({"G1": {"triggerEvent": ["BattleWait"], "triggerParam": [1.5], "action": "resetStep",
                   "actionParam": ["G3", "G2"]},
        "G2": {"triggerEvent": ["BattleWait"], "triggerParam": [2]}, "G3": {"noInit": 1}})");
    ASSERT_EQ(waits.size(), 2u);
    EXPECT_EQ(waits[0].delay, 1.5f);
    waits[0].job({});
    // G1 has brought in G3 and taken G2 away. The battle still holds the job of G2, and calling it
    // after the step is released must do nothing.
    releaseGoneSteps();
    waits[1].job({});
    EXPECT_EQ(completed + running(), "G1 G3");
}

TEST_F(GuideSteps, ABranchEndsWithTheStepThatItChooses) {
    const char* table = R"({"G1": {"triggerEvent": ["EnterCity"], "triggerParam": ["null"],
                                   "action": "checkRecord", "actionParam": ["recordId_5", "G2", "G3"]},
        "G2": {"action": "forceGuideStepFinish"}, "G3": {}})";
    run(table);
    send<EnterCity>();
    // Nothing is stored, so the branch takes G3, which ends at once and G1 with it. G2 is left
    // waiting as an entry of its own. The exchange empties completed for the second half.
    EXPECT_EQ(std::exchange(completed, {}) + running(), "G3 G1 G2");

    reached.stored = "recordId_5";
    run(table);
    send<EnterCity>();
    // Now G2 is chosen and stays doing, so the end of G1 is held back until G2 is finished.
    EXPECT_EQ(completed, "");
    getStep("G2")->finish();
    EXPECT_EQ(completed + running(), "G1 G2 G3");
}

TEST_F(GuideSteps, GoingToAStepFollowsTheGraph) {
    run(R"({"G1": {}, "G2": {"depend": "G1", "action": "maskClose"},
        "G3": {"depend": "G2", "action": "forceGuideStepFinish"}})");
    // An unknown id changes nothing and logs nothing, or the destructor would fail the test.
    gotoStep("G77");
    gotoStep("G1");
    EXPECT_EQ(running(), "G1");
    // Passes over G2 and leaves G1 behind. G3 must be doing at once, not merely waiting for a
    // trigger.
    gotoStep("G3");
    EXPECT_EQ(running(), "G3");
    EXPECT_TRUE(getStep("G3")->isDoing());
}

TEST(GuideStepTable, ABadRowNamesItsField) {
    // Each row has one fault and the field that must be named for it. Two events need two
    // parameters, for example, and BattleMeet wants a pair of heroes as its one parameter.
    const std::pair<const char*, const char*> cases[] = {
        {R"("recordId": "record_1")", "recordId"},
        {R"("triggerEvent": ["Rain"], "triggerParam": ["null"])", "triggerEvent"},
        {R"("triggerEvent": ["EnterView", "ExitView"], "triggerParam": ["view_hero"])", "triggerParam"},
        {R"("triggerEvent": ["BattleMeet"], "triggerParam": ["H1"])", "triggerParam"},
        {R"("checkMethod": "checkMood")", "checkMethod"},
        {R"("checkMethod": "checkMainTaskCompleted", "checkParam": ["MQ_1", "closeMe", "eatMe"])",
         "checkParam"},
        {R"("action": "addFullMask")", "action"},
        {R"("action": "moveToGrid", "actionParam": "there")", "actionParam"},
        {R"("action": "removeStep", "actionParam": "G1")", "actionParam"},
        {R"("action": "resetStep", "actionParam": [])", "actionParam"},
        {R"("action": "battleLookAt", "actionParam": [1, 2])", "actionParam"},
        {R"("action": "showDlg", "actionParam": [{"id": "H1"}])", "actionParam"},
    };
    for (const auto& [fields, field] : cases) {
        Data data = readJson(text::of('{', fields, '}')).data;
        // Adds a record where the case has none, so that the field under test is the only one to
        // complain about.
        if (!data.has("recordId")) data.set("recordId", "recordId_1");
        GuideStepRow row;
        Reading reading("G1");
        readValue(row, data, reading);
        // Has to stop the test here, since front() needs at least one problem.
        ASSERT_FALSE(reading.isClean()) << fields;
        EXPECT_THAT(reading.problems().front(), AllOf(HasSubstr("G1"), HasSubstr(field))) << fields;
    }
}
