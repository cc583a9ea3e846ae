/*
 * Shows the player's lord and city in numbers. The statistics come with the message that opens the
 * view and are kept for createBase, which passes them to the functions of lordFigures and turns
 * the returned lines into list rows. Name, portrait, level and guild are read from the managers
 * once. The title alone has a binding, which calls showTitle again whenever it changes.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/HGuildCommand.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/lord/title/views/TitlePlate.h"
#include "game/lord/views/StatisticsList.h"
#include "game/lord/views/older/LordFigures.h"
#include "game/task/achievements/AchievementMessages.h"
#include "game/update/Updater.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr int titlesTab = 2;

// Appends to the list, so it may be called repeatedly for the same one, as the groups do. The
// full-width colon is added here and is not part of the label.
void addLines(ListView& list, const std::vector<lordFigures::Line>& lines) {
    for (const auto& [label, value] : lines)
        list.addRow(createListLine(list.size().width, Finished{label.text + "："}, {value}));
}

/// The player's lord and city in numbers. Only the title follows changes.
class LordDetailView : public QVCommonFrame {
public:
    explicit LordDetailView(const LordDetail& detail)
        : QVCommonFrame({.title = "LI_tips27", .style = FRAME_STYLE::eBig, .hasBackground = false}),
          statistics_(detail.statistics) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("lordDetail.layout"));
        showLord();
        // While the package still has to be downloaded, the title area is neither shown nor bound.
        if (!gUpdater->isNeedDownloadPackage()) {
            page_->part("titleArea").setVisible(true);
            lordInfo()["title"].bindUpdate(scope(), [this](const std::string&, const Data&) { showTitle(); });
            // The binding is for updates, so the present title is shown by a call of its own.
            showTitle();
        }

        // The lord's figures form one plain list; those of the city go into a second one, with a
        // heading before each group.
        auto &figures = page_->part<ListView>("figures"), &groups = page_->part<ListView>("groups");
        addLines(figures, lordFigures::ofLord(statistics_));
        for (const auto& [title, lines] : lordFigures::ofCity(statistics_)) {
            auto heading = Layout::load("lordDetailHeading.layout");
            heading->part<Label>("title").setText(title);
            groups.addRow(std::move(heading));
            addLines(groups, lines);
        }
        // Comes last, when both lists have all their rows.
        for (ListView* list : {&figures, &groups}) list->scrollToTop();
    }

    void showLord() {
        page_->part<Label>("labelName").setText(Finished{gLordMgr->getLordName()});
        page_->part("portrait").add(newHeroImg(lordInfo()["img"].text(), lordInfo()["head"].text()));
        const std::string uid = gLordMgr->getLordUid();
        // The ID is shown up to its first underscore: "1234_5" gives "1234". Without an underscore
        // find returns npos and substr keeps the whole text.
        addLines(page_->part<ListView>("identity"),
                 {{_T("word_grade"), text::of(gLordMgr->getLordLv())},
                  {{"ID"}, uid.substr(0, uid.find('_'))},
                  {_T("word_guild"), _GPHC<HGuildCommand>()->getGuildName()}});
    }

    void showTitle() {
        const std::string title = gLordMgr->titles.getLordTitleId();
        // An empty id means that no title is worn: then the label takes the place of the plate.
        page_->part("labelNoTitle").setVisible(title.empty());
        Node& place = page_->part("wornTitle");
        // The old plate has to go first, or each change would add one more, and taking the title
        // off would leave it there.
        place.removeChildren();
        if (!title.empty())
            place.make<TitlePlate>(title).onTap([] { gLordMgr->openView(AchievementTitle{titlesTab}); });
    }

    const Data statistics_;
    Layout* page_ = nullptr;
};

const ViewRow<LordDetailView> row{
    "app.lord.view.LordDetailView",
    LordDetail{Data::map(
        {{"base", Data::map({{"achievement", 1}, {"win", 14}, {"lose", 3}})}, {"group", Data::map()}})}};

}  // namespace
