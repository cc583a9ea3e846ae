/*
 * Shows one suit in a dialog: its parts, its stars, the button that advances it and the bonuses it
 * gives. build() loads the layout, sets the title and picture and wires the buttons, then hands
 * over to refershUI(), which empties and refills both lists. Star, part count and bonuses are read
 * from SuitMgr on each run, so the view itself keeps nothing but a pointer to its page. Pressing
 * the advance button only sends a request and changes nothing on the page by itself.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/lord/LordMessages.h"
#include "game/lord/suit/HSuitCommand.h"
#include "game/lord/suit/SuitMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/lord/suit/views/SuitInfoCell.h"
#include "game/lord/suit/views/SuitLabels.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

struct Look {
    Color heading = QVColor::ricewhite, name = QVColor::yellowbrown, value = QVColor::ricewhite;
};
// An empty owned{} takes the default colours above; notYetOwned turns all three gray, for bonuses
// that the next star would bring.
constexpr Look owned{}, notYetOwned{QVColor::gray, QVColor::gray, QVColor::gray};

void addBonuses(ListView& list, const Finished& heading, const std::vector<SuitEffect>& bonuses,
                const Look& look) {
    // The heading goes through this too, as a line with an empty value. The value's colour comes
    // from the look, the name's from the caller, since heading and bonuses differ in it.
    const auto addLine = [&](const Finished& name, Color color, const Finished& value) {
        auto line = Layout::load("suitBonusLine.layout");
        line->part<Label>("name").setText(name);
        line->part<Label>("name").setColor(color);
        line->part<Label>("value").setText(value);
        line->part<Label>("value").setColor(look.value);
        list.addRow(std::move(line));
    };
    addLine(heading, look.heading, {});
    for (const SuitEffect& bonus : bonuses)
        addLine(_T("buff_name_" + bonus.name), look.name, bonusText(bonus));
}

void addDivider(ListView& list) {
    list.addRow(std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{list.size().width, 2}));
}

/// A suit with its parts, what they give and what the suit itself gives.
class SuitInfoView : public UiScreen<SHOW_SUIT_INFO_VIEW> {
public:
    void refershUI() override {
        const std::string& suit = options().suit_id;
        const int star = SuitMgr::getSuitStarById(suit);
        auto& parts = page_->part<ListView>("parts");
        // Without this a second run would append the same parts again.
        parts.removeRows();
        for (const SuitPartRow& part : suitPart::getConfigBySuitId(suit))
            parts.addRow(std::make_unique<SuitInfoCell>(part));
        showStars(*page_, star);
        constexpr int usualParts = 6;
        // With 2 parts the label ends in " (2/6)". The 6 is the constant above, not a count of the
        // rows just added.
        page_->part<Label>("nameLabel")
            .setText(Finished{
                text::of(_T(options().suit_name), outOf(SuitMgr::getPartNumBySuitId(suit), usualParts))});
        // At the highest star the button disappears; below it, it stays in sight but is disabled
        // until the suit can advance.
        page_->part("btn").setVisible(!SuitMgr::checkSuitIsMaxStar(suit));
        page_->part<QVButton>("btn").setIsEnabled(SuitMgr::checkSuitCanAdvance(suit));
        showBonuses(suit, star);
    }

private:
    void build() override {
        page_ = &add(Layout::load("suit_info_view.layout"));
        const std::string& suit = options().suit_id;
        page_->part<Label>("labelTitle")
            .setText(withStar(options().suit_name, SuitMgr::getSuitStarById(suit)));
        page_->part<Sprite>("picture").setPicture(text::of("pic_", suit, ".png"));
        page_->part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_SUIT_INFO_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        // The capture copies the id, although suit is a reference here, so the handler doesn't
        // depend on the options.
        page_->part<QVButton>("btn").onClicked([suit] {
            _GPHP<HSuitProxy>()->requestAdvanceSuit(suit);
            _GSN(PLAY_LVUP_MUSIC{});
        });
        // Comes last because it writes through page_, which is null until the layout is loaded.
        refershUI();
    }

    void showBonuses(const std::string& suit, int star) const {
        auto& list = page_->part<ListView>("bonuses");
        list.removeRows();
        // No bonuses from parts means no heading and no divider either.
        if (const auto ofParts = SuitMgr::getPartAllAttr(suit); !ofParts.empty()) {
            addBonuses(list, _T("Equipment_Atlas_tips_3"), ofParts, owned);
            addDivider(list);
        }
        if (star > 0) {
            addBonuses(list, _TC("suit_function_3"), suitStar::getEffectByIdStar(suit, star), owned);
            addDivider(list);
        }
        // At star 2 of 5 the list shows star 2 in the usual colours and star 3 in gray. At star 0
        // the block above is skipped and star 1 follows in gray; at the highest star nothing is
        // announced.
        if (star < suitStar::getSuitMaxStar(suit))
            addBonuses(list, _TC("suit_function_2"), suitStar::getEffectByIdStar(suit, star + 1),
                       notYetOwned);
    }

    Layout* page_ = nullptr;
};

const ScreenRow<Mediator<SuitInfoView, REMOVE_SUIT_INFO_VIEW, REFRESH_SUIT_INFO_VIEW>> row{
    ScreenTable::Common, 71, {"suit_1", "item_name_SUIT1"}};

}  // namespace
