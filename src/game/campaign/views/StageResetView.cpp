/*
 * Asks the player to confirm paying diamonds for the reset of one stage, with the price, the
 * resets left and a hint. Pressing sends the request and blocks the first button meanwhile; a
 * granted request closes the box, and a refused one leaves it open.
 */
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/RichText.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/screens/Views.h"

namespace {

/// See `StageReset`. The server alone decides whether diamonds and resets suffice.
class StageResetView : public QVMsgBox {
public:
    // The price is looked up through `wanted`, because the base class is built before `stage_` has
    // its value.
    explicit StageResetView(const StageReset& wanted)
        : QVMsgBox({.type = MsgBoxType::eUseDiamond,
                    .isOfToday = true,
                    .diamondNum = text::of(gDungeonMgr->progress().getResetPrice(wanted.stage_id))}),
          stage_(wanted.stage_id) {
        registerViewType(SMALL_VIEW);
    }

private:
    void createContent() override {
        QVMsgBox::createContent();
        const float width = content().size().width - 40;
        const bool isChinese = gLanguage->bolMatchCurLang({"zh", "zh_tw"}) != 0;
        auto& lines = panel().make<LayoutBox>(LayoutBoxOptions{Flow::Down, isChinese ? 10.0f : 5.0f});
        const auto addLine = [&](const char* name, std::string text) {
            lines
                .add(createLabel({.text = Finished{std::move(text)},
                                  .color = QVColor::ricewhite,
                                  .box = {width, 0},
                                  .align = Align::Centre}))
                .setName(name);
        };
        const int left = gDungeonMgr->progress().getResetCountByTypeAndSId(stage_).retain();
        addLine("resetsLeft", text::of(_T("copy_reset"), ": ", left));
        addLine("question", text::of(_T("copy_tips4", ""), "?"));
        lines.make<RichText>(RichTextOptions{.size = 20, .color = QVColor::lightbrown, .width = width})
            .setMarkup("<div align='center'>" + _TM("vip_Reduction_tips2").text + "</div>");
        // Laid out first, so that the box has its final size when it is centred on the panel.
        lines.layOut();
        lines.align(anchor::centre, panel().size().at(anchor::centre));
    }

    void onBtnClicked(int button) override {
        QVMsgBox::onBtnClicked(button);
        QVButton& buy = *getButtons().front();
        // Disabled before the request goes out, so that a second press can't send another one
        // while the first is pending.
        buy.setIsEnabled(false);
        // The callback holds a copy of `rest`, which ties enabling the button again to the answer,
        // granted or not, rather than to the end of this method.
        const Undo rest(buy.scope(), [&buy] { buy.setIsEnabled(true); });
        gDungeonMgr->resetDungeon(stage_, {scope(), [this, rest](bool granted) {
                                               if (granted) onClose();
                                           }});
    }

    const std::string stage_;
};

const ViewRow<StageResetView> row{"app.View.dungeon.StageResetView", StageReset{"BR1_1"}};

}  // namespace
