/*
 * Checks the rules that WorldMgr works out from the state of the player: march times, the soldier
 * limit, the choice for a quick march, the count of marches, the owners of marches and the names
 * of cells. Each test first puts that state in place, either by calling the command objects or by
 * pushing a server message, and then asks WorldMgr. The state lives in global objects, so within a
 * test the order of the steps matters and later checks build on earlier ones.
 */
#include "game/world/WorldMgr.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/BuffMgr.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/hero/HHerosCommand.h"
#include "game/lord/HLordCommand.h"
#include "game/redtips/RedTips.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldRuleTable.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

using enum March_Type;
using testing::ElementsAre;

namespace {

class WorldRules : public testing::Test {
protected:
    // Delivers a message as if the server had sent it, and lets half a second pass so that it has
    // been handled when this returns.
    void push(const char* code, const std::string& body) {
        player_.server.push(code, readJson(body).data);
        player_.pass(0.5);
    }

    TestPlayer player_;
};

}  // namespace

// The distance is the root of dx² + (dy / 2)². From {10, 20} to {14, 26} that is 4 columns and 6 /
// 2 = 3 rows, so 5, and 48 rows count as much as 24 columns. The army needs 8 for each unit, hence
// 5 * 8 = 40, and a modifier of 0.5 makes it 60. S5 has a count of 0 and has no say in the pace.
// The neighbouring cell shows that a scout takes rtime1 even over the shortest way.
TEST_F(WorldRules, TheSlowestSoldierSetsThePaceAndRowsCountHalf) {
    constexpr MeshId home{10, 20};
    const std::map<std::string, int> army{{"S1", 10}, {"S4", 10}, {"S5", 0}};
    // Only the transport case below is changed by this buff, by the factor 1.5; the scout and
    // monster cases keep their plain times.
    gBuffMgr->setCommonBuff({"10_spd_transport", 0.5});
    const struct {
        MeshId to;
        March_Type type;
        std::map<std::string, int> soldiers;
        double modifier, time;
    } cases[] = {
        {{34, 20}, MARCH_TP_SCOUT, {}, 0, 24 * worldRules["spd_reconnoitre"]},
        {{10, 68}, MARCH_TP_SCOUT, {}, 0, 24 * worldRules["spd_reconnoitre"]},
        {{14, 26}, MARCH_TP_NPC, {}, 0, 5 * worldRules["spd_monster"]},
        {{14, 26}, MARCH_TP_TRANSPORT, {}, 0, 5 * worldRules["spd_transport"] * 1.5},
        {{11, 21}, MARCH_TP_SCOUT, {}, 0, worldRules["rtime1"]},
        {{14, 26}, MARCH_TP_ATK, army, 0, 5 * 8},
        {{14, 26}, MARCH_TP_ATK, army, 0.5, 5 * 8 * 1.5},
        {{400, 20}, MARCH_TP_COLLECT, {}, 0, worldRules["mtime1"]},
    };
    for (const auto& [to, type, soldiers, modifier, time] : cases)
        EXPECT_EQ(WorldMgr::getMarchTime(home, to, type, soldiers, modifier), int(time))
            << to.key() << " " << int(type);
}

// The boosts multiply. SIZE_M2 alone lifts 10000 to 15000, and with SIZE_M1 it becomes 18000, a
// fifth more than 15000; adding both shares to the base first would give 17000. An end time one
// second in the past counts as no boost.
TEST_F(WorldRules, OnlyRunningDrumsRaiseTheSoldierLimitOneAfterTheOther) {
    const auto limitWith = [](double first, double second) {
        const auto boost = [](double seconds) { return Data::map({{"endTime", getServerTime() + seconds}}); };
        _GPHC<HCityIncreaseCommand>()->handleMsg(Reply<MainCity_Increase>{
            .time = getServerTime(),
            .hasInfo = true,
            .answer = {.buff_info = Data::map({{"SIZE_M1", boost(first)}, {"SIZE_M2", boost(second)}})}});
        return gWorldMgr->getSoldierLimit();
    };
    EXPECT_EQ(limitWith(-1, -1), 10000);
    EXPECT_EQ(limitWith(-1, 60), 15000);
    EXPECT_EQ(limitWith(60, 60), 18000);
}

