/*
 * Holds the table of ways to strengthen the lord, picks and sorts those that the configuration
 * lists, and builds the card for one of them. A tap calls the way's `go`, which makes its checks
 * first and closes the hub just before it leads on, so a refusal leaves the hub open. How a card
 * looks depends on `open` in the row of its function.
 */
#include "game/activity/hub/views/StrengthenCard.h"

#include "core/LorwickConfig.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/gems/GemMessages.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

using Close = std::function<void()>;

/// Tells a lord who is too low from which level on.
bool isHighEnough(const char* function) {
    if (functions::bolUnlockByLordLv(function)) return true;
    showMsg(_T("word_unlockL", functions::getLordLvByItemType(function)));
    return false;
}

void goToForge(const Close& close) {
    if (openPackageDownload()) return;
    // The function decides whether the way is open; isHighEnough is called here for its message,
    // and its result is dropped.
    if (!functions::boolUnlock("INTENSIFY")) return void(isHighEnough("INTENSIFY"));
    close();
    // With a piece that can advance, the forge opens on it for that; an empty name opens the forge
    // for strengthening.
    const std::string piece = gLordMgr->forge.advanceablePiece();
    gLordMgr->forge.forgingView(piece, piece.empty() ? ForgeType::Strengthen : ForgeType::Advance);
}

void goToGems(const Close& close) {
    if (openPackageDownload() || !isHighEnough("GEM")) return;
    close();
    gLordMgr->openView(GemTab{});
}

void goToSuits(const Close& close) {
    if (!isHighEnough("LORD_SUIT")) return;
    close();
    _GSN(SHOW_LORD_SUIT_VIEW{});
}

// The order here counts for ways of equal weight. A way with fewer than three rules leaves null
// keys behind them, which rulesOf skips.
constexpr StrengthenWay ways[] = {
    {"INTENSIFY",
     "EnhanceStrength.png",
     nullptr,
     {"lord_eq_tips1", "lord_eq_tips2", "lord_eq_tips3"},
     &EnhanceTips::equipNums,
     goToForge},
    {"GEM", "EnhanceGem.png", nullptr, {"GEM_rule_tips_MB"}, &EnhanceTips::gemNums, goToGems},
    {"LORD_SUIT", "EnhanceSuit.png", "Equipment_Atlas", {"bk_tips10"}, &EnhanceTips::suitNums, goToSuits},
};

// Puts each rule on a line of its own and turns the break tags inside a text into line breaks. The
// gems have one key, so their two null entries add nothing, not even an empty line.
Finished rulesOf(const StrengthenWay& way) {
    std::vector<std::string> lines;
    for (const char* key : way.rules)
        if (key) lines.push_back(text::replaced(_T(key).text, "<br/>", "\n"));
    return {text::join(lines, "\n")};
}

}  // namespace

std::vector<const StrengthenWay*> strengthenWays() {
    const std::vector<std::string> existing = functions::getStrengthenItem();
    std::vector<const StrengthenWay*> sorted;
    for (const StrengthenWay& way : ways) {
        // The way of the gems is recognised by its red tip, as the member pointer differs for each
        // row.
        const bool isClosed = CLOSE_GEM_Entrance && way.tip == &EnhanceTips::gemNums;
        if (!isClosed && std::ranges::find(existing, way.config) != existing.end()) sorted.push_back(&way);
    }
    // Lower weights come first. The sort is stable, so equal weights keep the order of the table.
    std::ranges::stable_sort(
        sorted, {}, [](const StrengthenWay* way) { return functions::getConfigById(way->config).weight; });
    return sorted;
}

// True if the hub has a card for the function. `open` isn't looked at here, so the card may still
// be locked.
bool checkActivityOpen(std::string_view function) {
    return std::ranges::any_of(strengthenWays(),
                               [&](const StrengthenWay* way) { return way->config == function; });
}

// A way without a name of its own takes that of its function, as the three in the table do. `way`
// is kept by reference in the tap handler, so it has to outlive the card, which the rows of the
// table do.
StrengthenCard::StrengthenCard(const StrengthenWay& way, const Close& close)
    : HubCard("strengthenCard.layout", way.img,
              way.name ? Words(way.name) : Words::key(functions::getConfigById(way.config).name)) {
    // These are the values of `open` in the function's row, 0, 1 and 2, so their order must not
    // change.
    enum { locked, open, notYet };
    const FunctionRow& function = functions::getConfigById(way.config);
    setName(way.config);
    leadOn([&way, close] { way.go(close); });
    setOpen(function.open == open);
    // At most one of the button, the lock and the notice is visible, as each stands for a
    // different value of `open`.
    page_.part("btnGo").setVisible(function.open == open);
    page_.part("lock").setVisible(function.open == locked);
    page_.part<Label>("level").setText(
        Finished{text::of(_T("word_feudalLord"), " ", _T("Lv_tips"), function.lord_lv)});
    // Laid out after the label has its text, since the level and the language change how wide that
    // is.
    page_.part<LayoutBox>("lock").layOut();
    page_.part("notYet").setVisible(function.open == notYet);
    page_.part("dot").make<RedTipPoint>().bind(gRedTips->enhance.*way.tip);
    auto& rule = page_.part<QVButton>("btnRule");
    // The text is put together once and kept by the handler. A way whose rules come out empty
    // raises nothing, so no blank tip appears.
    rule.onClicked([this, &rule, text = rulesOf(way)] {
        if (!text.text.empty()) asked(rule, text);
    });
}
