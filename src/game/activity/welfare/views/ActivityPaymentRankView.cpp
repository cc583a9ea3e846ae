/*
 * Shows the ranking by diamonds bought, with the player's own total and place, the time left and
 * the rewards for the best. The page starts out empty: its constructor asks for the ranking, and
 * show() builds everything from the answer. A link opens the ranking of the period before in a
 * popup, and the buy button leads to the payment view. The tab at the end makes the page known to
 * the reward centre.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/views/SidePopup.h"
#include "game/activity/welfare/views/PaymentRankTable.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/rank/views/RankingList.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The ranking of the period before, beside the link that opens it.
struct SimpleRankView {
    static void pop(const PaymentRanking& ranking, const Node& anchor) {
        auto page = Layout::load("lastPaymentRank.layout");
        Node& table = page->part("table");
        table.add(createPaymentRankTable(ranking.last_rank_list, ranking.last_my_rank, table.size().height));
        // Without a ranking of the period before, no date is set.
        if (!ranking.last_rank_list.empty()) {
            const std::string day = getTimeString(ranking.last_reward_time, TimeForm::Date);
            // The cuts rely on a text that opens with a four-digit year and a separator:
            // YYYY-MM-DD becomes MM-DD-YYYY.
            page->part<Label>("date").setText(  // the year comes last here
                Finished{text::of(_TC("Mobattle_room_4").text, ' ', day.substr(5), '-', day.substr(0, 4))});
        }
        popBeside(anchor, std::move(page));
    }
};

/// Who has bought the most diamonds in this period, and what the best will get.
class ActivityPaymentRankView : public Node {
public:
    explicit ActivityPaymentRankView(const RewardCentreRoom& room) : close_(room.close) {
        setSize(room.size);
        // The request is bound to this node's scope because the callback uses the page.
        gActivityMgr->paymentRanks.requestPaymentRankView(
            {scope(), [this](const PaymentRanking& ranking) { show(ranking); }});
    }

private:
    // Adds a whole new layout on a call, so it suits the single answer to the constructor's
    // request and not repeated updates.
    void show(const PaymentRanking& ranking) {
        Layout& page = add(Layout::load("paymentRank.layout"));
        auto rule = std::make_unique<RichText>(
            RichTextOptions{.size = gLanguage->isSimplifiedChinese() ? 16.0f : 14.0f,
                            .color = QVColor::ricewhite,
                            .width = 336});
        rule->setMarkup(_T("activity_rule_4").text);
        page.part("rule").add(std::move(rule)).align(anchor::leftTop, {});
        page.part<Label>("totalCaption").setText(_TC("activity_cumulativeValue"));
        page.part<Label>("total").setText(Finished{Data(ranking.my_num).text()});
        page.part<Label>("rankCaption").setText(_TC("island_myRank"));
        // Rank 0 means no place, so a phrase stands there instead of a number.
        page.part<Label>("myRank").setText(ranking.my_rank > 0 ? Words(Finished{text::of(ranking.my_rank)})
                                                               : "word_nRanking");
        auto& timeLeft = page.part<Label>("timeLeft");
        if (gLanguage->bolMatchCurLang({"it", "pt"})) {
            // The label's present options are copied and just the size is changed, which keeps its
            // other settings.
            LabelOptions smaller = timeLeft.options();
            smaller.size = 16;
            timeLeft.setOptions(smaller);
        }
        // A countdown starts only towards an end that still lies ahead on the server's clock.
        if (ranking.end_time > getServerTime())
            countDownTo(timeLeft, ranking.end_time,
                        {.days = CountDownDays::IfAny, .caption = _TC("dekaron_tips5").text});

        auto& last = page.part<Label>("last");
        last.setText(Finished{"【" + _T("Mobattle_lastranking").text + "】"});
        // The ranking is captured by value: the one passed in is a temporary of the request's
        // callback and is gone by the time of a tap.
        last.onTap([&last, ranking] { SimpleRankView::pop(ranking, last); });
        page.part<QVButton>("btnBuy").onClicked([close = close_] {
            // The reward centre closes before the payment view is asked for.
            close();
            _GSN(SHOW_PAYMENT_VIEW{});
        });

        std::vector<std::pair<int, Amounts<double>>> rewards;
        // The map is sorted by rank, so the rows come out from the best place down.
        for (const auto& [rank, row] : ranking.top_reward) rewards.emplace_back(rank, row.reward);
        addListIn(page.part("rewards"), {0, 2}).initWithArray(rewards, [](const auto& entry) {
            auto row = Layout::load("paymentRankReward.layout");
            row->part("place").add(createPlace(entry.first));
            row->part("rewards").add(
                createRewardIcons(entry.second, {.iconSize = 60, .gap = 6, .maxWidth = 230, .inList = true}));
            return row;
        });
        Node& ranks = page.part("ranks");
        ranks.add(createPaymentRankTable(ranking.rank_list, ranking.my_rank, ranks.size().height));
    }

    const std::function<void()> close_;
};

// Takes the whole room and not just its size, because the buy button needs the room's close
// function.
std::unique_ptr<Node> createPage(const RewardCentreRoom& room) {
    return std::make_unique<ActivityPaymentRankView>(room);
}
bool hasRanking() {
    // Both tests read the player's local data and send no request. The entry must therefore be
    // there before the tab can appear; opening the page then updates it.
    return gUser->getModuleData("actorInfo").has("AccumulatedRankReward") &&
           gActivityMgr->paymentRanks.bolCanOpenPaymentRank();
}
const RewardCentreTabs::Entry tab{
    "PAYMENT_RANKING", {.title = "word_PAYMENT_RANKING", .create = createPage, .isWanted = hasRanking}};

}  // namespace
