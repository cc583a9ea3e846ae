/*
 * Shows the player's VIP standing and, below it, the privileges of two neighbouring levels.
 * showStanding() binds the upper part to the player's record, and a written level also rebuilds
 * the columns through createVipDesc(). The arrows call step(), which slides the columns by half
 * the view and then has createVipDesc() build them anew around the new level. pointedLv_ is the
 * level of the left column, and isSliding_ keeps steps from overlapping.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ScrollView.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "game/vip/VipViewMessages.h"
#include "game/vip/views/VipEffects.h"
#include "game/vip/views/VipParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/RulesView.h"
#include "ui/icons/QVIcons.h"
#include "ui/icons/VipSign.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <array>
#include <utility>

namespace {

constexpr float rowHeight = 90, slideSeconds = 0.3f, restSeconds = 0.1f;

struct Privilege {
    std::string name;
    double value = 0;
    int place = 0;  ///< in the level's list, which numbers the pictures
};
// Joins the lists of effect_pc into one and falls back on vip_effect only when they hold nothing.
// Zero values and names that aren't privileges are left out, but they still count for `place`: of
// three entries whose second is 0, the others keep places 1 and 3. A level without a row gives an
// empty list.
std::vector<Privilege> privilegesOf(int level) {
    std::vector<Privilege> kept;
    const VipLevelRow* row = payment_vip_effect::find(level);
    if (!row) return kept;
    VipValues all;
    for (const VipValues& entry : row->effect_pc) all.insert(all.end(), entry.begin(), entry.end());
    if (all.empty()) all = row->vip_effect;
    for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i].second != 0 && isVipPrivilege(all[i].first))
            kept.push_back({all[i].first, all[i].second, int(i) + 1});
    return kept;
}

std::unique_ptr<Node> createCell(const Privilege& privilege) {
    const auto& [name, value, place] = privilege;
    auto cell = createVipEffectCell({name, "vip_" + name, vipValueText(name, value)}, false);
    // Uses the place in the full list, so entries that were left out don't shift the pictures.
    cell->part("icon").add(createIcon({.id = text::of("vip_", place)}, {.size = 66, .isBgNotSwallow = true}));
    constexpr std::array green{"add_exp_speed", "add_expedition_time", "dead", "free_time"};
    if (std::ranges::find(green, name) != green.end())
        cell->part<Label>("description").setColor(QVColor::green);
    return cell;
}

/// VIP on a single page: the player's standing, and below it two levels side by side.
class VipMainView : public QVCommonFrame {
public:
    VipMainView() : QVCommonFrame({.title = "word_VIP", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        gVipMgr->initVip();
        page_ = &content().add(Layout::load("vipMainView.layout"));
        showStanding();
        page_->part<QVButton>("btnAdd").onClicked([] { gVipMgr->openView(VipActive{VipActive::Points}); });
        page_->part<QVButton>("btnActivate").onClicked([] { gVipMgr->openView(VipActive{}); });
        page_->part<QVButton>("btnHelp").onClicked([] {
            showRules({.data = {"privilege_tips1", "privilege_tips2", "privilege_tips3", "privilege_tips4",
                                "privilege_tips5"}});
        });
        page_->part<QVButton>("btnLeft").onClicked([this] { step(-1); });
        page_->part<QVButton>("btnRight").onClicked([this] { step(1); });
    }

    void showStanding() {
        // The callbacks outlive this call, so they copy what they need. The texts passed in are
        // literals, whose pointers stay valid.
        const auto line = [this](const char* number, const char* label, const char* text, const char* unit) {
            followPlayer(*this, number, [=, this](double value) {
                page_->part<Label>(label).setText(Finished{text::of(_TC(text), " ", value, unit)});
                // A new number can change the width of its label, so the line is arranged again.
                page_->part<LayoutBox>("scoreLine").layOut();
            });
        };
        const std::string points = text::of(" VIP ", _T("word_integral"));
        followPlayer(*this, "vip_next_score", [this, points](double value) {
            page_->part<Label>("nextLogin")
                .setText(Finished{text::of(_TC("word_nextLogon"), " ", value, points)});
        });
        line("vip_login", "daysInARow", "word_continuousLogging", "");
        line("vip_score", "score", "word_currentIntegration", "");
        // followPlayer also calls this at once, which builds the columns for the first time. A
        // level written later brings them back to the player's own level.
        followPlayer(*this, "vip_lv", [this](double level) {
            page_->part("level").removeChildren();
            page_->part("level").add(createVipNumber(int(level), "vip_", 24));
            createVipDesc(int(level));
        });
        page_->part("ladder").make<VipLadder>(620);
        followVipTime({page_->part("clock"), page_->part<Label>("timeLeft")});
    }

    /// Besides the two levels in sight, their neighbours stand ready to slide in.
    void createVipDesc(int level) {
        // The right column shows pointedLv_ + 1, so the left one must stay below the top: with a
        // top level of 10, a player at 10 sees 9 and 10. The clamp needs a top level of at least
        // 1.
        pointedLv_ = std::clamp(level, 0, payment_vip_effect::getMaxVipLv() - 1);
        auto& view = page_->part<ScrollView>("effects");
        view.content().removeChildren();
        columns_ = &view.content().make<Node>();

        const float half = view.view().width / 2;
        std::array<std::vector<Privilege>, 4> levels;
        // With pointedLv_ 4 these are levels 3, 4, 5 and 6, of which 4 and 5 are in sight. At
        // level 0 the first asks for -1.
        for (int i = 0; i < 4; ++i) levels[i] = privilegesOf(pointedLv_ - 1 + i);
        // Only the two visible columns set the height; a longer neighbour doesn't add empty room.
        const std::size_t seen = std::max(levels[1].size(), levels[2].size());
        const float height = rowHeight * float(seen);
        for (int column = 0; column < 4; ++column)
            for (std::size_t i = 0; i < levels[column].size(); ++i)
                columns_->add(createCell(levels[column][i]))
                    .setPosition({half * float(column - 1), height - rowHeight * float(i + 1)});
        for (std::size_t i = 0; i < seen; ++i)
            columns_->make<NineSlice>("new_scale9_transverse_line.png", Size{2 * half, 2})
                .setPosition({half, rowHeight * float(i) + 1});
        view.content().setSize({2 * half, height});
        view.scrollToTop();

        const char* headings[] = {"leftHeading", "rightHeading"};
        for (int side = 0; side < 2; ++side) {
            Node& place = page_->part(headings[side]);
            place.removeChildren();
            place.add(
                createVipLevelHeading({text::of("VIP ", pointedLv_ + side, " ", _T("word_privilege"))}));
        }
    }

    void step(int way) {
        const int next = pointedLv_ + way;
        // A step during a slide would start a second move on the same columns and build them
        // twice. The upper limit leaves room for the right column.
        if (isSliding_ || next < 0 || next >= payment_vip_effect::getMaxVipLv()) return;
        isSliding_ = true;
        auto& view = page_->part<ScrollView>("effects");
        view.setTouchable(false);
        // A step to the right moves the columns left: in a view 600 wide, by -300.
        columns_->run(act::sequence(
            {act::moveBy(slideSeconds, {-float(way) * view.view().width / 2, 0}), act::wait(restSeconds)}));
        // Runs after 0.3 + 0.1 s, when the slide is over. The new columns start unshifted with
        // `next` on the left, where the slide has just brought it, so the change isn't seen.
        after(slideSeconds + restSeconds, [this, next, &view] {
            isSliding_ = false;
            view.setTouchable(true);
            createVipDesc(next);
        });
    }

    const Layout* page_ = nullptr;
    Node* columns_ = nullptr;
    int pointedLv_ = 0;
    bool isSliding_ = false;
};

const ViewRow<VipMainView> row{"app.vip.view.VipMainView", VipMain{}};

}  // namespace
