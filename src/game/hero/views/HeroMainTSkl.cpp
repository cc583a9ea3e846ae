/*
 * Fills the tab of legion skills. The path starts in show, which takes the hero's current range of
 * skills, keeps one index per star and has createRow make a row for each, then writes the soldiers
 * that his rank adds. The text helpers return markup for one line each, and an empty string from
 * them means that the row goes without that line. No hero is kept between calls, so each show
 * rebuilds the list from the record it is given.
 */
#include "game/hero/views/HeroMainTSkl.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroAttributes.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <map>

namespace {

constexpr float rowWidth = 394, margin = 8, lineGap = 5;
/// Five skills just fill the list.
constexpr float fontSize = 17;

using GroupSkills = std::vector<hero::SlotSkill>;

// The markup goes in unescaped, so that coloured pieces can be nested or joined; text that could
// hold markup characters has to be escaped by the caller, as nextQualityLine does.
std::string colored(const std::string& markup, std::string_view color) {
    return text::of("<font color='", color, "'>", markup, "</font>");
}

Finished qualityName(int quality) { return _T(text::of("hero_quality_", quality)); }

// A locked skill is named in red with the quality and star that it needs. An unlocked one takes
// its colour from the quality that it needs, not from the hero's: 1 is white, 2 violet, the rest
// yellowbrown.
std::string nameLine(const hero::SlotSkill& skill, bool isUnlocked) {
    const SkillUnlock& needs = skill::getUnlock(skill.slot);
    const std::string name = _TM("new_legion_name_" + skill.id).text;
    if (!isUnlocked) {
        const Finished quality = _T(text::of("hero_qualityH_", needs.need_quality));
        return colored(name + _TM("panelLe_activation", quality, needs.need_star).text, "red");
    }
    return colored(name + _TM("new_legion_stars", qualityName(needs.need_quality), needs.need_star).text,
                   needs.need_quality == 1   ? "white"
                   : needs.need_quality == 2 ? "violet"
                                             : "yellowbrown");
}

// Unlocked, only the value is green and the description keeps the row's own colour; locked, the
// whole line is gray. A skill without a value gets no line.
std::string effectLine(const std::string& skill, bool isUnlocked) {
    const std::string value = skill::getLegionValueText(skill);
    if (value.empty()) return {};
    const std::string effect = _TM("new_legion_desc_" + skill).text;
    return isUnlocked ? effect + colored("+" + value, "green") : colored(effect + "+" + value, "gray");
}

/// What a skill of an earlier quality becomes when the hero gets the same star again.
std::string nextQualityLine(const HeroRecord& hero, const GroupSkills& skills, std::size_t index) {
    const SkillUnlock& needs = skill::getUnlock(skills[index].slot);
    // The skills stand in blocks of HERO_MAX_STAR, one block for each quality, so a step of one
    // block keeps the star. With five stars, index 2 is star 3 and leads to index 7, again star 3.
    const std::size_t next = index + hero::HERO_MAX_STAR;
    // The last test keeps skills[next] below within the list. Skills of the hero's present
    // quality, or of a higher one, promise nothing further.
    if (hero::hasOldLegionLayout() || needs.need_quality >= hero.quality || next >= skills.size()) return {};
    const auto effect = skill::getLegionEffect(skills[next].id);
    if (!effect) return {};
    const std::string quality =
        colored(text::escaped(qualityName(hero.quality).text) + ":", hero.quality == 2   ? "violet"
                                                                     : hero.quality == 3 ? "yellowbrown"
                                                                                         : "ricewhite");
    const std::string then =
        _TM("new_legion_desc_" + skills[next].id).text + colored(skill::getPerCent(*effect), "green");
    return _T("new_legion_tips2", quality, needs.need_star, then).text;
}

std::unique_ptr<Node> createRow(const HeroRecord& hero, const GroupSkills& skills, std::size_t index) {
    const bool isUnlocked = hero::checkLegSikillIsUnlock(hero, skills[index].slot);
    const std::pair<const char*, std::string> upwards[] = {
        {"next", isUnlocked ? nextQualityLine(hero, skills, index) : ""},
        {"effect", effectLine(skills[index].id, isUnlocked)},
        {"name", nameLine(skills[index], isUnlocked)}};

    auto row = std::make_unique<Node>();
    float height = lineGap;
    for (const auto& [name, markup] : upwards) {
        if (markup.empty()) continue;
        auto& line = row->make<RichText>(
            RichTextOptions{.size = fontSize, .color = QVColor::ricewhite, .width = rowWidth - 2 * margin});
        line.setName(name);
        line.setMarkup(markup);
        line.align(anchor::leftBottom, {margin, height});
        height += line.size().height + lineGap;
    }
    row->setSize({rowWidth, height});
    return row;
}

}  // namespace

HeroMainTSkl::HeroMainTSkl(bool isPreview) : page_(add(Layout::load("heroLegionTab.layout"))) {
    auto& help = page_.part<QVButton>("btnLegionHelp");
    help.onClicked([&help] { gTips->show({.data = LabelTips{"new_legion_tips1", true}, .obj = help}); });
    // A virtual call in a constructor reaches this class's own version, which needs page_ to be
    // loaded already.
    if (!isPreview) registerCtrlId();
}

void HeroMainTSkl::show(const HeroRecord& hero) {
    const GroupSkills skills = hero::getGroupSkillById(hero.id);
    const auto [first, last] = hero::getHeroCurrentLegSkillsPos(hero);
    // The positions count from 1 and include the last: 6 to 10 become the indices 5 to 9 and, with
    // five stars, the stars 1 to 5. Where two skills share a star the later one wins, and the map
    // puts the rows in the order of the stars.
    std::map<int, std::size_t> indexByStar;
    for (int index = first - 1; index < last && index < std::ssize(skills); ++index)
        indexByStar[index % hero::HERO_MAX_STAR + 1] = std::size_t(index);

    auto& list = page_.part<ListView>("legionSkills");
    list.removeRows();
    for (const auto& [star, index] : indexByStar) {
        auto row = createRow(hero, skills, index);
        row->setName(text::of("legion", star));
        list.addRow(std::move(row));
    }
    list.scrollToTop();

    const int limit = hero_military::getConfigById_LV(hero.id, hero.military_lv).army_limit;
    page_.part<Label>("armyLimit").setText(Finished{text::of(_T("army_limit"), " +", limit)});
}

void HeroMainTSkl::registerCtrlId() {
    gControls->registerControlID("btn_hero_team_skl_lv_up", {page_.part("guideTarget")});
}
