/*
 * Asks for the update reward twice, first when the login told of none, then with type 1. The
 * second time the items, the diamonds and the new type 2 must be there while the box is still
 * open.
 */
#include "game/login/UpdateReward.h"

#include "game/items/ItemsMessages.h"
#include "game/login/Login.h"
#include "net/TestNet.h"
#include "ui/dialogs/QVMsgBox.h"

#include <gtest/gtest.h>

namespace {

QVMsgBox* shownBox() {
    for (const auto& view : gSceneMgr->getScene().getUILayer().children())
        if (auto* box = dynamic_cast<QVMsgBox*>(view.get())) return box;
    return nullptr;
}

}  // namespace

TEST(UpdateReward, IsThePlayersEvenIfTheSceneChangesBeforeHeClosesTheBox) {
    TestNet net;
    net.server.with([](localserver::World& world) {
        // The player starts with 100 diamonds, so the 150 at the end are a reward of 50.
        world.accounts["token"].state =
            Data::map({{"bagView", Data::map({{"item_list", Data::map()}})},
                       {"user_info", Data::map({{"score", Data::map({{"D", 100}})}})}});
    });
    std::string items;
    // Notes each item as id, x and count, so order and amounts are checked together.
    gQuestions->obey<AddItem>(net.scene().scope(),
                              [&](const AddItem& item) { items += text::of(item.id, "x", item.count, " "); });
    getUpdateReward();
    net.pass(0.5);
    EXPECT_FALSE(shownBox()) << "the login told of no reward";

    gLogin->setUpdRewardType(1);
    getUpdateReward();
    net.pass(1);
    ASSERT_TRUE(shownBox());
    EXPECT_EQ(items, "PW2x2 EXPH3x5 ");
    EXPECT_EQ(gUser->getItem("D"), 150);
    EXPECT_EQ(gLogin->getUpdRewardType(), 2);
}
