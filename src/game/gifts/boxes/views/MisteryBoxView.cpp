/*
 * Shows one box in a framed dialog, from the record that the opener passes in. The upper part
 * tells how many have helped and what that adds, and asks the guild for more help; the lower part
 * shows the contents, the helpers' portraits and the time left. Both parts count the helpers from
 * the same record. Receiving the contents goes through the box manager, and its answer closes the
 * dialog.
 */
#include "core/LorwickConfig.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/tables/Counts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/MisteryBoxTables.h"
#include "game/chat/older/OlderChatRecords.h"
#include "game/gifts/boxes/views/BoxLook.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/GetItemActionFactory.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/screens/Views.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

/// One surprise box of the player: who has helped, what it may hold, and the button that opens it. It shows
/// the box as it was when the dialog was opened.
class MisteryBoxView : public QVCommonFrame {
public:
    explicit MisteryBoxView(const MisteryBox& wanted)
        : QVCommonFrame({.style = FRAME_STYLE::eMid}), box_(MisteryBoxRecord::read(wanted.boxData)) {
        registerViewType(MID_EXT_VIEW);
    }

private:
    void createBase() override {
        page_ = &content().add(Layout::load("misteryBox.layout"));
        // Title and picture both come from boxLookOf(), so a box of an unknown kind gets the name
        // and the picture of the first kind alike.
        setTitleName(boxLookOf(box_.box_id).name);
        createTopNode();
        createDownNode();
    }

    void createTopNode() {
        constexpr int minute = 60, percent = 100;
        const MisteryBoxRule rule = mysterybox_rule();
        page_->part<Label>("hint").setText(_T("M_box_tips1", rule.auto_open_time / minute));
        showLine(*page_, "helpers", "M_box_tips2", text::of(helpers(), "/", rule.help_people_limit));
        // The addition is a fraction for each helper: three helpers at 0.05 show as 15%.
        showLine(*page_, "bonus", "M_box_tips3",
                 text::of(double(helpers()) * rule.help_addition * percent, "%"));
        page_->part<QVButton>("btnHelp").onClicked([this] { askGuild(); });
    }

    void createDownNode() {
        page_->part("rays").add(createBoxRays());
        auto& picture = page_->part<Sprite>("box");
        picture.setPicture(boxLookOf(box_.box_id).picture);
        picture.onTap([this, &picture] {
            gTips->show(
                {.data = DailyTaskTips{.reward = MisteryBoxMgr::getRewardList(box_.box_id)}, .obj = picture});
        });
        createHeroIcon();
        page_->part<QVButton>("btnRules").onClicked([] {
            showRules({.data = {"M_box_rule_tips"}, .textType = RulesTextType::eHtml});
        });
        page_->part<QVButton>("btnReceive").onClicked([this] { receive(); });
        // The end of the countdown hides the help button while the dialog is open; the line after
        // it covers a box whose time was over before that.
        countDownTo(page_->part<Label>("timeLeft"), double(box_.end_time),
                    {.ended = {scope(), [this] { page_->part("btnHelp").setVisible(false); }}});
        page_->part("btnHelp").setVisible(double(box_.end_time) > getServerTime());
    }

    void createHeroIcon() {
        int place = 0;
        // Helpers fill the parts "helper1", "helper2" and so on in the order of the record. The
        // first one without a part in the layout ends the loop, so further helpers count in the
        // numbers above but get no portrait.
        for (const Data& helper : box_.uid.values()) {
            Node* frame = page_->find(text::of("helper", ++place));
            if (!frame) return;
            auto& portrait = frame->add(newHeroImg(helper["img"].text(), helper["head"].text()));
            portrait.setScale(0.8f);
            portrait.align(anchor::centre, frame->size().at(anchor::centre));
        }
    }

    int helpers() const { return int(box_.uid.size()); }

    void askGuild() {
        // A full box is turned away here with a message, before anything is sent to the chat.
        if (helpers() >= mysterybox_rule().help_people_limit) return showMsg("M_box_tips5");
        // Success is shown in words of its own; another answer is itself taken as the text key.
        gMisteryBoxMgr->sendMsg(
            box_, CHAT_CHANNEL_TYPE::GUILD, "M_box_tips23",
            {scope(), [](const std::string& msg) { showMsg(_T(msg == M_SUCCESS ? "M_box_tips10" : msg)); }});
    }

    void receive() {
        // The request names the box by its end time. The reward is queued before the dialog
        // closes, and without an answer the dialog stays open.
        gMisteryBoxMgr->getBoxReward(box_.end_time, {scope(), [this](const Amounts<double>& content) {
                                                         queueReward(countsOf(content));
                                                         onClose();
                                                     }});
    }

    const MisteryBoxRecord box_;
    Layout* page_ = nullptr;
};

const ViewRow<MisteryBoxView> row{
    "app.View.dungeon.MisteryBox",
    MisteryBox{Data::map(
        {{"end_time", 1500000600}, {"box_id", 3}, {"uid", Data::list({Data::map({{"head", 2002}})})}})}};

}  // namespace
