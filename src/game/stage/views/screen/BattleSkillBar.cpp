/*
 * Gives the heroes on the player's side a button for the ultimate, and shows skill banners for
 * both camps. A tap goes to the clock as a press, and the button reacts when the clock reports the
 * cast as begun or missed. Battle events keep health, anger and silence on the buttons up to date;
 * after a skipped battle `showState` reads them from the teams anew. `slots_` lists the buttons
 * still in use: a team that leaves the battle loses its slot, and later events find no button for
 * it.
 */
#include "game/stage/views/screen/BattleSkillBar.h"

#include "battle/BattleBase.h"
#include "battle/tables/Skills.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Touches.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/stage/views/screen/BattleClock.h"
#include "game/stage/views/screen/BattleSkillTips.h"
#include "game/stage/views/screen/SkillButtonView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"

#include <algorithm>

using namespace battle;

namespace {

constexpr float angerSeconds = 0.1f;

// 150 of 600 gives 25; a whole of zero gives 0 instead of a division by zero.
double percentOf(double part, double whole) { return whole > 0 ? 100 * part / whole : 0; }
int rankOf(const TeamInfo& team) { return team.record ? team.record->military_lv.value_or(1) : 1; }

}  // namespace

BattleSkillBar::BattleSkillBar(const BattleBase& battle, BattleClock& clock, std::function<bool()> takesTaps)
    : battle_(battle), clock_(clock), takesTaps_(std::move(takesTaps)) {
    for (const TeamInfo& team : battle_.teams()) {
        if (team.kind != TeamKind::Soldiers || team.heroId.empty()) continue;
        portraits_.push_back(engine().pictures().get("avatar_" + std::string(team.heroId) + ".png"));
        if (!team.enemy) addButton(team);
    }
    clock_.happened.connect(scope(), [this](const BattleEvent& event) { show(event); });
    clock_.castBegun.connect(scope(), [this](const Cast& cast) { showCast(cast.team); });
    clock_.castMissed.connect(scope(), [this](TeamNo team) {
        if (const Slot* slot = slotOf(team)) slot->button->tips();
    });
    clock_.skipped.connect(scope(), [this] {
        // Walks the teams and not `slots_`, because `showState` may erase a slot on the way.
        for (const TeamInfo& team : battle_.teams()) showState(team);
    });
}

void BattleSkillBar::addButton(const TeamInfo& team) {
    constexpr float fromRight = 60, apart = 110, height = 77;
    auto& button = make<SkillButtonView>(
        SkillButtonOptions{.heroId = std::string(team.heroId),
                           .callback = [this, no = team.no](bool full) { tap(no, full); },
                           .militaryLv = rankOf(team),
                           .stars = std::max(team.record->star, 1)});
    button.setName("skill_" + button.getHeroId());
    // Counts the slots made so far, so the row grows to the left: on a screen 1000 wide the first
    // button stands at 940, the next at 830. The new slot is added after this, but before
    // `showState`, which looks it up.
    button.setPosition({engine().screen().width - fromRight - apart * float(slots_.size()), height});
    slots_.push_back({team.no, team.hero, &button});
    showState(team);
}

std::vector<std::string> BattleSkillBar::heroIds() const {
    std::vector<std::string> ids;
    for (const Slot& slot : slots_) ids.push_back(slot.button->getHeroId());
    return ids;
}

void BattleSkillBar::registerControls() const {
    constexpr float margin = 40;
    for (const Slot& slot : slots_) {
        SkillButtonView& button = *slot.button;
        gControls->registerControlID(
            "battle_hero_skill_btn_" + button.getHeroId(),
            {.ctrl = button,
             .pos = button.screenPosition(),
             .size = Size{button.size().width + margin, button.size().height + margin}});
    }
}

// A team that enters with full anger has no change of anger to report, so its button is announced
// here.
void BattleSkillBar::announceFullButtons() {
    for (const Slot& slot : slots_) announceIfFull(*slot.button, battle_.team(slot.team).anger);
}