// Heroes are ordered by falling military_lv, and equal ones by the number in their id: H2 comes
// before H12, although it was added later and would follow it as text.
TEST_F(WorldRules, AQuickMarchTakesTheBest) {
    auto& heros = *_GPHC<HHerosCommand>();
    heros.setHero({.heroId = "H3", .military_lv = 4});
    heros.setHero({.heroId = "H12", .military_lv = 2});
    heros.setHero({.heroId = "H2", .military_lv = 2});
    EXPECT_THAT(gWorldMgr->autoSelectHeros(3), ElementsAre("H3", "H2", "H12"));
    EXPECT_THAT(gWorldMgr->autoSelectHeros(), ElementsAre("H3", "H2")) << "the castle allows two";
    // H3 stays on the march for the rest of the test, so the quick march below has to do without
    // it. Asking for nine gives no more than those who are in the city.
    heros.setMarching("H3", true);
    EXPECT_EQ(gWorldMgr->autoSelectHeros(9).size(), heros.heroInCity().size());

    // Hurt and marching soldiers are taken off the sum: S1 has 300 - 20 - 180 = 100 left, and S3
    // has 9 - 9 = 0 and drops out of the march. The S2 in the result are soldiers that the player
    // has from the start.
    for (const char* soldier : {R"({"id":"S6","sum":5})", R"({"id":"S1","sum":300,"hurt":20,"march":180})",
                                R"({"id":"S3","sum":9,"march":9})"})
        _GPHC<HBarracksCommand>()->updateSoldier(readJson(soldier).data);
    auto march = gWorldMgr->getQuickMarchData(true, true);
    std::string soldiers;
    for (const auto& kind : march.soldiers) soldiers += text::of(kind.id, " ", kind.num, ", ");
    EXPECT_EQ(soldiers, "S6 5, S2 120, S1 100, ");
    EXPECT_EQ(march.limit, 10000 + WorldMgr::getHeroPlusToSoldierLimit(march.heros));
    EXPECT_EQ(march.lord, int(LordState::LORD_STATE_MARCH));
    // A lord in prison can't lead, so the march carries 0 in place of a state.
    _GPHC<HLordCommand>()->setLordState(LordState::LORD_STATE_PRISON);
    EXPECT_EQ(gWorldMgr->getQuickMarchData(false, true).lord, 0);
}

// Both marches ended ten seconds ago. The one on its way back is over and no longer counts, while
// the one that stays at its target counts on whatever its end time says, and alone fills the limit
// of one.
TEST_F(WorldRules, MarchesCountUntilTheyAreOver) {
    const auto march = [&](const char* id, March_State state, double seconds) {
        // The end time is rounded to a whole number before it goes into the text, which keeps
        // fractions and exponents out of the JSON.
        push("Ack_March_Queue_Data",
             text::of(R"({"marchQueueInfo":{"marchId":")", id, R"(","marchTp":5,"marchTo":)", int(state),
                      R"(,"sTime":1,"startPosX":0,"startPosY":0,"endPosX":2,"endPosY":2,"eTime":)",
                      std::llround(getServerTime() + seconds), "}}"));
    };
    EXPECT_FALSE(gWorldMgr->checkMarchNumIsMax());
    march("gone", March_State::Back, -10);
    EXPECT_EQ(gRedTips->marchNums.get(), 0);
    march("camp", March_State::Stay, -10);
    EXPECT_EQ(gRedTips->marchNums.get(), 1);
    EXPECT_TRUE(gWorldMgr->checkMarchNumIsMax()) << "the castle allows one";
}

// The march of a rally's leader is found by its id alone, but that of a participant only together
// with the right uid: m2 belongs to u3, so asking with u4 finds nothing. The rally is found
// although its end time of 9 is long past.
TEST_F(WorldRules, AMarchIsKnownByTheRallyOrGarrisonThatItBelongsTo) {
    push(
        "Ack_Mass_Publisher",
        R"({"massId":"r7","endTime":9,"beAttack":{"uid":"u9"},"publisher":{"uid":"u2","marchId":"m1"},"participant":[{"uid":"u3","marchId":"m2"}]})");
    push("Ack_Wonder_Army_Data", R"({"wonderId":101,"participant":[{"uid":"u4","marchId":"m3"}]})");
    const auto rallyOf = [](const auto& found) { return found ? found->massId : "none"; };
    EXPECT_EQ(rallyOf(WorldMgr::checkIsMassPublisherMarch("m1")), "r7");
    EXPECT_EQ(rallyOf(WorldMgr::checkIsMassPublisherMarch("m2")), "none");
    EXPECT_EQ(rallyOf(WorldMgr::checkIsMassParticitantMarch("m2", "u3")), "r7");
    EXPECT_EQ(rallyOf(WorldMgr::checkIsMassParticitantMarch("m2", "u4")), "none");
    EXPECT_EQ(WorldMgr::checkIsWonderMarch("m3").value().wonderId, 101);
    EXPECT_FALSE(WorldMgr::checkIsWonderMarch("m2"));
}

// Nothing has been told of the cell {4, 8} at first, so it is open land. After that each message
// replaces what stands there. Monsters and fields are called by kind and level, a city by guild
// and owner without its level, and the wonder with id 100 has an empty name.
TEST_F(WorldRules, CellsAreCalledByTheirOwnerOrKind) {
    _GPSP<SWorldProxy>()->requestMapData(0, 1, _GPHC<HWorldCommand>()->getSelfMeshId());
    player_.pass(0.5);
    const auto nameWith = [&](const char* fields) {
        push("Ack_Synchronize_Map_Data_Recv",
             text::of(R"({"mapCellData":{"x":4,"y":8,"lv":3,)", fields, "}}"));
        return WorldMgr::getTilesCommonName({4, 8}).text;
    };
    EXPECT_EQ(WorldMgr::getTilesCommonName({4, 8}).text, "Open Land");
    EXPECT_EQ(nameWith(R"("tp":4,"info":{"id":2})"), "Cave Spider Lv.3");
    EXPECT_EQ(nameWith(R"("tp":3,"info":{"id":"1"})"), "Farmland Lv.3");
    EXPECT_EQ(nameWith(R"("tp":1,"uN":"word_ok","gN":"RAV","info":{})"), "[RAV]word_ok");
    EXPECT_EQ(nameWith(R"("tp":6,"info":{"id":"100"})"), "");
}
