/*
 * Asks the player to confirm one more paid tower attempt and runs the message's callback when they
 * do. The texts and the price come from the message, the number of purchases made from the tower
 * manager. Ticking the box stores the neverWarning key at once, and while that key is stored the
 * dialog hides itself on entering and confirms without asking.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Names the price of one more attempt. Unlike other prompts it keeps its tick when it is closed unconfirmed.
class DungeonUseDiamondView : public QVCommonFrame {
public:
    explicit DungeonUseDiamondView(const DungeonUseDiamond& options)
        : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}), offer_(options) {
        endWithDay(*this);
    }

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("towerUseDiamond.layout"));
        page.part<Label>("text1").setText(offer_.text1);
        page.part<Label>("text2").setText(offer_.text2);
        showLine(page, "purchases", "purchase_today",
                 text::of(gDungeonTowerMgr->run().buy_num, "/", dungeon_chanllenge::buy_num()));
        page.part<Label>("price").setText(Finished{text::of(offer_.diamond)});
        page.part<QVButton>("btnBuy").onClicked([this] { confirm(); });
        page.part<CheckBox>("tick").changed.connect(scope(), [](bool ticked) {
            constexpr auto key = DungeonUseDiamond::neverWarning;
            ticked ? gPromptMarks->addPromtKey(key) : gPromptMarks->removePromtKey(key);
        });
    }

    void onEnter() override {
        // With the key stored, the base's onEnter is left out, since nobody is to see this dialog.
        if (!gPromptMarks->isDoNotPrompt(DungeonUseDiamond::neverWarning)) return QVCommonFrame::onEnter();
        setVisible(false);
        // Confirming closes the dialog, so it waits for a later call instead of closing in the
        // middle of entering.
        after(0, [this] { confirm(); });
    }

    void confirm() {
        offer_.callback();
        onClose();
    }

    const DungeonUseDiamond offer_;
};

const ViewRow<DungeonUseDiamondView> row{
    "app.dungeon.view.DungeonUseDiamondView",
    DungeonUseDiamond{.text2 = Finished{"Buy one more attempt for 10 diamonds?"}, .diamond = 10}};

}  // namespace
