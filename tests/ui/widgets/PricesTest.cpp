/*
 * Checks what a player sees where something has a price: the plus button beside an amount, the
 * question before a purchase and the purchase button during a request. The fixture enters a city
 * scene and gives the player 300 R and 50 D, which the tests then change through gUser.
 */
#include "core/TestCore.h"
#include "core/player/User.h"
#include "engine/nodes/Touches.h"
#include "game/items/views/QVResourceNumBtn.h"
#include "game/shop/views/QVPurchaseMsgBox.h"
#include "ui/prompts/PromptMarks.h"

#include <gtest/gtest.h>

namespace {

class Prices : public testing::Test {
protected:
    Prices() : scene(core.enter(SceneId::CityScene)) {
        const Data score = Data::map({{"R", 300}, {"D", 50}});
        gUser->updateModuleData("actorInfo", Data::map({{"user_info", Data::map({{"score", score}})}}));
    }
    // Gives nullptr when the question is spared.
    QVPurchaseMsgBox* ask() {
        return createPurchaseBox(
            scope, {.box = {.text = "word_ok", .prompt_key = "promp_key_dungeon_purchase_raids"}, .num = 50},
            [this](const MsgBoxAnswer& given) { answer = given; });
    }

    TestCore core;
    BaseScene& scene;
    Scope scope;
    MsgBoxAnswer answer;
};

TEST_F(Prices, FollowWhatThePlayerHas) {
    // The plus shows while the player has less than is needed: 300 of 500 shows it, 500 of 500
    // hides it at once, and a need of 501 brings it back.
    auto& line = scene.make<QVResourceNumBtn>(ResourceNumOptions{.id = "R", .num = 500});
    const Node& plus = *line.child("btnAddRes");
    EXPECT_TRUE(plus.isVisible());
    gUser->setItem("R", 500);
    EXPECT_FALSE(plus.isVisible());
    line.updateNums(501);
    EXPECT_TRUE(plus.isVisible());
    // Hiding it by hand outweighs the shortage: with 1 of 501 it stays hidden.
    line.setAddResBtnVisible(false);
    gUser->setItem("R", 1);
    EXPECT_FALSE(plus.isVisible());
}

TEST_F(Prices, AMonthCardSparesTheQuestionAboutRaids) {
    // Tells whether the question was asked, and if so answers it by a tap on the price.
    const auto buy = [this] {
        QVPurchaseMsgBox* box = ask();
        if (!box) return false;
        core.pass(0.6);
        const QVButton& price = *box->getButtons()[0];
        core.engine.touches().tap(price.toScreen(price.size().at(anchor::centre)));
        core.pass(0.1);
        // The answer was handed over by the tap; closing it clears the way for the next question.
        answer.close();
        return true;
    };
    gUser->getModuleData("actorInfo").set("month_card", 1);
    EXPECT_TRUE(buy());
    // With the month card the first answer is remembered.
    EXPECT_FALSE(buy());

    // Forgets that answer, so that the second half starts afresh. Without the card the question
    // comes both times.
    gPromptMarks->removePromtKey("promp_key_dungeon_purchase_raids");
    gUser->getModuleData("actorInfo").set("month_card", 0);
    EXPECT_TRUE(buy());
    EXPECT_TRUE(buy());
}

TEST_F(Prices, TheButtonRestsWhileTheRequestIsUnderWay) {
    const Weak<QVPurchaseMsgBox> box = ask();
    box->setOnRequest(true);
    EXPECT_FALSE(box->getButtons()[0]->isEnabled());
    box->setOnRequest(false);
    EXPECT_TRUE(box->getButtons()[0]->isEnabled());
}

}  // namespace
