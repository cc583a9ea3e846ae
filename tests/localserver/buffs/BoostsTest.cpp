#include "base/Text.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class Boosts : public testing::Test {
protected:
    Boosts() { server.state()["user_info"]["score"].set("D", 1'000'000); }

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
        const double usual = harvest(slot, 2000), usualOther = harvest(other, 2000);
        use(item);
        EXPECT_NEAR(harvest(slot, 2000), usual * factor, 2) << item;
        EXPECT_NEAR(harvest(other, 2000), usualOther, 2) << item;
        server.now += 86400;
    }
    const double full = harvest(stone, 86400);
    use("SG1");
    EXPECT_EQ(harvest(stone, 80000), 2 * full) << "a blessing makes room too";
}
