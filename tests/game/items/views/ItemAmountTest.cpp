/*
 * Opens the dialogs for using, selling and buying an amount and records how each one ends. The
 * answer is the chosen number, "closed" when the dialog gives none, or an empty text when it has
 * not answered at all. A listener counts the requests for the payment view. The input goes through
 * fingers and key events, as a player's would.
 */
#include "game/items/ItemAmountMessages.h"

#include "core/TestCore.h"
#include "core/player/User.h"
#include "engine/Finger.h"
#include "game/shop/ShopMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// Looks at the direct children first and then goes down branch by branch, so of several parts with
// one name the first found wins. The result is null when there is none, and part() needs a name
// that exists.
Node* findPart(Node& node, std::string_view name) {
    if (Node* found = node.child(name)) return found;
    for (const auto& child : node.children())
        if (Node* found = findPart(*child, name)) return found;
    return nullptr;
}

class ItemAmountTest : public testing::Test {
protected:
    // The bag holds 12 EXPH3 and nothing else, and the player has 600 diamonds; the tests build on
    // both.
    ItemAmountTest() : scene(core.enter(SceneId::CityScene)) {
        gUser->updateModuleData("bagItemList", Data::map({{"EXPH3", 12}}));
        const Data score = Data::map({{"D", 600}});
        gUser->updateModuleData("actorInfo", Data::map({{"user_info", Data::map({{"score", score}})}}));
        gNotificationCenter->addEventListener<SHOW_PAYMENT_VIEW>(scope, [this](const auto&) { ++payments; });
    }
    template <class Question>
    void open(Question question) {
        // An empty optional means that the player closed the dialog without choosing.
        question.done = [this](std::optional<int> count) { answer = count ? text::of(*count) : "closed"; };
        scene.openView(question);
        core.pass(0.6);
    }
    Node& part(const char* name) { return *findPart(*core.engine.scene(), name); }
    bool isOn(const char* name) { return static_cast<QVButton&>(part(name)).isEnabled(); }
    void tap(const char* name) {
        const Node& node = part(name);
        // The finger lives until the end of the function, and that is the whole tap.
        const Finger finger(core, node.toScreen(node.size().at(anchor::centre)));
    }
    void type(const char* text) {
        tap("input");
        // Three strokes clear a number of up to three digits before the new one is typed.
        for (int i = 0; i < 3; ++i) core.window().post(KeyEvent{"Backspace"});
        core.window().post(TextEvent{text});
        core.window().post(KeyEvent{"Return"});
        core.pass(0.1);
    }

    TestCore core;
    BaseScene& scene;
    Scope scope;
    std::string answer;
    int payments = 0;
};

TEST_F(ItemAmountTest, UsesAtMostWhatIsAllowed) {
    open(UseItemAmount{.id = "EXPH3", .num = 5});
    EXPECT_FALSE(isOn("btnAdd"));
    // 12 are held but num allows 5, so the typed 9 is cut to 5.
    type("9");
    tap("btnOk");
    EXPECT_EQ(answer, "5");

    open(UseItemAmount{.id = "EXPH3"});
    // A fraction is not passed on: after one step down the answer is the whole number 1.
    type("2.5");
    tap("btnMinus");
    tap("btnOk");
    EXPECT_EQ(answer, "1");

    open(UseItemAmount{.id = "EXPH3"});
    tap("btnClose");
    EXPECT_EQ(answer, "closed");
}

TEST_F(ItemAmountTest, NothingCanBeDoneWithNothing) {
    // Four reasons for the same disabled button: none held, none to sell, none allowed to be
    // bought, and no price.
    open(UseItemAmount{.id = "H1S"});
    EXPECT_FALSE(isOn("btnOk"));
    tap("btnClose");
    open(SellItemAmount{.id = "H1S", .num = 0});
    EXPECT_FALSE(isOn("btnOk"));
    tap("btnClose");
    open(BuyItemAmount{.id = "IC", .maxBuyNum = 0});
    EXPECT_FALSE(isOn("btnOk"));
    tap("btnClose");
    open(BuyItemAmount{.id = "EQ1_1"});
    EXPECT_FALSE(isOn("btnOk")) << "it has no price";
}

TEST_F(ItemAmountTest, OffersDiamondsToWhoHasTooFew) {
    open(BuyItemAmount{.id = "GH"});
    tap("btnOk");
    core.pass(0.6);
    // Declining the offer leaves the buy dialog open, so the purchase can be tried again.
    tap("btnCancel");
    EXPECT_NE(scene.getView<BuyItemAmount>(), nullptr);
    tap("btnOk");
    core.pass(0.6);
    // The question's button of that name lies above the dialog's.
    { const Finger finger(core, Vec2{568 - 95, 320 - 329 / 2 + 60}); }
    core.pass(0.1);
    EXPECT_EQ(payments, 1);
    EXPECT_EQ(scene.getView<BuyItemAmount>(), nullptr);
    // Going to the payment closes the dialog without calling done, whereas btnClose would have
    // left "closed" here.
    EXPECT_EQ(answer, "");
}

}  // namespace
