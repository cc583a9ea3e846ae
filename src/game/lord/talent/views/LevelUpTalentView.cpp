/*
 * Shows one talent in a dialog and sends the requests to raise it or to unlock it. refershUI()
 * derives everything from the talent's table row, the learned level and the points, and then shows
 * one of three states: locked, open with levels left, or open at the top level. The buttons test
 * their conditions again when pressed, and either refuse with a message or send a request. Neither
 * changes a level or the points here; those come back through the command.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/lord/LordMessages.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/talent/HLordTalentCommand.h"
#include "game/lord/talent/LordTalentMgr.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "game/lord/talent/views/LordTalentCell.h"
#include "game/lord/talent/views/TalentPanel.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr Color payable{228, 182, 1}, notPayable{255, 0, 0};

int points() { return _GPHC<HLordTalentCommand>()->getLordTalentPoints(); }

void refuse(const char* why) {
    showMsg(why);
    _GSN(PLAY_DEFAULT_MUSIC{});
}

void levelUp(const std::string& id, bool max) {
    // One point is enough to send the request, also for raising as far as possible.
    if (points() <= 0) return refuse("lord_talents_13");
    _GPHP<HLordTalentProxy>()->requestStudyTalent(id, /*unlock=*/false, max);
}

void unlock(const std::string& id) {
    // Requirements are tested before points, so a talent too deep in the tree gets that message
    // even if the points are short as well. Both tests use level 1, the first one to be learned.
    if (!LordTalentMgr::checkCanAutoUnlock(id, 1)) return refuse("lord_talents_10");
    if (LordTalentMgr::getAutoUnlockNeedPoint(id) > points()) return refuse("lord_talents_13");
    // Asks for the levels that the talent requires to be raised, not for the talent itself.
    _GPHP<HLordTalentProxy>()->requestStudyTalent(id, /*unlock=*/true);
}

Finished effectText(const char* caption, double share) { return {text::of(_T(caption), asPercent(share))}; }

/// One talent: what it gives and would give, and the buttons that raise or unlock it.
class LevelUpTalentView : public UiScreen<SHOW_LEVELUPTALENTVIEW> {
public:
    void refershUI() override {
        const std::string& id = options().id;
        const Talent* talent = talents::getConfigById(id);
        // The calls below need a known talent: showTalent() reads its row through a pointer that
        // it doesn't test.
        if (!talent) return;
        const int lv = LordTalentMgr::getTalentLvById(id), left = talent->maxLv - lv;
        const bool isOpen = LordTalentMgr::checkCanUnlock(id, lv);
        const TalentRow& present = talents::getConfigByIdLv(id, lv);
        // At the top level this reads the present row again, so the difference shown below is 0
        // and no level beyond the last is looked up.
        const double next = talents::getConfigByIdLv(id, lv + (left > 0)).effect();

        showTalent(panel_->part<Layout>("geniusIcon"), id);
        setText("nowEffectLabel", effectText("lord_talents_5", present.effect()));
        setText("nextEffectLabel", effectText("lord_talents_6", next - present.effect()));
        setText("descLabel", _T(present.describe_key));
        setText("numLabel", {text::of(points())});
        // The most levels that could be gained now, at a point a level: 4 left with 2 points gives
        // 2.
        setText("needNumLabel", {text::of(std::min(left, points()))});
        // Only for a locked talent. Being locked implies at least one requirement, and
        // showCondition() reads the first without testing for it.
        if (!isOpen) showCondition(present);

        // The three groups exclude each other. A level above the maximum counts as the top one,
        // hence the comparisons with left instead of a test for equality.
        show({"unlockBtn", "unlockLable", "cost"}, !isOpen);
        show({"nowEffectLabel"}, isOpen);
        show({"nextEffectLabel", "lvUpBtn", "lvUpMaxBtn"}, isOpen && left > 0);
        show({"maxIcon", "maxLabel"}, isOpen && left <= 0);
    }

private:
    void build() override {
        panel_ = &addTalentPanel(*this, "geniusDetailNode.layout");
        const auto onClick = [this](const char* button, std::function<void(const std::string& id)> act) {
            // The id is taken from the options at the moment of the click, not stored when the
            // button is wired.
            panel_->part<QVButton>(button).onClicked([this, act = std::move(act)] { act(options().id); });
        };
        onClick("lvUpBtn", [](const auto& id) { levelUp(id, false); });
        onClick("lvUpMaxBtn", [](const auto& id) { levelUp(id, true); });
        onClick("unlockBtn", unlock);
        onClick("btnInfo", [](const auto& id) {
            _GSN(SHOW_TIPSEXPLAINTALENTVIEW{id, LordTalentMgr::getTalentLvById(id)});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        refershUI();
    }

    void showCondition(const TalentRow& row) const {
        const std::string& id = options().id;
        const int cost = LordTalentMgr::getAutoUnlockNeedPoint(id);
        // Just the first requirement by id is named, though the cost covers all of them. The row
        // must have one.
        const auto& [needed, lv] = *row.need_tech.begin();
        setText("unlockLable", {text::of(_T("word_unlockCondition"), "：", _T("Lv_tips"), lv, "\n",
                                         _T(talents::getConfigByIdLv(needed, lv).name_key))});
        setText("costLabel", {text::of(cost)});
        // The same two tests as in unlock(), so the colour tells beforehand whether the button
        // will be refused.
        const bool canUnlock = LordTalentMgr::checkCanAutoUnlock(id, 1) && cost <= points();
        panel_->part<Label>("unlockLable").setColor(canUnlock ? payable : notPayable);
    }

    void setText(const char* label, const Finished& text) const { panel_->part<Label>(label).setText(text); }
    void show(std::initializer_list<const char*> parts, bool visible) const {
        for (const char* part : parts) panel_->part(part).setVisible(visible);
    }

    Layout* panel_ = nullptr;
};

const ScreenRow<Mediator<LevelUpTalentView, REMOVE_LEVELUPTALENTVIEW, REFRESH_LEVELUPTALENTVIEW>> row{
    ScreenTable::Common, 4, {"G4"}};

}  // namespace
