/*
 * Lists the boxes that the box manager knows, the player's own and those of friends, in one
 * dialog. Opening it asks the manager for fresh data; the page is built when the answer comes, and
 * from then on the manager's signal rebuilds the rows. Buttons and countdowns in a row call the
 * manager or open the dialog for a single box. Whether a box has a friend's id decides which of
 * these a row offers.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/campaign/MisteryBoxMessages.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/MisteryBoxTables.h"
#include "game/gifts/boxes/views/BoxLook.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/Purchase.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

namespace {

// The words are escaped, so that signs in them are not read as markup.
std::string inColour(Color color, const std::string& words) {
    return text::of("<color=", QVColor::convertColor2(color), ">[", text::escaped(words), "]</color>");
}

/// The surprise boxes of the player and his friends, and the helps that he has left.
class MysteryboxHelpView : public QVCommonFrame {
public:
    MysteryboxHelpView() : QVCommonFrame({.title = "word_MYSTERYBOX", .style = FRAME_STYLE::eMidEx1}) {}

private:
    void createBase() override {
        // The page is made before the first refresh, which needs it, and the signal is connected
        // last, so no change can reach refresh() while `page_` is null. If the data is not known,
        // the frame stays empty.
        gMisteryBoxMgr->upDateBoxData({scope(), [this](bool isKnown) {
                                           if (!isKnown) return;
                                           creatTop();
                                           refresh();
                                           gMisteryBoxMgr->changed.connect(scope(), [this] { refresh(); });
                                       }});
    }

    void creatTop() {
        page_ = &content().add(Layout::load("mysteryboxHelp.layout"));
        page_->part<QVButton>("btnRules").onClicked([] {
            showRules({.data = {"M_box_rule_tips"}, .textType = RulesTextType::eHtml});
        });
        page_->part<QVButton>("btnAdd").onClicked([this] { buyHelp(); });
    }

    void refresh() {
        const auto& [bought, given] = gMisteryBoxMgr->getOtherData();
        showLine(*page_, "helps", "M_box_tips9", text::of(mysterybox_rule().helpsLeft(bought, given)));
        auto& list = page_->part<ListView>("list");
        // The list is rebuilt from nothing, so rows of boxes that have gone vanish and the buttons
        // match the time again.
        list.removeRows();
        for (const MisteryBoxRecord& box : gMisteryBoxMgr->getListData())
            list.addRow(createScrollItemNode(box));
    }

    void buyHelp() {
        // Read at the tap, since the number already bought decides both whether one more is
        // allowed and what it costs.
        const int bought = gMisteryBoxMgr->getOtherData().buy_num;
        if (!mysterybox_rule().canBuyHelp(bought)) return showMsg("M_box_tips19");
        purchase(scope(),
                 {.price = {{"D", mysterybox_rule().priceOfHelp(bought)}},
                  .promptKey = "mys_box",
                  .isOfToday = true},
                 [] { gMisteryBoxMgr->buyHelpNum(); });
    }

    std::unique_ptr<Node> createScrollItemNode(const MisteryBoxRecord& box) {
        auto row = Layout::load("mysteryboxRow.layout");
        // The friend's id keeps the names apart when boxes of different owners end at the same
        // second.
        row->setName(text::of("box_", box.end_time, box.fid_w.value_or("")));
        const bool isOwn = !box.fid_w;
        const std::string ownHead = text::of(gLordMgr->getLordImageId());
        // An own box may come without a head; the lord's present image stands in then. A friend's
        // box keeps what its record says.
        row->part("portrait").add(newHeroImg(box.img, box.head.empty() && isOwn ? ownHead : box.head));
        row->part("ownFrame").setVisible(isOwn);
        addName(row->part("name"), box);
        showLine(*row, "helpers", "M_box_tips2", text::of(box.num, "/", mysterybox_rule().help_people_limit));

        // Fixed when the row is built. An own box offers asking for help until its end and opening
        // from then on; a friend's box offers helping.
        const bool isOver = double(box.end_time) <= getServerTime();
        const auto addButton = [&](const char* name, bool isShown, const std::function<void()>& tapped) {
            row->part<QVButton>(name).onClicked(tapped);
            row->part(name).setVisible(isShown);
        };
        // The box is captured by value, because the row outlives the loop that made it and the
        // manager's list may change meanwhile.
        const auto open = [box] { gSceneMgr->getScene().openViewEx(MisteryBox{box.data()}); };
        addButton("btnAsk", isOwn && !isOver, open);
        addButton("btnOpen", isOwn && isOver, open);
        addButton("btnHelp", !isOwn, [box] {
            // The answer hangs on the manager's scope, so the message does not depend on this
            // dialog staying open.
            gMisteryBoxMgr->helpOpenMysteryBox(
                box, {gMisteryBoxMgr->scope(), [] { showMsg("word_helpSucceed"); }});
        });
        if (isOwn && isOver) return row;
        // At the end a friend's box is deleted through the manager, while an own box stays and the
        // refresh swaps its button for the one that opens it.
        countDownTo(
            row->part<Label>("timeLeft"), double(box.end_time),
            {.ended = {scope(), [this, box] { box.fid_w ? gMisteryBoxMgr->deleteBox(box) : refresh(); }}});
        return row;
    }

    static void addName(Node& place, const MisteryBoxRecord& box) {
        // This mark holds the place of the box's name while the sentence is put together; the
        // coloured markup replaces it afterwards and so does not pass through the translation.
        constexpr const char* kindMark = "\x01";
        const BoxLook look = boxLookOf(box.box_id);
        const std::string line = box.fid_w ? _TM("M_box_tips7", "[" + box.name + "]", kindMark).text
                                           : _TM("M_box_tips21", kindMark).text;
        auto& words =
            place.add(createRichText({.fontSize = 18, .fontColor = QVColor::ricewhite, .width = 250}));
        words.setString(text::replaced(line, kindMark, inColour(look.color, look.name.text)));
        words.align(anchor::leftTop, {});
    }

    Layout* page_ = nullptr;
};

const ViewRow<MysteryboxHelpView> row{"app.View.dungeon.MysteryboxHelpView", MysteryboxHelp{}};

}  // namespace
