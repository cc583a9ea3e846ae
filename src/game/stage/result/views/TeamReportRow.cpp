/*
 * Builds one team's row for the damage analysis: leader icon with tips, soldiers, losses and a
 * damage bar. createTeamReportRow() loads the layout and fills it; tipsOf() writes the longer
 * account that the icon shows, and addDamageBar() nests two bars to split the damage between hero
 * and soldiers. Both the row and the tips take their wording from soldiersOf() and outOf(), so a
 * change there shows in both.
 */
#include "game/stage/result/views/TeamReportRow.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Excuse.h"
#include "game/stage/result/CampReports.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/QVLabel.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>

namespace {

// Indexed by quality - 1, so the order is that of the qualities from 1 to 4.
constexpr Color qualityColors[] = {QVColor::ricewhite, QVColor::violet, QVColor::orange, QVColor::red};
constexpr Size groove{308, 24}, filling{302, 16};
constexpr Vec2 fillingAt{3, 4};

template <class Number>
Finished outOf(Number part, Number whole) {
    return {text::of(part, "/", whole)};
}

// A whole of 0 gives an empty bar instead of a division by zero.
float shareOf(double part, double whole) { return whole > 0 ? float(part / whole) : 0; }

Finished soldiersOf(const TeamReport& team) {
    if (team.soldier.empty()) return _T("word_notHaveing");
    return {text::of(_T("arms_name_" + team.soldier), " ", _T("Lv_tips"), team.soldierLv)};
}

LabelTips tipsOf(const TeamReport& team) {
    // The family decides which table of names is used, and a soldier as leader goes before the
    // prefix. A heroid "CH7" without that flag is looked up as "creeps_name_CH7".
    const char* family = team.bSoldierLeader             ? "arms_name_"
                         : team.heroid.starts_with("CH") ? "creeps_name_"
                                                         : "hero_name_";
    // Keeps the index into the colours valid: 0 becomes 1 and 9 becomes 4. The name of the quality
    // uses the same clamped number, so the two agree.
    const int quality = std::clamp(team.quality, 1, int(std::size(qualityColors)));
    std::string markup = text::of(_TM(family + team.heroid), "<font color='",
                                  QVColor::convertColor2(qualityColors[quality - 1]), "'> (",
                                  _TM(text::of("hero_quality_", quality)), ")</font>");
    const std::pair<const char*, Finished> lines[] = {{"panelLe_arms", soldiersOf(team)},
                                                      {"word_death", outOf(team.dead, team.num)},
                                                      {"word_injured", outOf(team.hurt, team.num)},
                                                      {"word_hurt", {text::of(team.h_damage)}}};
    // The values are plain text and must be escaped before they join the markup; the captions come
    // from _TM() and go in as they are.
    for (const auto& [caption, value] : lines)
        markup += text::of("<br/>", _TM(caption), ": ", text::escaped(value));
    return {.label = Finished{markup}, .isMarkup = true};
}

/// The hero's damage in the colour of his camp, and behind it that of the soldiers in yellow.
void addDamageBar(Node& place, const TeamReport& team, bool isEnemy, double mostDamage) {
    const char* colour = isEnemy ? "loading_progress_2_red.png" : "loading_progress_2_green.png";
    const float share = shareOf(team.h_damage, mostDamage);
    // `h_damage` is the whole team's damage and includes that of the soldiers, so the hero's part
    // is the difference.
    const double byHero = team.h_damage - team.s_damage;
    auto& whole = place.make<QVProgressBar>(ProgressBarOptions{.imgBg = "loading_progress_2_down.png",
                                                               .imgFront = colour,
                                                               .bgSize = groove,
                                                               .frontSize = filling,
                                                               .frontAt = fillingAt,
                                                               .percent = share,
                                                               .bolAnimation = true});
    Label& numbers = whole.text();
    // The two numbers are the hero's damage and the soldiers', not a part and its whole as
    // elsewhere.
    numbers.setText(outOf(byHero, team.s_damage));
    numbers.setScale(0.85f);
    excuse(numbers, Flaw::TextTooLong, "the numbers are centred on the groove, however short the filling is");
    // Without damage there is nothing to split, and the inner bar would have no width.
    if (share == 0) return;
    // The inner bar is as wide as the filled part of the outer one. With 500 damage, 200 of it by
    // soldiers, and a maximum of 1000, the share is 0.5 and the width 151; the hero's 300 then
    // fill 0.6 of that, and the rest stays yellow.
    const Size dealt{filling.width * share, filling.height};
    auto& parts = whole.make<QVProgressBar>(ProgressBarOptions{.imgBg = "loading_progress_2_yellow.png",
                                                               .imgFront = colour,
                                                               .bgSize = dealt,
                                                               .frontSize = dealt,
                                                               .percent = shareOf(byHero, team.h_damage)});
    // The same offset as the outer filling, so that the inner bar covers it exactly.
    parts.setPosition(fillingAt);
}

}  // namespace

std::unique_ptr<Layout> createTeamReportRow(const TeamReport& team, bool isEnemy, double mostDamage) {
    auto row = Layout::load("battleAnalysisRow.layout");
    // A level of -1 stands for a team that has no `military_lv`.
    const HeroIconData leader{
        .id = team.heroid, .lv = team.lv, .star = team.star, .military_lv = team.military_lv.value_or(-1)};
    auto& icon = row->part("leader").add(createIcon(leader, {.tips = ShowTips{.data = tipsOf(team)}}));
    icon.align(anchor::centre, {});
    icon.setName("icon");
    row->part<Label>("soldiers").setText(soldiersOf(team));
    row->part<Label>("dead").setText(outOf(team.dead, team.num));
    row->part<Label>("hurt").setText(outOf(team.hurt, team.num));
    // A team of no soldiers would read "0/0", so its losses are hidden with their signs.
    for (const char* part : {"deadSign", "dead", "hurtSign", "hurt"})
        row->part(part).setVisible(team.num > 0);
    row->part("divider").setVisible(isEnemy);
    addDamageBar(row->part("bar"), team, isEnemy, mostDamage);
    return row;
}
