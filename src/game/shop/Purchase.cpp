/*
 * Leads from a price to its purchase: checks what the player has, shows him the way to more when
 * he lacks something, or asks him and hands `buy` on. purchase doesn't wait for an answer, so
 * `buy` may run at once, later or not at all. Topping up ends at ChargeMain unless the caller
 * brings a way of his own.
 */
#include "game/shop/Purchase.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"
#include "game/items/ItemAccessMessages.h"
#include "game/shop/ShopMessages.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"

#include <algorithm>
#include <utility>

namespace {

// Lets other code ask for the top-up view by a message; the answer is bound to the session's
// scope.
const SessionStart topUps("top-up over scenes", {[](const Scope& session) {
                              gQuestions->obey<TopUpOverScene>(
                                  session, [](const auto&) { gSceneMgr->getScene().openView(ChargeMain{}); });
                          }});

// Having exactly the amount is enough.
bool isShort(const std::pair<std::string, double>& part) { return gUser->getItem(part.first) < part.second; }

// Without a top-up of its own the offer leads to ChargeMain. Otherwise the function is copied out
// of the terms, which may be gone when the player answers, and runs after the box is closed.
void leadToMore(const Scope& owner, const PurchaseTerms& terms, const char* text) {
    if (!terms.topUp) return offerTopUp(owner, text);
    createMsgBox(owner, {.text = text}, [topUp = terms.topUp](const MsgBoxAnswer& answer) {
        answer.close();
        topUp();
    });
}

/// Nothing happens for a currency that no store leads to.
void showShortage(const Scope& owner, const PurchaseTerms& terms, const std::string& code) {
    if (code == "D") leadToMore(owner, terms, "word_diamondsIn");
    if (code == "FS3") leadToMore(owner, terms, "fashion_buy_tips1");
    if (code == "G") showMsg("msg_code_3");
    if (code == "SF") gSceneMgr->getScene().openView(ItemAccess{.item = code, .isClose = true});
}

}  // namespace

void offerTopUp(const Scope& owner, Words text, std::function<void()> topUp) {
    createEnquiry(owner, {.text = std::move(text)}, [topUp = std::move(topUp)](bool yes) {
        if (!yes) return;
        if (topUp) return topUp();
        gSceneMgr->getScene().openView(ChargeMain{});
    });
}

bool hasDiamondsOrTopsUp(const Scope& owner, double price, std::function<void()> onWay) {
    if (gUser->getItem("D") >= price) return true;
    // A function handed to offerTopUp replaces its opening of ChargeMain, so the view is opened
    // here, before onWay runs.
    offerTopUp(owner, "word_diamondsIn", [onWay = std::move(onWay)] {
        gSceneMgr->getScene().openView(ChargeMain{});
        onWay();
    });
    return false;
}

Finished refreshesLeftText(int left) { return {text::of(_T("word_refresh"), " (", left, ")")}; }

void purchase(const Scope& owner, const PurchaseTerms& terms, std::function<void()> buy) {
    // Finds the first part that falls short; only that one is reported, even if others are lacking
    // too. An empty price counts as payable.
    const auto lacking = std::ranges::find_if(terms.price, isShort);
    const bool canPay = lacking == terms.price.end();
    if (!canPay && !terms.asksFirst) return showShortage(owner, terms, lacking->first);
    // Without a key or a price no question is put. This also keeps front() below from meeting an
    // empty price.
    if (terms.promptKey.empty() || terms.price.empty()) return buy();
    // The player has switched the question off, so a shortage goes straight to the top-up offer.
    if (!canPay && gPromptMarks->isDoNotPrompt(terms.promptKey))
        return offerTopUp(owner, "castle_upgradeImm");

    // The question names only the first part of the price, though all parts were checked above.
    const auto& [currency, amount] = terms.price.front();
    spendDiamonds(owner,
                  {.price = amount,
                   .text = terms.question,
                   .promptKey = terms.promptKey,
                   .currency = currency,
                   .okText = terms.okText,
                   .isOfToday = terms.isOfToday},
                  std::move(buy));
}