void BattleSkillBar::announceIfFull(SkillButtonView& button, double anger) {
    if (anger >= fullAnger) clock_.guideDipatchEvent(PowerFull{button.getHeroId(), button});
}

// Null for enemy teams and for those whose button was removed, so callers have to check.
const BattleSkillBar::Slot* BattleSkillBar::slotOf(TeamNo team) const {
    const auto found = std::ranges::find(slots_, team, &Slot::team);
    return found == slots_.end() ? nullptr : &*found;
}

// The press may wait in the clock, so the button's anger is not spent here but in `showCast`, once
// the cast has begun.
void BattleSkillBar::tap(TeamNo team, bool full) {
    if (battle_.isReplay() || !takesTaps_()) return;
    if (!full) return showMsg("battle_tips4");
    clock_.press(team);
    engine().touches().restAfterTap();  // its second half would find the anger spent
}

/// In a replay the button only follows the anger.
void BattleSkillBar::showCast(TeamNo team) {
    const Slot* slot = slotOf(team);
    if (!slot || battle_.isReplay()) return;
    slot->button->releaseAnger();
    slot->button->skillExplosion();
    tell(ClickHeroSkillBtn{slot->button->getHeroId()});
}

// The banners do not depend on a slot, so they appear for enemy casters too.
void BattleSkillBar::show(const BattleEvent& event) {
    if (const auto* begun = event.as<event::UltimateBegun>()) skillTips(event.team, *begun->skill);
    if (const auto* released = event.as<event::UltimateReleased>(); released && released->byHand)
        skillTips(event.team, *released->skill);
    if (const Slot* slot = slotOf(event.team)) showOnButton(*slot, event);
}

// Takes the slot by value: `removeSkillButton` erases the entry from `slots_`, and a reference
// into it would no longer be valid for the checks that follow `Died`.
void BattleSkillBar::showOnButton(Slot slot, const BattleEvent& event) {
    SkillButtonView& button = *slot.button;
    if (event.as<event::TeamRemoved>()) return removeSkillButton(slot);
    // Silence concerns the whole team, so it is handled before the events of other figures are
    // dropped. Health and anger count for the hero alone.
    if (const auto* silence = event.as<event::SilenceChanged>())
        return button.setUnabled(silence->unable, int(silence->duration));
    if (event.figure != slot.hero) return;

    if (event.as<event::Died>()) removeSkillButton(slot);
    if (const auto* hurt = event.as<event::Hurt>()) button.setBloodProgress(percentOf(hurt->hp, hurt->maxHp));
    if (const auto* heal = event.as<event::Healed>())
        button.setBloodProgress(percentOf(heal->hp, heal->maxHp));
    if (const auto* anger = event.as<event::AngerChanged>()) {
        button.setProgress(percentOf(anger->anger, fullAnger), angerSeconds);
        announceIfFull(button, anger->anger);
    }
}

void BattleSkillBar::showState(const TeamInfo& team) {
    const Slot* slot = slotOf(team.no);
    if (!slot) return;
    slot->button->setBloodProgress(percentOf(team.hp, team.maxHp));
    // A team without a hero figure loses its button, but only after its health has been set one
    // last time.
    if (team.hero == 0) return removeSkillButton(*slot);
    slot->button->setUnabled(team.silenced);
    slot->button->setProgress(percentOf(team.anger, fullAnger), 0);
}

/// The button stays where it is, dark for good.
void BattleSkillBar::removeSkillButton(Slot slot) {
    slot.button->setUnabled(true);
    std::erase_if(slots_, [&](const Slot& other) { return other.team == slot.team; });
}

void BattleSkillBar::skillTips(TeamNo caster, const SkillInfo& skill) {
    const TeamInfo team = battle_.team(caster);
    Weak<Node>& banner = team.enemy ? rightSkillTips_ : leftSkillTips_;
    // Each side has one banner, and a new one replaces the one still showing. If that has already
    // gone by itself, the weak pointer is empty and there is nothing to remove.
    if (banner) banner->remove();
    banner = make<BattleSkillTips>(std::string(team.heroId), Words::key("name_" + skill.skid), !team.enemy,
                                   rankOf(team));
}
