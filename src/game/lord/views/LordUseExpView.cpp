/*
 * Lets the player feed experience items to the lord. A tap or a hold sends a request for one item
 * if there is one in stock; the numbers on the view are not touched then. They change when the
 * experience manager signals that an item was used, and the level follows the lord's record
 * through a binding. Page and header are made first in createBase, since everything after them
 * writes to their parts.
 */
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "game/hero/upgrade/views/UseExpHeader.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/LordExpBar.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Each is the name of its tile in the layout, too.
constexpr const char* expItems[] = {"EXPL1", "EXPL2", "EXPL3", "EXPL4"};

/// Feeds the lord experience items: one for a tap, and one after another while the button is held.
class LordUseExpView : public QVCommonFrame {
public:
    LordUseExpView() : QVCommonFrame({.title = "word_use", .style = FRAME_STYLE::eMin}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("lordUseExp.layout"));
        header_ = &page_->part("header").make<UseExpHeader>(
            CommonIconOptions{.icon = gLordMgr->getLordIcon()}, Finished{gLordMgr->getLordName()},
            gLordMgr->getLordLv());
        lordInfo().bind(scope(), "lv",
                        [this](const auto&, const Data& lv) { header_->setLevel(int(lv.whole())); });
        followLordExp(header_->bar());

        for (const std::string item : expItems) {
            // The name is captured by value, because the buttons keep the function after the loop
            // has ended.
            const auto feed = [item] { use(item); };
            page_->part<QVButton>(item + ".button").onClicked(feed).onLongPressed(feed);
        }
        showCounts();
        // Uses are counted here and not on the tap, so the number covers items whose use was
        // reported. A use that brings no level still raises it and refreshes the stock.
        gLordMgr->experience.callBackLordLvUpByItem.connect(scope(), [this](const auto& used) {
            if (used.lvUpNum != 0) header_->floatLevelsGained(used.lvUpNum);
            header_->setUseCount(++clickItemTimes_);
            showCounts();
        });
    }

    static void use(const std::string& item) {
        // With nothing in stock no request is sent.
        if (gItemMgr->getItemById(item) > 0)
            gLordMgr->experience.lordLvUpToServer(item);
        else
            showMsg("buy_this");
    }

    void showCounts() {
        // One kind in stock is enough for the hint about holding the button; with all four at 0 it
        // names the sources instead.
        bool hasAny = false;
        for (const std::string item : expItems) {
            const double count = gItemMgr->getItemById(item);
            hasAny |= count > 0;
            auto& label = page_->part<Label>(item + ".count");
            label.setText(Finished{text::ofNumber(count)});
            label.setColor(count > 0 ? QVColor::ricewhite : QVColor::red);
        }
        page_->part<Label>("hint").setText(hasAny ? "practice_longPress" : "lord_expSources");
    }

    Layout* page_ = nullptr;
    UseExpHeader* header_ = nullptr;
    int clickItemTimes_ = 0;
};

const ViewRow<LordUseExpView> row{"app.lord.view.LordUseExpView", LordUseExp{}};

}  // namespace
