/*
 * Shows one box of the king and follows it while the dialog is open. The view works on its own
 * copy of the box, taken when the precondition is checked and renewed when the manager reports a
 * change in the number of players. Stages, counter and the receive button are drawn from that copy
 * and from the table row of the box's type. The button is enabled by a full number of players or
 * by the end of the box's time.
 */
#include "base/Log.h"
#include "core/LorwickConfig.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/RichText.h"
#include "engine/widgets/Bar.h"
#include "game/camelot/KingGiftMessages.h"
#include "game/camelot/KingGiftMgr.h"
#include "game/camelot/KingGiftTables.h"
#include "game/chat/older/OlderChatRecords.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/Views.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

/// One of the king's boxes: what it holds by the number of players who have grabbed it, and how to call more.
class KingGiftView : public QVCommonFrame {
public:
    explicit KingGiftView(const KingGift& wanted)
        : QVCommonFrame({.title = "kingGift_tips4"}), bid_(wanted.bid) {}

    // abandonGift is called only while the view still has a parent, and before the base class
    // closes it.
    void onClose() override {
        if (parent()) gKingGiftMgr->abandonGift(bid_);
        QVCommonFrame::onClose();
    }

private:
    // Fills box_, on which all later drawing depends: its type picks the table row in gift(). An
    // unknown id leaves a warning in the log and returns false.
    bool checkPrecondition() override {
        const KingGiftBox* box = gKingGiftMgr->getBoxData(bid_);
        if (!box) log::warn("there is no king's box ", bid_);
        if (box) box_ = *box;
        return box;
    }

    // The order matters. page_ must be set before the helpers use it, addStages must make the
    // cells before showNum looks them up by name, and awaitEnd must follow showNum, which sets the
    // same receive button by the number of players alone.
    void createBase() override {
        page_ = &content().add(Layout::load("kingGift.layout"));
        page_->part<Label>("name").setText(_T(text::of("Gift_name_", box_.type)));
        page_->part<Label>("countCaption").setText(_TC("kingGift_tips5"));
        page_->part<Label>("note").setText(Finished{"(" + _T("kingGift_tips3").text + ")"});
        page_->part<QVButton>("btnReceive").onClicked([this] { receive(); });
        addShare("shareWorld", "kingGift_tips8", CHAT_CHANNEL_TYPE::WORLD);
        addShare("shareGuild", "kingGift_tips9", CHAT_CHANNEL_TYPE::GUILD);
        addStages();
        showNum();
        awaitEnd();
        gKingGiftMgr->changed.connect(scope(), [this] { refresh(); });
    }

    void addShare(const char* place, const char* key, int channel) {
        // The link's own text isn't needed, as each line has one link and the channel is captured.
        // On success a fixed message is shown; any other answer is itself used as the key of the
        // text.
        const auto share = [this, channel](const std::string&) {
            gKingGiftMgr->sendMsg(box_, channel,
                                  {scope(), [](const std::string& msg) {
                                       showMsg(_T(msg == M_SUCCESS ? "word_SendComplete" : msg));
                                   }});
        };
        auto& line =
            page_->part(place).make<RichText>(RichTextOptions{.color = QVColor::green, .onLink = share});
        line.setRuns({{.text = _T(key).text, .link = "share"}});
        line.align(anchor::left, {});
    }

    void addStages() {
        auto& list = addListIn(page_->part("stages"));
        list.initWithArray(gift().reward, [](const auto& stage) {
            const auto& [players, reward] = stage;
            auto cell = Layout::load("kingGiftStage.layout");
            // The name is how showNum finds the cell again: the stage for 5 players is "stage5",
            // and its parts are "stage5.tick" and "stage5.notYet".
            cell->setName(text::of("stage", players));
            cell->part("icons").add(createRewardIcons(reward, {.iconSize = 72, .inList = true}));
            cell->part<Label>("caption").setText(_T("kingGift_tips2", players));
            return cell;
        });
    }

    void refresh() {
        const KingGiftBox* box = gKingGiftMgr->getBoxData(bid_);
        // The signal carries no box, so the present one is fetched here. If it is gone, the last
        // copy stays on show; if the number is the same, nothing is drawn.
        if (!box || box->num == box_.num) return;
        box_ = *box;
        showNum();
    }

    void showNum() {
        for (const auto& [players, reward] : gift().reward) {
            const std::string stage = text::of("stage", players);
            // With 5 players, stages for 3 and 5 have their tick and one for 10 doesn't. With a
            // limit of 10 the counter reads 5/10 and the button stays disabled until the number
            // equals the limit.
            const bool isReached = players <= box_.num;
            page_->part(stage + ".tick").setVisible(isReached);
            page_->part(stage + ".notYet").setVisible(!isReached);
        }
        page_->part<Label>("count").setText(Finished{text::of(box_.num, "/", gift().limit)});
        // Laid out again because the new count may be wider or narrower than the old.
        page_->part<LayoutBox>("countLine").layOut();
        page_->part<QVButton>("btnReceive").setIsEnabled(box_.num == gift().limit);
    }

    /// After its time a box opens for however many have grabbed it.
    void awaitEnd() {
        // A box without an end time shows no waiting part and depends on the number of players
        // alone.
        page_->part("wait").setVisible(box_.end_time.has_value());
        if (!box_.end_time) return;
        const auto open = [this] {
            page_->part("wait").setVisible(false);
            page_->part<QVButton>("btnReceive").setIsEnabled(true);
        };
        const double now = getServerTime();
        // An end that is exactly now counts as over: the box opens at once and no countdown is
        // started.
        if (*box_.end_time <= now) return open();
        countDownTo(page_->part<Label>("timeLeft"), *box_.end_time,
                    {.caption = _TC("kingGift_tips6").text,
                     .start = now,
                     .bar = page_->part<Bar>("bar"),
                     .ended = {scope(), open}});
    }

    void receive() {
        gKingGiftMgr->getBoxMsg(bid_, {scope(), [this](const std::string& msg) {
                                           // Success closes by onClose, and so passes through
                                           // abandonGift as well. On any other answer the dialog
                                           // stays open and shows the message.
                                           msg == M_SUCCESS ? onClose() : showMsg(_T(msg));
                                       }});
    }

    const CamelotGiftRow& gift() const { return camelot_gift[box_.type]; }

    const std::int64_t bid_;
    KingGiftBox box_;
    Layout* page_ = nullptr;
};

const ViewRow<KingGiftView> row{"app.View.Camelot.KingGiftView", KingGift{.bid = 103}};

}  // namespace
