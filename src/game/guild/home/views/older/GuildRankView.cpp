/*
 * Lists a sample ranking in a frame, with the player's own rank and power beside the list.
 * createBase fills the page and calls createItemNode for each rank, which decides between medal
 * and number and between own and other row. The same GuildRank message that the older home sends
 * from its rank button is registered here for the view.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/home/GuildSampleTables.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr std::string_view medals[] = {"Arena1st.png", "Arena2nd.png", "Arena3rd.png", "Arena4TH.png"};

std::unique_ptr<Node> createItemNode(std::size_t rank, const SampleRankRow& lord) {
    // A row without a uid stands for the player. Medals reach as far as the array: rank 4 takes
    // medals[3], while rank 5 has none and shows its number instead.
    const bool isOwn = lord.uid.empty(), hasMedal = rank <= std::size(medals);
    auto row = Layout::load("guildRankRow.layout");
    row->setName(text::of("rank_", rank));
    row->part("own").setVisible(isOwn);
    row->part("other").setVisible(!isOwn);
    row->part("medal").setVisible(hasMedal);
    if (hasMedal) row->part<Sprite>("medal").setPicture(std::string(medals[rank - 1]));
    row->part<Label>("rank").setText(Finished{hasMedal ? "" : text::of(rank)});
    row->part<Label>("name").setText(Finished{lord.name});
    row->part<Label>("power").setText(Finished{text::of(lord.sword)});
    row->part<QVButton>("btnLook").onClicked([uid = lord.uid] {
        // The player's uid is looked up at the tap, not stored with the row.
        openLordProfile(uid.empty() ? gUser->getModuleData("lordInfo")["uid"].text() : uid);
    });
    return row;
}

}  // namespace

/// The members by their power, with samples in their place.
class GuildRankView : public GuildFrame {
public:
    GuildRankView() : GuildFrame({.title = "island_rankingList", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        // Fixed to match the samples; the power shown below is read from the same rank, so the two
        // agree.
        constexpr int ownRank = 2;
        const Layout& page = content().add(Layout::load("guildRank.layout"));
        page.part("portrait").add(newHeroImg("", ""));
        page.part<Label>("ownRank").setText(Finished{text::of(_TC("island_myRank"), " ", ownRank)});
        page.part<Label>("ownPower")
            .setText(Finished{text::of(_TC("实力"), " ", sampleRanking[ownRank].sword)});
        QVScrollList& list = addListIn(page.part("rows"));
        // Ranks start at 1 and are the keys of the samples, so the loop includes size() and the
        // keys must run from 1 without gaps.
        for (std::size_t rank = 1; rank <= sampleRanking.size(); ++rank)
            list.addBindNode(text::of(rank), createItemNode(rank, sampleRanking[int(rank)]));
        list.layout();
    }
};

static const ViewRow<GuildRankView> row{"app.View.Guild.GuildRankView", GuildRank{}};
