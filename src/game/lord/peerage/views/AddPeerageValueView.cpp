/*
 * Shows the lord's rank in picture digits, with either his new title or the amount of prestige
 * gained. The page is filled once, from a copy of the message that opened it, so a later gain
 * doesn't change a flag that is already up.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/peerage/PeerageMessages.h"
#include "game/lord/peerage/PeerageMgr.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

Finished titleName(int level) { return _T(text::of("prestige_name_", level)); }

/// A flag with the lord's rank, which tells what he has gained.
class AddPeerageValueView : public BaseView {
public:
    explicit AddPeerageValueView(const AddPeerageValue& gain) : gain_(gain) {}

private:
    void init() override {
        const Layout& page = add(Layout::load("addPeerageValue.layout"));
        setSize(page.size());
        page.part("effect").add(heroView::createLoop("lord_peerage_effect"));
        page.part<QVButton>("btnClose").onClicked([] { gPeerageMgr->removeView<AddPeerageValue>(); });
        auto& level = page.part<LayoutBox>("level");
        // Each digit is a picture of its own: rank 12 takes peerage_lv_1.png and then
        // peerage_lv_2.png. The box is laid out once all of them are in.
        for (const char digit : text::of(gain_.lv))
            level.make<Sprite>(text::of("peerage_lv_", std::string(1, digit), ".png"));
        level.layOut();
        page.part<Label>("message").setText(gain_.isNewTitle ? _T("prestige_tips8", titleName(gain_.lv).text)
                                                             : _T("prestige_tips10", gain_.addExp));
        if (!gain_.isNewTitle) return;
        page.part<Label>("title").setText(titleName(gain_.lv));
        // At the highest rank the table has no row for a next one, so the arrow and the next title
        // stay as the layout has them.
        if (!prestigeTitles.find(text::of(gain_.lv + 1))) return;
        page.part("arrow").setVisible(true);
        page.part<Label>("next").setText(titleName(gain_.lv + 1));
    }

    const AddPeerageValue gain_;
};

const ViewRow<AddPeerageValueView> row{"app.View.Peerage.AddPeerageValueView",
                                       AddPeerageValue{12, 150, true}};

}  // namespace
