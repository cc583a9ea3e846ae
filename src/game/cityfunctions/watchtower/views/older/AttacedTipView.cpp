/*
 * Tells the player of an attack: who the attacker is, what was lost and whether protection
 * applies. The dialog keeps its own AttackNotice, and createBase() fills the layout from it once,
 * with addText() for the longer texts and showLosses() for the row of icons. The OK button closes
 * the dialog through gCityMgr, by the notice's type.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

namespace {

// Wraps between words at the width of the place and hangs from its top left corner, so a longer
// text grows downwards.
void addText(Node& place, const Finished& markup, Color color) {
    place
        .add(createRichText({.text = markup.text,
                             .fontColor = color,
                             .width = place.size().width,
                             .lineEnds = LineEnds::BetweenWords}))
        .align(anchor::leftTop, place.size().at(anchor::leftTop));
}

class AttacedTipView : public QVCommonFrame {
public:
    explicit AttacedTipView(AttackNotice notice)
        : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMid}), notice_(std::move(notice)) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("attackNotice.layout"));
        const AttackNotice::Attacker& attacker = notice_.offensive;
        // Serves both the name label and the attack text. For "Gruff" at level 6 it is the name, a
        // space, the text of Lv_tips and the 6.
        const std::string name = text::of(attacker.name, " ", _T("Lv_tips").text, attacker.lv);
        page.part("portrait").add(newHeroImg(attacker.img, attacker.head));
        page.part<Label>("name").setText(Finished{name});
        if (!attacker.group_name.empty())
            page.part<Label>("guild").setText(Finished{_TC("word_guild").text + " " + attacker.group_name});
        page.part<Label>("power").setText(Finished{text::of(attacker.sword)});
        addText(page.part("attack"), _TM("allianceBattle_tips65", name), QVColor::ricewhite);
        page.part<Label>("lossCaption").setText(_TC("battlefield_tips4"));
        showLosses(page.part("losses"));
        if (notice_.is_world_protect) addText(page.part("shield"), _TM("battlefield_tips21"), QVColor::green);
        page.part<QVButton>("btnOk").onClicked([] { gCityMgr->removeView<AttackNotice>(); });
    }

    /// Each stands behind the count of the one before.
    void showLosses(Node& row) const {
        constexpr float gap = 65;
        // The left edge of the next icon. If an icon and its count end at 80, the next one starts
        // at 80 + 65 = 145, so a long number pushes the rest along and isn't covered.
        float x = 0;
        const auto add = [&](const std::string& id, double count, float size) {
            // The minus sign comes from num_format, so a loss of 1200 is passed as a positive
            // 1200.
            auto& icon = row.add(createIcon(
                {.id = id, .num = count},
                {.size = size, .style = ICON_TYPE::ITEM_NO_RRAME, .skipEvent = true, .num_format = "-%s"}));
            icon.align(anchor::left, {x, 0});
            x = icon.boxWithChildren().right() + gap;
        };
        for (const auto& [id, count] : notice_.res) add(id, count, ICON_SIZE::S28_28);
        // Asks whether there is a value, not whether it differs from 0: a change of 0 still gets
        // its icon.
        if (notice_.medal_change) add("medal_logo.png", *notice_.medal_change, 50);
    }

    AttackNotice notice_;
};

const ViewRow<AttacedTipView> row{
    "app.city.view.AttacedTipView",
    AttackNotice{
        .offensive = {.head = "3001", .name = "Gruff", .lv = 6, .group_name = "Hollow Men", .sword = 3100},
        .res = {{"R", 1200}, {"W", 800}},
        .medal_change = 12,
        .is_world_protect = true}};

}  // namespace
