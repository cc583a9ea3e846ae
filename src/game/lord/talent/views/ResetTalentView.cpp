/*
 * Offers to reset all talents and closes itself once the request is out. build fills the dialog
 * with how many of the item the player holds, shows the diamond price if he holds none, and words
 * the button to match. A click runs reset, which counts the item again and sends the kind of
 * payment to the proxy, without waiting for an answer.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/views/TalentPanel.h"
#include "game/shop/ItemSellTable.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr const char* resetItem = "SR1";
// The type is known in this file alone, so the request gets it as a plain number; changing a value
// changes what is sent.
enum PaidBy { Item = 1, Diamonds = 2 };

double held() { return gItemMgr->getItemById(resetItem); }

void reset() {
    _GSN(PLAY_DEFAULT_MUSIC{});
    // Decided at the click and not at build, so the payment follows what is held now, even if the
    // labels were set earlier.
    _GPHP<HLordTalentProxy>()->requestResetAllTalent(held() > 0 ? Item : Diamonds);
    _GSN(REMOVE_RESETTALENTVIEW{});
}

/// Clears all talents for an item, or for diamonds while the player has none.
class ResetTalentView : public UiScreen<SHOW_RESETTALENTVIEW> {
    void build() override {
        const Layout& panel = addTalentPanel(*this, "geniusResetNode.layout");
        panel.part<FrameLayout>("frame").closeButton().onClicked([] {
            _GSN(REMOVE_RESETTALENTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        panel.part("held").setVisible(true);
        // Trimmed first, so that no blank stands between the word and the colon.
        panel.part<Label>("ownLabel").setText(Finished{text::trimmed(_T("castle_have").text) + ":"});
        panel.part<Label>("numLabel").setText(Finished{text::of(held())});
        // Comes after the box is shown and both texts are set, so that it can go by their final
        // sizes.
        panel.part<LayoutBox>("held").layOut();
        panel.part("price").setVisible(held() <= 0);
        panel.part<Label>("priceLabel").setText(Finished{text::of(itemSell[resetItem].D_purchase)});
        panel.part<QVButton>("useBtn").onClicked(reset).setText(held() > 0 ? "teleport_function_16"
                                                                           : "teleport_function_17");
    }
};

const ScreenRow<Mediator<ResetTalentView, REMOVE_RESETTALENTVIEW>> row{ScreenTable::Common, 3};

}  // namespace
