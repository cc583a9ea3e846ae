/*
 * Shows one stage with its battlefield, power, drops, story and costs, and starts a battle or a
 * sweep from there. The stage and its stars are fixed at construction; createBase loads the page
 * and fills it part by part. The counts are painted again when the dungeon, the bag or the lord's
 * data change. Both ways out go through the stage checks: a battle leads on to the formation view,
 * a sweep to the sweep dialog, which makes the request itself.
 */
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageRuleTables.h"
#include "game/campaign/views/MapPictures.h"
#include "game/campaign/views/StageChecks.h"
#include "game/formation/PreWarMessages.h"
#include "game/guide/GuideCampaignMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/effects/AnimationManager.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

namespace {

// Without an id the request means the stage that the manager currently leads to.
const StageRow& stageOf(const StageDetail& wanted) {
    return barrier::getConfigById(wanted.stage_id.empty() ? gDungeonMgr->getCurLeadStageId()
                                                          : wanted.stage_id);
}

/// See `StageDetail`. Attempts, tickets and stamina follow their records; the stars can't change meanwhile.
class StageDetailView : public QVCommonFrame {
public:
    explicit StageDetailView(const StageDetail& wanted)
        : QVCommonFrame({.title = DungeonMgr::getDungeonModelName(stageOf(wanted).type)}),
          stage_(stageOf(wanted)),
          stars_(gDungeonMgr->progress().getStageStar(stage_.id)) {
        registerViewType(MID_VIEW);
    }

    void onClose() override {
        // Only a lead that came from an item source is given up here; one of another kind outlives
        // the dialog.
        if (gDungeonMgr->getCurLeadKind() == DungeonMgr::ByItemSource) gDungeonMgr->setCurLeadStageId();
        QVCommonFrame::onClose();
    }

    /// No screen calls this yet. The box's button only closes it.
    static void showVipUnlockMsgBox() {
        createMsgBox({.text = _T("copy_tips11", 1),
                      .btns = {{{.images = ButtonImages::green(), .text = "word_viewPrivilege"}}}});
    }

private:
    void createBase() override {
        // Must come first, since the steps below and the later refreshes look up their parts in
        // this page.
        page_ = &content().add(Layout::load("stageDetail.layout"));
        createBattlefield();
        createDrops();
        createStory();
        createCounts();
        createSweeps();
        createBattleButton();
    }

    // The button is registered once the opening scale is over, with an area 25 larger in both
    // directions: 200 by 80 becomes 225 by 105.
    void onScaleOver() override {
        Node& button = page_->part("btnBattle");
        gControls->registerControlID(
            "btn_enter_dungeon",
            {.ctrl = button, .size = Size{button.size().width + 25, button.size().height + 25}});
    }

    void createBattlefield() {
        // No drop is given, so the three stars stand in a straight line, all of one size.
        page_->part("grade").add(
            createStarBow({.apart = 48, .outerScale = 1.4f, .middleScale = 1.4f, .lit = stars_}));
        Node& field = page_->part("battlefield");
        addGround(field, pictureOfScene(stage_.scene, "dungeon_com_map_BR1.jpg"),
                  {0, 0, field.size().width, field.size().height});
        auto& power = page_->part<LayoutBox>("power");
        power.add(createAtlasNum({.num = double(stage_.power)}));
        // Laid out after the number is added, so that its width counts.
        power.layOut();
    }

    void createDrops() {
        page_->part<Label>("dropsTitle").setText(_TC("word_copyDrop"));
        addListIn(page_->part("drops"), {5, 5})
            .initWithArray(barrier_reward::getRadomRewardListById(stage_.id), [](const StageDrop& drop) {
                auto icon = createIcon({.id = drop.id}, {.size = ICON_SIZE::S60_60, .tips = ShowTips{}});
                icon->setName("drop_" + drop.id);
                return icon;
            });

        // The doubling is read once, as the dialog opens; badge and tips don't follow later
        // changes. The tap comes after this method has ended, so it holds its own copy of the
        // tips.
        const Data doubling = gUser->getModuleData("actorInfo")["double_act"]["dungeon"];
        const DoubleRewardTips tips{"state_name_double", "state_desc_double", doubling["end_time"].number()};
        Node& badge = page_->part("doubled");
        badge.setVisible(bool(doubling));
        badge.onTap([&badge, tips] { gTips->show({.data = tips, .obj = badge}); });
    }

    void createStory() {
        Node& area = page_->part("story");
        // The texts are 10 narrower than their area, so an area of 300 gives them 290.
        const Size box{area.size().width - 10, 0};
        const LabelOptions texts[] = {
            {.text = _T("barrier_name_" + stage_.id), .size = 26, .color = QVColor::artgold, .box = box},
            {.text = _T("barrier_desc_" + stage_.id), .color = QVColor::lightbrown, .box = box}};
        addListIn(area, {0, 6}).initWithArray(texts, createLabel);
    }

