/*
 * Compares a hero as he is with the same hero one star higher: the stars, the growth values and
 * the skill that the new star opens. Everything is read once from the stored record while the
 * content is built, so the view does not follow later changes. The button closes the view and
 * leaves the star-up itself to the manager's actions.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/SkillTables.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

namespace {

/// Shows what the next star brings, and asks for it. Its opener has counted the soul stones.
class HeroStarLvUpView : public QVCommonFrame {
public:
    explicit HeroStarLvUpView(HeroStarLvUp arguments)
        : QVCommonFrame({.title = "word_rS", .style = FRAME_STYLE::eMidEx1}),
          arguments_(std::move(arguments)) {}

private:
    // createBase dereferences the record without a test and relies on this check.
    bool checkPrecondition() override { return gHeroMgr->store.find(arguments_.id); }

    void createBase() override {
        const HeroRecord& hero = *gHeroMgr->store.find(arguments_.id);
        page_ = &content().add(Layout::load("heroStarLvUp.layout"));
        // The same rank goes to both icons, as a new star leaves the rank alone.
        heroView::showIconPair(*page_, hero.id, hero.military_lv, hero.military_lv);
        heroView::showStars(page_->part("starsBefore"), "star_big_light.png", hero.star);
        heroView::showStars(page_->part("starsAfter"), "star_big_light.png", hero.star + 1);
        showGrowth(hero);
        showNewSkill(skill::openedByStar(hero.id, hero.star + 1, hero.quality));
        page_->part<QVButton>("btnStarUp").onClicked([this] {
            onClose();
            gHeroMgr->actions.lvUpStar(arguments_.id, arguments_.callback);
        });
    }

    // A hero with 2 stars has his rows for 2 stars set against those for 3. The two lists are
    // paired by index, so the second must have the same order and be at least as long as the
    // first.
    void showGrowth(const HeroRecord& hero) const {
        const HeroAttributeList now = hero::getGrowthRows(hero.id, hero.star, hero.quality),
                                next = hero::getGrowthRows(hero.id, hero.star + 1, hero.quality);
        auto& rows = page_->part<LayoutBox>("growth");
        for (std::size_t i = 0; i < now.size(); ++i)
            rows.add(heroView::createRiseRow(now[i], next[i].value, "hero_change_up_arrow.png"));
        // The box is laid out once, after the last row is in.
        rows.layOut();
    }

    void showNewSkill(const std::string& skill) const {
        // An empty name means that this star opens no skill; the places for its name and effect
        // are then left as the layout has them.
        if (skill.empty()) return;
        Node& place = page_->part("skillName");
        auto& name = place.add(createRichText(
            {.fontColor = QVColor::yellow, .width = place.size().width, .lineEnds = LineEnds::BetweenWords}));
        // The skill's id completes the text keys: "S5" would look up "new_legion_name_S5" here and
        // "new_legion_desc_S5" below. The colour tag sets the name apart in green from the yellow
        // of the line.
        name.setString(text::of(_TM("legion_tips1"), "<color=QVColor.green>", _TM("new_legion_name_" + skill),
                                "</color>"));
        name.align(anchor::left, place.size().at(anchor::left));
        page_->part<Label>("skillEffect")
            .setText(
                Finished{text::of(_T("new_legion_desc_" + skill), "+", skill::getLegionValueText(skill))});
    }

    const HeroStarLvUp arguments_;
    Layout* page_ = nullptr;
};

const ViewRow<HeroStarLvUpView> row{"app.hero.view.HeroStarLvUpView", HeroStarLvUp{"H1"}};

}  // namespace
