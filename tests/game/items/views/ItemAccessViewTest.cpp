#include "game/items/views/ItemAccessView.h"

#include "core/TestCore.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/nodes/Touches.h"
#include "engine/text/Label.h"
#include "game/campaign/CampaignMessages.h"
#include "game/items/views/ItemWayList.h"
#include "ui/dialogs/QVCommonVertifyFrame.h"
#include "ui/lists/QVScrollList.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class ItemAccessViewTest : public testing::Test {
protected:
    ItemAccessViewTest() {
        gUser->updateModuleData("bagItemList", Data::map({{"PW2", 3}}));
        gQuestions->answer<IsStageUnlocked>(
            scope, [](const IsStageUnlocked& question) { return question.stage.mode == DUNGEON_TYPE::NOR; });
        gQuestions->obey<SetLeadStage>(
            scope, [this](const SetLeadStage& order) { went.push_back(order.stage.text()); });
    }

    QVScrollList& open(const ItemAccess& access) {
        view = scene.openView(access);
        core.pass(1);
        return *static_cast<QVScrollList*>(find(*view.get(), "ways"));
    }
    static Node* find(Node& node, std::string_view name) {
        if (node.name() == name) return &node;
        for (const auto& child : node.children())
            if (Node* found = find(*child, name)) return found;
        return nullptr;
    }
    std::string count() { return static_cast<Label*>(find(*view.get(), "count"))->text(); }
    void tapRow(QVScrollList& list, int row) {
        core.engine.touches().tap(list.getAllBindItems().at(std::size_t(row)).node->toScreen({200, 40}));
        core.pass(0.1);
    }

    TestCore core;
    BaseScene& scene = core.enter(SceneId::CityScene);
    Scope scope;
    Weak<BaseView> view;
    std::vector<std::string> went;
};

TEST_F(ItemAccessViewTest, FollowsTheCountInTheBag) {
    open({.item = "H1S", .isSoul = true});
    EXPECT_EQ(count(), "You have 0");
    Data bag = gUser->getModuleData("bagItemList");
    bag.set("H1S", 2);
    EXPECT_EQ(count(), "You have 2");
    bag.set("H1S", {});
    EXPECT_EQ(count(), "You have 0");
}

TEST_F(ItemAccessViewTest, StagesOpenOverItAndLockedOnesDoNot) {
    auto& ways = open({.item = "H1S", .isSoul = true});  // purchase, BR1_4, BRE1_1, hero shop
    tapRow(ways, 2);
    EXPECT_THAT(went, testing::IsEmpty());
    tapRow(ways, 1);
    EXPECT_THAT(went, testing::ElementsAre("BR1_4"));
    EXPECT_TRUE(view);
    EXPECT_EQ(formatStringWay(*StageId::read("BRE1_1")).text, "Chapter 1【Elite】\nWolves at the Gate");
}

TEST_F(ItemAccessViewTest, RoutesCloseWhatIsInTheirWay) {
    struct {
        int row;
        bool fromShop;
        bool staysOpen;
    } const cases[] = {{0, true, true}, {3, false, true}, {3, true, false}};
    for (const auto& [row, fromShop, staysOpen] : cases) {
        const Weak<BaseView> other = scene.openView(TypedConfirmation{});
        tapRow(open({.item = "H1S", .isSoul = true, .isClose = fromShop}), row);
        EXPECT_FALSE(view);
        EXPECT_EQ(bool(other), staysOpen) << row << fromShop;
    }
    EXPECT_TRUE(find(scene, "prompt")) << "the shop is closed to a lord without a level";
}

TEST(ItemWays, ThatLeadNowhereAreLeftOut) {
    Reading reading("item, row X, get_way");
    std::vector<ItemWay> ways;
    EXPECT_TRUE(readValue(ways, Data::list({7, "BRE1_1", "BR1", "x", 0, "BRH2_10"}), reading));
    ASSERT_EQ(ways.size(), 3u);
    EXPECT_EQ(ways[2].stage->text(), "BRH2_10");
    EXPECT_TRUE(reading.isClean()) << "the row is as good without them";
}

}  // namespace
