/*
 * Shows a run's floors as figures and lets the player fight, sweep, buy attempts or give up.
 * `run_` is a copy of the manager's run, replaced whenever the manager reports a change. `lookAt`
 * chooses a floor, animates its figure and passes on to `refreshData`, which fills the panel from
 * the run, the floor and the grade in `dc_lv_`. A fight is for the run's next floor, whichever
 * floor the panel shows.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/campaign/DropItems.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/DungeonMonster.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/redtips/RedTipChecks.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/RulesView.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>

namespace {

/// The floors of a run as figures on a path, beside a panel for the one that is looked at.
class DungeonMainView : public QVCommonFrame {
public:
    // Without a run in the options the manager's is copied. The grade is the run's last one, or
    // else the one the manager remembers, held within 1 and `topGrade` so that a tab exists for
    // it. `run_` must stay declared before `dc_lv_`, whose initializer reads it.
    explicit DungeonMainView(const DungeonMain& options)
        : QVCommonFrame({.title = "word_DUNGEON", .style = FRAME_STYLE::eBig}),
          run_(options.run.value_or(gDungeonTowerMgr->run())),
          dc_lv_(std::clamp(run_.lastGrade().value_or(gDungeonTowerMgr->getLastDCLV()), 1, tower::topGrade)) {
    }

    /// Leads back to the difficulties.
    void onClose() override {
        QVCommonFrame::onClose();
        gDungeonTowerMgr->openDifficulties();
    }

private:
    bool checkPrecondition() override {
        // An empty type means that there is no run to show. The manager is asked to open the entry
        // view, and returning false reports the precondition as unmet.
        if (run_.type.empty()) gDungeonTowerMgr->openDungeonEntryView();
        return !run_.type.empty();
    }

    void createBase() override {
        checkWelfareDailyTask();
        page_ = &content().add(Layout::load("towerFloors.layout"));
        page_->part<Label>("difficulty").setText(difficultyName(run_.type));
        page_->part<Label>("powerCaption").setText(_TC("dungeons_recommend"));
        page_->part<Label>("kindCaption").setText(_TC("word_rHero"));
        power_ = &page_->part("power").add(createAtlasNum({.cfgId = 2}));
        rewards_ = &addListIn(page_->part("rewards"), {10, 4});
        bindButtons();
        createGradeTabs();
        createFigures();
        // Comes after the tabs and figures, since it goes through `figures_` and fills the labels
        // and the list made above.
        lookAt(run_.nextFloor());
        gDungeonTowerMgr->changed.connect(scope(), [this] {
            // The copy does not follow the manager by itself. The floor looked at is kept, and the
            // figures are not rebuilt.
            run_ = gDungeonTowerMgr->run();
            if (run_.canBuyAttempt()) page_->part<QVButton>("btnAdd").setIsEnabled(true);  // on a new day
            refreshData(viewed_);
        });
    }

    void bindButtons() {
        page_->part<QVButton>("btnFight").onClicked([this] { challenge(); });
        page_->part<QVButton>("btnGiveUp").onClicked([this] { askToGiveUp(); });
        page_->part<QVButton>("btnAdd").onClicked([this] { showTipsBuyRetryTimes(); });
        page_->part<QVButton>("btnSweep").onClicked([this] {
            // The dialog opens just if the manager agrees to the sweep. When the playback ends,
            // its callback closes this view too, and `onClose` leads back to the difficulties.
            if (gDungeonTowerMgr->prepareSweep())
                gDungeonTowerMgr->openView(DungeonRaids{{scope(), [this] { onClose(); }}});
        });
        page_->part("rules").onTap(
            [] { showRules({.data = {"dungeons_condition_tips"}, .textType = RulesTextType::eHtml}); });
    }

    void createGradeTabs() {
        Node& area = page_->part("grades");
        TabBarOptions options{.index = dc_lv_, .size = area.size()};
        for (int grade = 1; grade <= tower::topGrade; ++grade) {
            const std::string image = text::of("DungeonDif", grade);
            options.data.push_back({.text = Words::key(text::of("dungeons_exaggerate_", grade)),
                                    .images = {image + "_normal.png", image + "_pressed.png"}});
        }
        auto& tabs = area.add(createTabBar(std::move(options)));
        // The buttons exist only once the bar is built, so they are named in a second pass. Their
        // index is the grade itself, counted from 1, as is `options.index`.
        for (int grade = 1; grade <= tower::topGrade; ++grade)
            tabs.getBtnByIndex(grade).setName(text::of("grade", grade));
        tabs.tabClicked.connect(scope(), [this](int grade) {
            dc_lv_ = grade;
            // A change of grade returns to the next floor to fight, even if another floor was
            // being viewed.
            lookAt(run_.nextFloor());
        });
    }

    void createFigures() {
        for (const int floor : run_.shownFloors()) {
            // Places are numbered from 1 in the layout: the first figure finds `figures_` empty
            // and takes "place1", and each `push_back` below moves on to the next.
            Node& place = page_->part(text::of("place", figures_.size() + 1));
            auto& figure = place.make<DungeonMonster>(run_, floor);
            // `floor` is captured by value, as the loop variable is gone when the figure is
            // clicked.
            figure.clicked.connect(scope(), [this, floor] { lookAt(floor); });
            figures_.push_back(&figure);
        }
    }

    /// After the day's last purchase the add button stays enabled until this is called, and says why it
    /// sells no more.
    void lookAt(int floor) {
        // The figure of this floor plays and the others stop. If no figure has the floor, as may
        // happen past the top, all of them stand still.
        for (DungeonMonster* figure : figures_)
            figure->lv == floor ? figure->playAction() : figure->stopPlaying();
        page_->part<QVButton>("btnAdd").setIsEnabled(run_.canBuyAttempt());
        refreshData(floor);
    }

    // --- The panel

    /// Above the top floor it shows the top floor.
    void refreshData(int floor) {
        // A missing table row marks the end of the tower. With 30 floors and the thirtieth
        // cleared, 31 has no row and `viewed_` becomes 30. The rest of the method must use
        // `viewed_`, not `floor`.
        viewed_ = DungeonTowerMgr::getLvInfo(run_.type, floor, dc_lv_) ? floor : floor - 1;
        page_->part<Label>("floorTitle").setText(_T("word_theNumber", viewed_));
        if (const TowerLevelRow* row = DungeonTowerMgr::getLvInfo(run_.type, viewed_, dc_lv_)) {
            power_->setNum(double(row->advice_fightingF));
            // The number's width changes with its digits, so it is centred again after each
            // change.
            power_->align(anchor::centre, {});
            page_->part<Label>("kind").setText(Words::key("word_" + row->hero));
        }
        showLine(*page_, "runStars", "dungeons_tips38", text::of(run_.star_num));
        showLine(*page_, "battles", "dungeons_battles", text::of(run_.challenge_times));
        showLine(*page_, "attempts", "word_revivalTimes", text::of(run_.attemptsLeft()));
        showFloorRewards();

        // Take 5 as the next floor. With attempts left, floor 6 is barred and shows a disabled
        // fight button, floor 5 can be fought, and floor 4 shows as defeated. Without attempts
        // each floor counts as barred, which takes precedence over defeated.
        const bool isBarred = viewed_ > run_.nextFloor() || run_.attemptsLeft() <= 0;
        const bool isDefeated = !isBarred && viewed_ < run_.nextFloor();
        page_->part("toFight").setVisible(!isDefeated);
        page_->part("killLord").setVisible(isDefeated);
        page_->part<QVButton>("btnFight").setIsEnabled(!isBarred);
    }

    void showFloorRewards() {
        const TowerRewardRow* row = DungeonTowerMgr::getLvReward(run_.type, viewed_, dc_lv_);
        // A floor without a reward row gets an empty amount, so the icons of the floor viewed
        // before do not stay.
        rewards_->initWithArray(
            filterDropItems(row ? row->reward : Amounts<double>(), {}).item, [](const auto& item) {
                auto icon = createIcon({.id = item.id, .num = item.num}, {.tips = ShowTips{}});
                icon->setName("reward_" + item.id);
                return icon;
            });
    }

    // --- What the player does

    void challenge() const {
        // Built from the next floor, not from `viewed_`: run "DG1", floor 5 and grade 3 give
        // "DG1_5_3". The same key finds the battle map and, in the formation screen, the enemy.
        const std::string level = tower::levelKey(run_.type, run_.nextFloor(), dc_lv_);
        gSceneMgr->getScene().openViewEx(DungeonFormationPre{level, dungeon::getBattleMapId(level), dc_lv_});
    }

    void showTipsBuyRetryTimes() {
        const auto buy = [] { gDungeonTowerMgr->buyTimes(); };
        // This check stands first, so that a player who has switched the question off also gets
        // the message instead of a purchase.
        if (!run_.canBuyAttempt()) return showMsg("msg_code_804");
        if (gPromptMarks->isDoNotPrompt(DungeonUseDiamond::neverWarning)) return buy();
        // Taken from the run at each tap, so the question names the price for the attempt now on
        // sale.
        const int price = run_.need_diamond();
        const DungeonUseDiamond question{
            .text2 = _T("dungeons_increase", price), .diamond = price, .callback = {scope(), buy}};
        endWith(scope(), gDungeonTowerMgr->openView(question));
    }

    void askToGiveUp() {
        const auto leave = [this] {
            // The base class's version is called on purpose: this view's own `onClose` would open
            // the difficulties as well, beside the entry view requested next.
            QVCommonFrame::onClose();
            gDungeonTowerMgr->openDungeonEntryView();
        };
        createEnquiry(scope(), {.text = "dungeons_tips48"}, [this, leave](bool yes) {
            // The view stays open until the manager calls back; `leave` runs then and not at the
            // answer to the question.
            if (yes) gDungeonTowerMgr->giveUpDNF({scope(), leave});
        });
    }

    TowerRun run_;
    int dc_lv_;
    int viewed_ = 0;  ///< the floor that the panel shows
    Layout* page_ = nullptr;
    QVAtlasNum* power_ = nullptr;
    QVScrollList* rewards_ = nullptr;
    std::vector<DungeonMonster*> figures_;
};

const ViewRow<DungeonMainView> row{
    "app.dungeon.view.DungeonMainView",
    DungeonMain{
        TowerRun{.type = "DG1",
                 .lv = 4,
                 .max_lv = 7,
                 .dnf_info = {{4, {.dc_lv = 2}}, {5, {.video = true}}, {6, {.group = {{}, {}}}}, {7, {}}},
                 .challenge_times = 5,
                 .star_num = 11}}};

}  // namespace
