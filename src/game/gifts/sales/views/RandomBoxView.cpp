/*
 * Shows one random chest at a time and lets the player page through the others. The manager holds
 * the position and the window a copy of the list, which load renews together after the server's
 * reply. Steps and reloads both end in showChosen, which draws the chest at the manager's
 * position. After a purchase the window loads again while chests are left, and closes after the
 * last.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/nodes/Touches.h"
#include "game/gifts/sales/RandomBoxMgr.h"
#include "game/gifts/sales/views/SaleDialog.h"
#include "game/shop/ShopMessages.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The random chests, between which the player can page.
class RandomBoxView : public SaleDialog {
public:
    RandomBoxView() : SaleDialog(*gRandomBoxMgr, "randomBox.layout") {}

private:
    void createBase() override {
        // The base comes first, because it loads the page that the lines below reach into. It also
        // sends the first request.
        SaleDialog::createBase();
        page().part<Sprite>("title").setPicture(_S("random_box_title_%s.png"));
        page().part<Label>("free").setText(Finished{"(" + _T("free_shop").text + ")"});
        for (const char* button : {"btnPrevious", "btnPrevious2"}) addStep(button, -1);
        for (const char* button : {"btnNext", "btnNext2"}) addStep(button, 1);
    }

    void load() override {
        gRandomBoxMgr->getDataHandle({scope(), [this](std::optional<double> end) {
                                          // The manager has just drawn its position for this same
                                          // list, so the two must be taken over together.
                                          offer_ = gRandomBoxMgr->getItemData();
                                          if (!end || offer_.empty()) return onClose();
                                          showChosen();
                                          showEnd(*end);
                                          // Its second half was meant for the last chest.
                                          engine().touches().restAfterTap();
                                      }});
    }

    void onBought() override {
        if (gRandomBoxMgr->bolCanBuyBox())
            load();
        else
            onClose();
    }

    // Steps don't wrap: with 3 chests, next at 3 wants 4 and is ignored, as is previous at 1.
    // Until the first reply the list is empty, so no step passes.
    void addStep(const char* button, int step) {
        page().part<QVButton>(button).onClicked([this, step] {
            const int wanted = gRandomBoxMgr->chooseId() + step;
            if (wanted < 1 || wanted > std::ssize(offer_)) return;
            gRandomBoxMgr->setChooseId(wanted);
            showChosen();
        });
    }

    void showChosen() {
        const int chosen = gRandomBoxMgr->chooseId();
        // Positions count from 1 and the list from 0: position 1 of 3 shows offer_.at(0) and the
        // label "1/3".
        const SalePackage& package = offer_.at(chosen - 1);
        showOffer(package);
        page().part<Label>("position").setText(Finished{text::of(chosen, "/", offer_.size())});
        page()
            .part<Sprite>("description")
            .setPicture(_S(text::of("random_box_desc", package.row.sort, "_%s.png")));
    }

    std::vector<SalePackage> offer_;
};

const ViewRow<RandomBoxView> row{"app.View.Sale.RandomBoxView", RandomBox{}};

}  // namespace
