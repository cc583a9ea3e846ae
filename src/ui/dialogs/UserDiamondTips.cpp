/*
 * Checks the player's balance before a purchase and, unless the player has silenced the question,
 * has the price confirmed in a message box first. Both ways go through one balance check, which
 * either lets the spending go on or offers the shop and reports failure. `spend` runs only after
 * that check has passed. Nothing here deducts the price; that is left to `spend`.
 */
#include "ui/dialogs/UserDiamondTips.h"

#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/nodes/Sprite.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"

namespace {

/// Notifications reach only city and world.
void leadToPayment() {
    // Outside these two scenes a notification would find no listener, so the request goes out as a
    // message.
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    if (scene == SceneId::CityScene || scene == SceneId::WorldScene) return _GSN(SHOW_PAYMENT_VIEW{});
    tell(TopUpOverScene{});
}

// False comes back at once, while the enquiry is still open. `onWay` runs later, only on a yes and
// after the payment request; it does not mean that anything was bought.
bool canPay(const Scope& owner, const DiamondSpending& spending, std::function<void()> onWay) {
    // An exact balance is enough: 100 held against a price of 100 passes.
    if (gUser->getItem(spending.currency) >= spending.price) return true;
    createEnquiry(owner, {.text = "word_diamondsIn"}, [onWay = std::move(onWay)](bool yes) {
        if (!yes) return;
        leadToPayment();
        if (onWay) onWay();
    });
    return false;
}

/// An item that stands in for diamonds has only its large picture.
void showCurrency(const QVButton& button, const std::string& currency) {
    // A button without this child, or with one that is no sprite, keeps its look.
    auto* icon = dynamic_cast<Sprite*>(button.child("priceIcon"));
    if (!icon || currency == "D") return;
    icon->setPicture(currency + "_80_80.png");
    icon->setScale(0.5f);
}

}  // namespace

bool hasDiamonds(const Scope& owner, double price, std::function<void()> onWay) {
    return canPay(owner, {.price = price}, std::move(onWay));
}

QVMsgBox* spendDiamonds(const Scope& owner, const DiamondSpending& spending, std::function<void()> spend) {
    // Silencing skips the question but not the balance check. `onWay` is empty because there is no
    // box to close.
    if (gPromptMarks->isDoNotPrompt(spending.promptKey)) {
        if (canPay(owner, spending, {})) spend();
        return nullptr;
    }

    MsgBoxOptions options{
        .text = spending.text, .type = MsgBoxType::eUseDiamond, .isOfToday = spending.isOfToday};
    if (spending.canBeSilenced) options.prompt_key = spending.promptKey;
    if (!spending.okText.text().empty())
        options.btns = {{{.images = ButtonImages::green(), .text = spending.okText}}};
    else
        options.diamondNum = text::of(spending.price);

    // `owner` is captured by reference and must outlive the callback, while `spending` and `spend`
    // are kept inside it.
    QVMsgBox* box = createMsgBox(owner, std::move(options),
                                 [&owner, spending, spend = std::move(spend)](const MsgBoxAnswer& answer) {
                                     // The shop enquiry is answered later, when the box may be
                                     // gone, hence the weak pointer. Going to the shop closes the
                                     // box without calling `spend`.
                                     if (!canPay(owner, spending, [box = Weak<QVMsgBox>(answer.box)] {
                                             if (!box) return;
                                             box->setConfirmed(true);
                                             box->onClose();
                                         }))
                                         return answer.box->setConfirmed(false);
                                     spend();
                                     answer.close();
                                 });
    showCurrency(*box->getButtons().front(), spending.currency);
    box->setViewId(viewIdOf("UserDiamondTips"));
    gControls->registerControlID("btn_barracks_diamond_quick", {.ctrl = *box->getButtons().front()});
    return box;
}
