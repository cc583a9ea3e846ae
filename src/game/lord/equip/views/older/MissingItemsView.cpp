/*
 * Shows a dialog with the missing materials, their count and what they cost in diamonds and gold.
 * Two kinds of message open it, and each public constructor reduces its own to an offer, an amount
 * of gold, a prompt key and a function that sends the order. The rest of the class works with
 * these four and needn't know which message it was. Paying goes from the button through
 * spendDiamonds() to pay(), which checks the gold, sends the order and closes the dialog.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/city/Costs.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/equip/MissingItemsMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Positions.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float iconWidth = 80, iconGap = 35;

/// Offers to advance a piece of equipment, or to compose a hero's rank item, with diamonds for the materials
/// that are missing.
class MissingItemsView : public QVCommonFrame {
public:
    // The gold comes from the table by equipId, the kind of piece, whereas the order names the
    // single piece by equipIdu.
    explicit MissingItemsView(const SVIPGetItem& asked)
        : MissingItemsView(
              asked.offer, equipAdvances[asked.equipId].consume_g, "one_click_buy_item_promt",
              [idu = asked.equipIdu] { gLordMgr->forge.doForging(idu, ForgeType::Advance, true); }) {}

    // Here the message brings the gold itself. It's captured whole because its callback is needed
    // when the order is sent.
    explicit MissingItemsView(const SVIPGetItem2& asked)
        : MissingItemsView(asked.offer, asked.needGold, "one_click_buy_item_promt2", [asked] {
              gHeroMgr->ranks.onePointCombine(asked.equipId, 1, true, asked.callbackFun);
          }) {}

private:
    // The base class reads the title and the style before `offer` is moved into offer_, since
    // bases are initialised before members.
    MissingItemsView(MissingItemsOffer offer, double gold, const char* promptKey, std::function<void()> send)
        : QVCommonFrame({.title = Words::key(offer.titleName), .style = offer.style}),
          offer_(std::move(offer)),
          gold_(gold),
          promptKey_(promptKey),
          send_(std::move(send)) {}

    void createBase() override {
        Layout& page = content().add(Layout::load("missingItems.layout"));
        page.align(anchor::centre, content().size().at(anchor::centre));
        int place = 0;
        // The place is raised before use, so getIndexPos() counts the cells from 1.
        for (const auto& [item, count] : offer_.itemData) {
            Layout& cell = page.part("items").add(Layout::load("missingItemCell.layout"));
            cell.setPosition({getIndexPos(iconWidth, iconGap, int(offer_.itemData.size()), ++place), 0});
            cell.part("icon").add(createIcon({.id = item}, {.tips = ShowTips{}})).align(anchor::centre, {});
            cell.part<Label>("count").setText(Finished{count});
        }
        showPrice(page.part<Label>("labelDiamonds"), "D", offer_.needDiamond);
        showPrice(page.part<Label>("labelGold"), "G", gold_);
        page.part<QVButton>("btnPay").onClicked([this] {
            spendDiamonds(scope(),
                          {.price = offer_.needDiamond, .text = "castle_upgradeImm", .promptKey = promptKey_},
                          [this] { pay(); });
        });
    }

    // The label follows the player's stock while the dialog is open. Its own scope holds the
    // binding, as the callback keeps a reference to it. Owning exactly the price is enough: at
    // 160, a stock of 159 turns it red and 160 doesn't.
    static void showPrice(Label& label, const char* code, double price) {
        label.setText(_N(price));
        gUser->getUserInfo()["score"].bind(
            label.scope(), code, [&label, price](const std::string&, const Data& owned) {
                label.setColor(owned.number() < price ? QVColor::red : QVColor::ricewhite);
            });
    }

    // If the gold doesn't suffice, the view for it opens, nothing is sent and this dialog stays.
    // Otherwise send_ runs before onClose(), while the dialog that owns it is still there.
    void pay() {
        if (!gUser->checkItem("G", gold_)) return openLackResView("G");
        send_();
        onClose();
    }

    const MissingItemsOffer offer_;
    const double gold_;
    const char* const promptKey_;
    const std::function<void()> send_;
};

const ViewRow<MissingItemsView> advanceRow{
    "app.lord.view.SVIPGetItem",
    SVIPGetItem{{{{"EQIT3", "4"}, {"EQIT4", "2"}, {"EQIT8", "2"}}, 160}, "e2", "EQ1_1"}};
const ViewRow<MissingItemsView> composeRow{"app.lord.view.SVIPGetItem2",
                                           SVIPGetItem2{{{{"MRIT2_1", "5"}}, 50}, "MR2_1", 500000}};

}  // namespace
