/*
 * Shows the institute's older tree one page at a time and keeps its levels and colours current.
 * createBase chooses the first tab, and onChangeTab builds the skills and links of a page anew.
 * Changes to the player's score and finished levels go through refreshSoon, which lets the
 * existing skills check themselves without rebuilding. skills_ covers only the page on show, so
 * lookAt does nothing for a technology of another page.
 */
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Shapes.h"
#include "game/city/BuildingTable.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/InstituteMessages.h"
#include "game/research/TechnologyRates.h"
#include "game/research/views/older/InstituteSkill.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVTabBar.h"

#include <map>

namespace {

constexpr int lateInstitute = 15;  // technologies for higher institutes stay hidden below this level
constexpr float refreshDelay = 0.1f;
constexpr float startOffset = -11;

// Rows count downwards while heights grow upwards, hence the subtraction: row 1 lies at 3 * 105 +
// 130 = 445 and row 4 at 130. Column 2 lies at 280.
Vec2 placeOf(const TechnologyRateRow& row) {
    return {float(row.pos["x"].number()) * 140, (4 - float(row.pos["y"].number())) * 105 + 130};
}

/// The institute's older tree, on three pages.
class InstituteView : public QVCommonFrame {
public:
    explicit InstituteView(const Institute& running)
        : QVCommonFrame({.title = "build_name_B19", .style = FRAME_STYLE::eBig}), running_(running) {}

    /// Scrolls a technology to the middle of the view.
    void lookAt(const std::string& id) {
        // In a view 600 wide, a skill at 500 gives an offset of 300 - 500 = -200. The height stays
        // as it was.
        if (skills_.contains(id))
            tree_->setOffset({tree_->view().width / 2 - skills_.at(id)->position().x, tree_->offset().y});
    }

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("instituteView.layout"));
        tree_ = &page.part<ScrollView>("tree");
        auto& tabs = page.part("tabs").add(
            createTabBar<QVTabBarEx>({.data = {{"item_name_RESR"}, {"word_military"}, {"word_auxiliary"}},
                                      .size = page.part("tabs").size()}));
        // Running research opens its own page, found through the row of its first level. Page 0
        // stands for none and becomes tab 1 below.
        const int runningPage =
            running_.insitute_time > 0 ? technologyRates[running_.tech_id + "_1"].page : 0;
        tabs.setSelectIndex(runningPage > 0 ? runningPage : 1);
        // The click handler is connected only afterwards, so the first page has to be drawn by
        // hand. page_ starts at 0, which is no tab, and so this call is not taken for a repeat.
        onChangeTab(tabs.getSelectIndex());
        tabs.tabClicked.connect(scope(), [this](int tab) {
            gMusic->playEffect("click_B19_Flip.mp3");
            onChangeTab(tab);
        });

        gUser->getUserInfo()["score"].bindUpdate(scope(),
                                                 [this](const std::string&, const Data&) { refreshSoon(); });
        gEvent->addTaskListener<TECHOLOGY_LVUP>(scope(), [this](const TECHOLOGY_LVUP&) { refreshSoon(); });
        // Asked for after the listeners are in place, so that they can hear of changes that
        // follow.
        _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
    }

    void onChangeTab(int page) {
        // Stores the new page and compares the old one in a single step. A tap on the open tab
        // leaves the tree and its scroll position alone.
        if (std::exchange(page_, page) == page) return;
        Node& ground = tree_->content();
        ground.removeChildren();
        // The pointers lead to the nodes just removed, and a delayed refresh would still go
        // through them.
        skills_.clear();
        const bool isEarly = ask(BuildingLevel{building::institute}).value_or(0) < lateInstitute;
        std::vector<const TechnologyRateRow*> shown;
        // Each technology has a row per level, and its first stands for it. Below institute level
        // 15 a technology that asks for 16 is hidden, but one that asks for exactly 15 is shown.
        for (const auto& [key, row] : technologyRates)
            if (row.lv == 1 && row.page == page && !(isEarly && row.up_need_buildlv > lateInstitute))
                shown.push_back(&row);

        // Starts from the view's size, so the content is never smaller than the view.
        Size size = tree_->view().size();
        for (const TechnologyRateRow* row : shown) {
            auto& skill = ground.make<InstituteSkill>(*row);
            skill.setPosition(placeOf(*row));
            skills_[row->id] = &skill;
            // A skill stands by its middle, so adding its full width leaves half a width free on
            // the right. At 700 with a width of 100 it ends at 750 and the content at 800.
            size.width = std::max(size.width, skill.position().x + skill.size().width);
        }
        auto& lines = ground.add(std::make_unique<Shapes>(), -1);
        // A second pass, because a prerequisite may come later in the table than what needs it.
        // Those on other pages or hidden get no line.
        for (const TechnologyRateRow* row : shown)
            for (const auto& [id, lv] : row->need_tech)
                if (skills_.contains(id))
                    lines.line(skills_.at(id)->position(), placeOf(*row), QVColor::orange, 2);
        ground.setSize(size);
        tree_->setOffset({startOffset, tree_->offset().y});
    }

    /// Changes that come close together are drawn once.
    void refreshSoon() {
        if (std::exchange(isRefreshDue_, true)) return;
        after(refreshDelay, [this] {
            // Cleared before the checks, so that a change during them can set off another refresh.
            isRefreshDue_ = false;
            for (const auto& [id, skill] : skills_) skill->checkState();
        });
    }

    Institute running_;
    int page_ = 0;
    bool isRefreshDue_ = false;
    ScrollView* tree_ = nullptr;
    std::map<std::string, InstituteSkill*> skills_;
};

const ViewRow<InstituteView> row{"app.city.view.InstituteView", Institute{60, "TC3"}};

}  // namespace
