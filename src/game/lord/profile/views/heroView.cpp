/*
 * Builds the heroes' page of a lord's profile: a list of portraits, and the details of the one
 * selected. HeroPage owns the heroes, and its cells and its selection refer to them by address.
 * Each new selection throws the old details away, loads a fresh layout and has showBust(),
 * showAttributes(), showSkills() and showLegionSkills() fill it. Power, attributes and learned
 * skills come from the server's record; ranges and the full set of skills come from the hero's own
 * data.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/HeroTable.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "game/lord/views/LordLabels.h"
#include "game/lord/views/StatisticsList.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/Positions.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int starSlots = 5;
constexpr float skillWidth = 80, skillGap = 10;
constexpr float legionLineHeight = 22;
// Quality 1 takes the first colour; showBust() does the shift.
constexpr Color qualityColors[] = {QVColor::white, QVColor::violet, QVColor::gold, QVColor::red};

/// In the order of the list. The ranges come from the hero table, the others from the server.
constexpr const char* ranges[] = {"ran_h", "ran_v"};
constexpr const char* attributes[] = {"atk_p", "def_p",  "atk_m", "def_m",   "hp",    "hp_max",
                                      "crit",  "crit_r", "aegis", "aegis_r", "hit_r", "hit"};

// Which point of the picture is its anchor, and how large it is drawn. The defaults are the centre
// and the picture's own size, so an entry gives only what differs.
struct BustFraming {
    std::string_view hero;
    Vec2 anchor{0.5f, 0.5f};
    float scale = 1;
};
/// The busts that don't fit this page as they are.
constexpr BustFraming HERO_EXT_CFG[] = {
    {"H3", {0.65f, 0.5f}},        {"H6", {0.5f, 0.45f}},        {"H8", {0.55f, 0.42f}},
    {"H10", {0.65f, 0.45f}},      {"H13", {0.55f, 0.5f}},       {"H15", {0.7f, 0.5f}, 0.9f},
    {"H17", {0.5f, 0.55f}, 1.1f}, {"H18", {0.53f, 0.45f}},      {"H19", {0.55f, 0.42f}, 1.05f},
    {"H25", {0.4f, 0.45f}, 0.9f}, {"H26", {0.55f, 0.5f}, 0.9f}, {"H27", {0.55f, 0.35f}, 1.1f},
    {"H30", {0.55f, 0.52f}},      {"H31", {0.57f, 0.45f}},
};

void showBust(Layout& page, const ProfileHero& hero) {
    const auto found = std::ranges::find(HERO_EXT_CFG, hero.id, &BustFraming::hero);
    // The corrections are measured for the painted busts. A hero without one is shown with the
    // default framing, even if the table lists him.
    const bool isFramed = found != std::end(HERO_EXT_CFG) && ::heroView::hasPaintedBust(hero.id);
    const BustFraming framing = isFramed ? *found : BustFraming{};
    auto& bust =
        page.part("bust").make<Sprite>(engine().pictures().get("hero_img_" + hero.id, "bust_default.png"));
    bust.setAnchor(framing.anchor);
    bust.setScale(framing.scale);

    page.part<Label>("labelName").setText(_T("hero_name_" + hero.id));
    auto& quality = page.part<Label>("labelQuality");
    quality.setText(_TB(text::of("hero_quality_", hero.quality)));
    // The clamp keeps the index inside the array: 0 counts as 1 and gives white, 2 gives violet,
    // and 7 counts as 4 and gives red. The text above still uses the number as it came.
    quality.setColor(qualityColors[std::clamp<int>(hero.quality, 1, std::size(qualityColors)) - 1]);
    page.part<Label>("labelLv").setText(_T("castle_tips14", "", text::of(hero.lv, " ")));
    addSwordNum(page.part("sword"), 0).setNum(std::floor(hero.sword), true);
    // The layout has five places, so a hero with 7 stars lights five. Places beyond his stars keep
    // the layout's picture.
    for (int star = 1; star <= std::min(hero.star, starSlots); ++star)
        page.part<Sprite>(text::of("star", star)).setPicture("star_com_light.png");

    auto& rank = page.part("rank").add(createButton({.images = text::of("RK", hero.mi_lv, ".png")}));
    rank.setName("btnRank");
    // The button is captured by reference, as the handler belongs to it. The text key is made now,
    // so that the handler doesn't need the hero.
    rank.onClicked([&rank, name = text::of("rank_name_RK", hero.mi_lv)] {
        gTips->show({.data = LabelTips{Words::key(name)}, .obj = rank});
    });
}

void showAttributes(ListView& list, const ProfileHero& hero) {
    // Values are rounded down: 12.9 is shown as 12.
    const auto addLine = [&list](const char* name, double value) {
        list.addRow(
            createListLine(list.size().width, _T(text::of("word_", name)), {text::of(std::floor(value))}));
    };
    for (const char* name : ranges) addLine(name, heroes[hero.id].valueOf(name));
    // An attribute that the server left out gets no line, rather than a line with 0.
    for (const char* name : attributes)
        if (hero.propertys.contains(name)) addLine(name, hero.propertys.at(name));
    list.scrollToTop();
}

void showSkills(Node& row, const ProfileHero& hero) {
    auto skills = hero::getSkillById(hero.id);
    // Learned skills go to the front, and both groups keep their order: if B and D of A, B, C and
    // D are learned, the row shows B, D, A, C.
    std::ranges::stable_partition(
        skills, [&](const hero::SlotSkill& skill) { return hero.skills.contains(skill.id); });
    int place = 0;
    for (const auto& [slot, id] : skills) {
        const bool isLearned = hero.skills.contains(id);
        auto& icon =
            row.add(createCommonIcon({.icon = id + "_80_80.png", .gray = !isLearned, .skill = true}));
        // The place goes up here, before the next line uses it, so both the names and the
        // positions count from 1.
        icon.setName(text::of("skill", ++place));
        icon.align(anchor::centre, {getIndexPos(skillWidth, skillGap, int(skills.size()), place), 0});
        // A skill that isn't learned is explained at level 0.
        checkLord::explainOnTouch(icon, SkillTips{id, isLearned ? hero.skills.at(id) : 0});
    }
}

void showLegionSkills(Layout& page, const ProfileHero& hero) {
    page.part("legion").setVisible(bool(hero.skill_m));
    auto& list = page.part<ListView>("legionSkills");
    for (const auto& [id, unused] : hero.skill_m.entries()) {
        const std::string key = "legion_name_" + id;
        // When the lookup gives back the key itself, there is no text under it, and the name is
        // taken from the key with "new_" in front: legion_name_7 becomes new_legion_name_7.
        const Words name = Words::key(gLanguage->trygetData(key) == key ? "new_" + key : key);
        list.addRow(createLabel({.text = name,
                                 .size = QVFont::qv_18,
                                 .color = QVColor::ricewhite,
                                 .box = {list.size().width, legionLineHeight},
                                 .align = Align::Centre}));
    }
    list.scrollToTop();
}

// The page with the list and the details. The list must not be empty, since the constructor
// selects the first hero.
class HeroPage : public Node {
public:
    explicit HeroPage(std::vector<ProfileHero> heroes)
        : heroes_(std::move(heroes)), page_(add(Layout::load("checkHeroPage.layout"))) {
        auto& list = page_.part<ListView>("heroes");
        // Goes over the member and not the parameter, which has been moved from and ends with the
        // constructor. The cells keep references to these elements.
        for (const ProfileHero& hero : heroes_) list.addRow(createCell(hero));
        list.scrollToTop();
        select(heroes_.front());
    }

private:
    std::unique_ptr<Node> createCell(const ProfileHero& hero) {
        auto cell = Layout::load("checkHeroCell.layout");
        // select() finds the cell's light by this name, so the two must be built alike and the ids
        // must differ from hero to hero.
        cell->setName("hero_" + hero.id);
        auto& icon = cell->part("icon").add(
            createCommonIcon({.icon = hero::portrait(hero.id),
                              .hero = {{hero.lv, hero.star, hero.mi_lv, hero::getTypeImage(hero.id)}}}));
        // The reference stays valid because heroes_ is const: its elements never move while the
        // page lives.
        icon.onTap([this, &hero] { select(hero); });
        return cell;
    }

    void select(const ProfileHero& hero) {
        // Stores the new selection and compares the former one in a single step. Tapping the
        // selected hero again thus builds nothing anew, while the first call finds a null pointer
        // and goes on.
        if (std::exchange(selected_, &hero) == &hero) return;
        for (const ProfileHero& listed : heroes_)
            page_.part(text::of("hero_", listed.id, ".light")).setVisible(&listed == &hero);
        Node& place = page_.part("selected");
        // The old details must go first, or the new ones would be added on top of them.
        place.removeChildren();
        Layout& detail = place.add(Layout::load("checkHeroDetail.layout"));
        showBust(detail, hero);
        showAttributes(detail.part<ListView>("attributes"), hero);
        showSkills(detail.part("skills"), hero);
        showLegionSkills(detail, hero);
    }

    // The cells' handlers and selected_ point into this vector.
    const std::vector<ProfileHero> heroes_;
    Layout& page_;
    const ProfileHero* selected_ = nullptr;
};

}  // namespace

void checkLord::explainOnTouch(Node& icon, ViewArguments tips) {
    // The tips are copied at each showing, not moved, because the same icon can be touched again.
    // Every phase of the touch is claimed, though only its beginning opens the tip.
    icon.onTouch([&icon, tips = std::move(tips)](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) gTips->show({.data = tips, .obj = icon});
        return TouchAnswer::Claim;
    });
}

std::unique_ptr<Node> checkLord::heroView(std::vector<ProfileHero> heroes) {
    return std::make_unique<HeroPage>(std::move(heroes));
}
