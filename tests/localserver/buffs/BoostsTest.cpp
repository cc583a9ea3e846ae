/*
 * Measures what boosts from the bag do, by comparing a figure before and after one is used.
 * Production is measured as the growth of the score over a stretch of time, fighting strength as
 * the bonuses of the first own team in an offered battle. One server lives through a whole test,
 * so after each boost the clock is moved far enough for it to run out before the next is tried.
 */
#include "base/Text.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class Boosts : public testing::Test {
protected:
    Boosts() {
        server.state()["user_info"]["score"].set("D", 1'000'000);
        server.ask("Read_King_Enhance");  // the world begins, with one for its first day
        server.now += 86400;
    }

    // Puts exactly one of the item into the bag first, whatever was there. Items that start with
    // "SG" are used up through the general item action, the others through the one for buffs.
    void use(const std::string& item) {
        server.state()["bagView"]["item_list"].set(item, 1);
        const bool isBlessing = item.starts_with("SG");
        const Answer answer =
            isBlessing ? server.ask("Use_All_Item", text::of(R"({"itemId": ")", item, R"(", "itemNum": 1})"))
                       : server.ask("MainCity_UseBuff", text::of(R"({"buffId": ")", item, R"("})"));
        EXPECT_EQ(answer.msg, "success") << item;
    }
    /// What the producer on this slot pays for so many seconds.
    double harvest(int slot, double seconds) {
        const std::string fields = text::of(R"({"build_list": "[)", slot, R"(]"})");
        const auto sum = [this] {
            double all = 0;
            for (const Data& count : server.state()["user_info"]["score"].values()) all += count.number();
            return all;
        };
        server.ask("BuildingAction.win", fields);
        server.now += seconds;
        const double before = sum();
        server.ask("BuildingAction.win", fields);
        return sum() - before;
    }

    LordServer server{"guest"};
};

}  // namespace

TEST_F(Boosts, ProducersPayMoreWhileABoostForThemRuns) {
    constexpr int gold = 45, wood = 71, stone = 73, food = 74;
    const struct {
        const char* item;
        int slot;
        double factor;
        int other;
    } boosts[] = {
        {"RESG_G1", gold, 1.25, wood}, {"RESG_W1", wood, 1.25, food}, {"RESG_R1", food, 1.25, gold}};
    for (const auto& [item, slot, factor, other] : boosts) {
        // Both producers are measured before the boost. The second one, of another kind, must pay
        // the same during it, which shows that the boost reaches only its own kind.
        const double usual = harvest(slot, 2000), usualOther = harvest(other, 2000);
        use(item);
        EXPECT_NEAR(harvest(slot, 2000), usual * factor, 2) << item;
        EXPECT_NEAR(harvest(other, 2000), usualOther, 2) << item;
        server.now += 86400;
    }
    // A day is enough to fill the producer. With the blessing 80000 seconds pay exactly twice
    // that, which would be impossible if only the speed doubled and the room stayed as it was.
    const double full = harvest(stone, 86400);
    use("SG1");
    EXPECT_EQ(harvest(stone, 80000), 2 * full) << "a blessing makes room too";
}

TEST_F(Boosts, AnArmyFightsBetterWhileOneForItRuns) {
    // Asks for a battle each time, so the bonuses are worked out afresh. campList[1] is the own
    // side and the second [1] its first team.
    const auto ownTeam = [this] {
        return server.ask("AttackAction.attackPreInfo", R"({"pk_type": 13, "form": 5})")
            .info["campList"][1][1];
    };
    const struct {
        const char *item, *value;
        double share;
    } boosts[] = {{"ATK_M1", "atk_p", 0.2}, {"ATK_M2", "atk_m", 0.5}, {"ATK_M3", "atk_p", 0.2},
                  {"ATK_M4", "atk_p", 0.5}, {"DEF_M1", "def_p", 0.2}, {"DEF_M2", "def_m", 0.5},
                  {"DEF_M3", "def_p", 0.2}, {"DEF_M4", "def_p", 0.5}, {"SG", "atk_p", 0.1}};
    for (const auto& [item, value, share] : boosts) {
        const Data before = ownTeam();
        use(item);
        const Data now = ownTeam();
        // The share is added to the bonus, not multiplied with it: 0.2 means 0.2 more than before,
        // both for the hero and for his soldiers.
        for (const char* of : {"buff", "soldier_buff"})
            EXPECT_NEAR(now[of][value].number() - before[of][value].number(), share, 1e-6) << item;
        server.now += 2 * 86400;
    }
}