    void createCounts() {
        page_->part<Label>("attemptsLine.caption").setText(_TC("word_challengeTimes"));
        page_->part<Label>("ticketsLine.caption").setText(_TC("copy_tips18"));
        page_->part<Label>("costLine.caption").setText(_TC("word_consumption"));
        page_->part<Sprite>("stamina").setPicture(
            engine().pictures().get("wall_durability.png", "icon_power.png"));

        // Takes any arguments and ignores them, so one callback can serve signals that pass
        // different things.
        const auto refresh = [this](const auto&...) { showCounts(); };
        gDungeonMgr->changed.connect(scope(), refresh);
        // The bag gives the tickets and the lord's data the stamina; attempts come with the
        // manager's own signal above.
        for (const Data& record : {UserItemMgr::bag(), gUser->getModuleData("lordInfo")}) {
            record.bindUpdate(scope(), refresh);
            record.bindUpdateTo(scope(), refresh);
        }
        // The bindings only report changes, so the first numbers are painted by hand.
        showCounts();
    }

    // Reads everything afresh instead of keeping counts, so it may be called at any time after the
    // page is loaded.
    void showCounts() {
        const int cost = barrier_reward::getWinPowerCostById(stage_.id);
        const std::pair<std::string, int> counts[] = {
            {"attempts", gDungeonMgr->progress().getBattleCountByTypeAndSId(stage_.id).retain()},
            {"tickets", gDungeonMgr->getRaidsItemNum()},
            {"cost", cost}};
        // The names are parts of the layout: "tickets" is the label with the number and
        // "ticketsLine" the box around it. The box is laid out after the text is set, since the
        // number's width may have changed.
        for (const auto& [name, count] : counts) {
            page_->part<Label>(name).setText(Finished{text::of(count)});
            page_->part<LayoutBox>(name + "Line").layOut();
        }
        // Red tells that the stamina doesn't cover a single battle. It is set on each refresh, so
        // the colour turns back when stamina grows.
        page_->part<Label>("cost").setColor(gLordMgr->stamina.isPowerEnough(cost) ? QVColor::ricewhite
                                                                                  : QVColor::red);
    }

    void createSweeps() {
        // One star is enough to show the sweeps, but toSweep still asks for a perfect clear and
        // says so.
        page_->part("sweeps").setVisible(stars_ != 0);
        const std::pair<std::string, int> sweeps[] = {{"sweepMany", largeSweepOf(stage_.type)},
                                                      {"sweepOne", 1}};
        for (const auto& [name, times] : sweeps) {
            page_->part<Label>(name + ".title").setText(_T("copy_sweep", times));
            auto& button = page_->part<QVButton>(name + ".btnSweep");
            // The number is copied into the callback, because the array it comes from ends with
            // this method.
            button.onClicked([this, times = times] { toSweep(times); });
            // A sweep costs one ticket for each battle, so the number of battles is also the
            // price. checkCanRaids counts the same way.
            page_->part<Label>(name + ".price").setText(Finished{text::of(times)});
        }
    }

    void createBattleButton() {
        auto& button = page_->part<QVButton>("btnBattle");
        // Without stars the sweeps are hidden, and the battle button moves to the place meant for
        // it alone.
        if (stars_ == 0) button.setPosition(page_->part("aloneAt").position());
        button.setIsEnabled(gDungeonMgr->progress().bolStageUnlock(stage_.id));
        // Order -1 puts the flames behind the button's other children.
        button.add(gAnimation->getPlayingAnimation("battle_sword_fire", 0.05f), -1)
            .setPosition(page_->part("fireAt").position());
        button.onClicked([this] {
            // Told before the checks, so listeners hear of the tap even if the battle is refused.
            tell(ClickStageDetailBRToBattle{stage_.id});
            toBattle();
        });
    }

    // The stars are tested before anything is offered for sale, so nobody buys tickets for a stage
    // that can't be swept. After a purchase the method runs again from the start, because stamina
    // and attempts haven't been checked by then.
    void toSweep(int times) {
        if (stars_ < DungeonProgress::PERFECT_CLEAR_STAR) return void(showMsg(_T("copy_tips9")));
        if (checkCanRaids({stage_.id, times}, {scope(), [this, times] { toSweep(times); }}))
            gSceneMgr->getScene().openViewEx(Raids{stage_.id, times});
    }

    void toBattle() const {
        if (!checkCanStartBattle({stage_.id})) return;
        // The battle doesn't start here: the formation view gets the stage's id, type and scene
        // and takes over.
        gSceneMgr->getScene().openViewEx(FormationPreWar{
            {.battleType = battle::BATTLE_TYPE::PVE_DUNGEON,
             .stageData = {.index = stage_.id, .type = stage_.type, .map_id = stage_.scene}}});
    }

    // A reference into the stage table, not a copy, so the table's row must outlive the dialog.
    const StageRow& stage_;
    const int stars_;
    Layout* page_ = nullptr;
};

const ViewRow<StageDetailView> row{"app.View.dungeon.StageDetail", StageDetail{"BR1_4"}};

}  // namespace
