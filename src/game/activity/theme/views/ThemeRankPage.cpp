/*
 * Shows the theme's ranking with the rewards of each place, the player's own value and rank, and
 * the button for the rank reward. The constructor makes the rows once from the record at hand;
 * refresh runs at the end of it and on each change the manager reports, and updates the own
 * figures, the like counts and the button. The names and values in the rows stay as they were
 * made. ranking and rankTime ask the manager anew at each call, so refresh works with the present
 * record.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/RichText.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/rank/views/RankingList.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <numeric>

namespace {

/// Twenty places with their rewards, whether somebody stands there or not.
class ThemeRankPage : public Node {
public:
    ThemeRankPage()
        : times_(gThemeActivityMgr->config().getTimeData()), page_(add(Layout::load("themeRank.layout"))) {
        const ThemeRankTime time = rankTime();
        // The plain headline is left empty, as the formatted one made below takes its place.
        showThemeBanner(page_, Finished{});
        auto& headline =
            page_.part("themeHead")
                .make<RichText>(RichTextOptions{.size = 25, .color = QVColor::gold, .width = 588});
        headline.setMarkup(_TM(times_.rank_picture).text);
        headline.align(anchor::leftTop, {14, 150});
        // In a ranking, reward_time comes before end_time: the first phase runs to reward_time and
        // the rewards follow until end_time. That is why the two are passed in this order.
        countThemePhases(page_, time.start_time, time.reward_time, time.end_time);
        page_.part<Label>("valueTitle").setText(Words::key(times_.rank_key));

        // Round brackets make twenty elements; braces would make a single one with the value 20.
        // They are then numbered from 1 to 20, as places are.
        std::vector<int> places(places_);
        std::iota(places.begin(), places.end(), 1);
        addListIn(page_.part("ranks"), {0, 2}).initWithArray(places, [this](int place) {
            return createRow(place);
        });
        page_.part<QVButton>("btnReceive").onClicked([] { gThemeActivityMgr->getRankReward(); });
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    static constexpr std::size_t places_ = 20;

    // The result refers into the manager's record, so it is read on the spot and not kept beyond a
    // change.
    static const ThemeRanking& ranking() { return gThemeActivityMgr->info().base_data; }
    // Without a time for the ranking, a default one is returned, so callers need not check.
    static ThemeRankTime rankTime() { return gThemeActivityMgr->info().rank_time.value_or(ThemeRankTime{}); }

    std::unique_ptr<Node> createRow(int place) {
        auto row = Layout::load("themeRankRow.layout");
        row->setName(text::of("rank", place));
        row->part("place").add(createPlace(place));
        row->part("rewards").add(
            createRewardIcons(gThemeActivityMgr->config().getRankData()[place].reward,
                              {.iconSize = 56, .gap = 4, .maxWidth = 180, .inList = true}));
        // With 7 players in the ranking, places 1 to 7 are taken, and 8 to 20 show only the place,
        // the rewards and the word for an empty rank.
        const bool isTaken = std::size_t(place) <= ranking().rank.size();
        row->part("player").setVisible(isTaken);
        row->part<Label>("name").setText(isTaken ? Words() : "word_NoRanking");
        if (!isTaken) return row;

        // Places count from 1 and the vector from 0; the early return above makes sure that the
        // element exists.
        const ThemeRankRow& player = ranking().rank[std::size_t(place) - 1];
        row->part<Label>("name").setText(Finished{player.name});
        row->part("portrait").add(newHeroImg("", player.head)).setScale(0.7f);
        if (!player.g_name.empty())
            row->part<Label>("guild").setText(Finished{text::of(_TC("word_guild"), " ", player.g_name)});
        row->part<Label>("value").setText(Finished{text::of(player.num)});
        // The id is copied, as player refers into the record, which may have changed by the time
        // of the tap.
        row->part<QVButton>("btnLike").onClicked([uid = player.uid_w] { like(uid); });
        // Only taken rows get here, and they come first, so likes_[0] belongs to place 1 and the
        // indices match those of rank.
        likes_.push_back(&row->part<Label>("likes"));
        return row;
    }

    static void like(const std::string& uid) {
        if (getServerTime() <= rankTime().end_time) return showMsg("RL_activity_tips5");
        gThemeActivityMgr->getLikeReward(uid);
    }

    void refresh() {
        constexpr int byResource = 1;
        const double now = getServerTime();
        const bool isResource = times_.rank_type == byResource;
        const Words caption = isResource ? Words(_TC("rank_key_6")) : Words::key(times_.rank_key);
        // This call sets caption, icon and layout of the box. The lines after it replace the value
        // and the picture and must follow it, or it would overwrite them.
        showThemeCount(page_, "own", caption, "RESR", ranking().num);
        page_.part<Label>("own.value").setText(_N(ranking().num));
        page_.part<Sprite>("own.icon").setPicture("RES1_80_80.png");
        page_.part("own.icon").setVisible(isResource);
        // Laid out a second time, because the value and the icon have changed since showThemeCount
        // did it.
        page_.part<LayoutBox>("own").layOut();
        const int likesLeft = now <= rankTime().end_time ? 0 : times_.like_limit - ranking().like_num;
        showLine(page_, "likesLeft", "RL_activity_tips2", text::of(likesLeft));
        showLine(page_, "myRank", "island_myRank", text::of(ranking().my_rank));
        // The rows were made from an earlier record, and the present ranking may be longer or
        // shorter. The smaller size keeps the index within both.
        for (std::size_t i = 0; i < std::min(likes_.size(), ranking().rank.size()); ++i)
            likes_[i]->setText(Finished{text::of(ranking().rank[i].like)});

        // The button needs a rank from 1 to 20, a time at or after reward_time and a reward field
        // of 0. Rank 20 can pass, while 0 and 21 cannot.
        const int place = ranking().my_rank;
        page_.part<QVButton>("btnReceive")
            .setIsEnabled(place >= 1 && place <= int(places_) && now >= rankTime().reward_time &&
                          ranking().reward == 0);
    }

    const ThemeTimeRow times_;
    Layout& page_;
    std::vector<Label*> likes_;  ///< by place
};

}  // namespace

std::unique_ptr<Node> createThemeRankPage() { return std::make_unique<ThemeRankPage>(); }
