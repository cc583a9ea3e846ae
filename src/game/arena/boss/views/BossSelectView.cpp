/*
 * Lists the world bosses and shows the state of the chosen one, with buttons for what can be done
 * about him. The data stays in gWorldBossMgr: load() asks for it, viewChanged leads to refresh(),
 * and this rebuilds the rows and the detail from view(). A tap on a row changes only the marks and
 * the detail. Between these updates a timer renews the remaining times every second.
 */
#include "battle/tables/BattleTables.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "game/arena/boss/WorldBossMessages.h"
#include "game/arena/boss/WorldBossMgr.h"
#include "game/arena/boss/WorldBossTables.h"
#include "game/formation/views/StandingFigure.h"
#include "game/hero/ConfigManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/dialogs/RulesView.h"
#include "ui/effects/AnimationManager.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

/// "CH12" for the model "MCH12"; empty without a model.
std::string figureOf(const std::optional<std::string>& model) {
    // value_or covers two cases: a model without the leading M is returned unchanged, and no model
    // gives an empty text.
    return model && model->starts_with('M') ? model->substr(1) : model.value_or("");
}

/// The world bosses of the event on the left, and what can be done about the chosen one.
class BossSelectView : public QVCommonFrame {
public:
    BossSelectView() : QVCommonFrame({.title = "word_WORLDBOSS", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("bossSelect.layout"));
        // Hidden until refresh() has a boss to show, as there is nothing to fill it with before.
        page_->part("detail").setVisible(false);
        list_ = &addListIn(page_->part("bosses"));
        bindButtons();
        // Connected before load(), so that an answer can't arrive unheard. The scope ties the
        // connection to this view.
        gWorldBossMgr->viewChanged.connect(scope(), [this] { refresh(); });
        every(1, [this] {
            refreshTimes();
            gWorldBossMgr->followTimes();
        });
        load();
    }

    void bindButtons() {
        // The functions that capture this read chosen_ when the button is pressed, so they needn't
        // be bound again after another choice.
        const std::pair<const char*, std::function<void()>> buttons[] = {
            {"btnRules", [] { showRules({.data = {_T("WB_rule_tips")}, .textType = RulesTextType::eHtml}); }},
            {"btnInspire", [] { gWorldBossMgr->inspire(); }},
            {"btnBattle", [] { gWorldBossMgr->enterScene(); }},
            {"btnRewards",
             [this] { gWorldBossMgr->openView(WorldBossRewards{.boss = chosen_, .lv = boss().lv}); }},
            {"btnRecord", [this] { gBossRewardMgr->openFightLog(chosen_); }},
        };
        for (const auto& [name, act] : buttons) page_->part<QVButton>(name).onClicked(act);
        page_->part("fire").add(gAnimation->getPlayingAnimation("battle_sword_fire", 0.05f));
    }

    void load() {
        // Forgets the choice, so that refresh() picks a boss anew, as long as none has the number
        // 0.
        chosen_ = 0;
        gWorldBossMgr->loadView();
    }

    // Throws std::out_of_range if chosen_ isn't in the list; refresh() has to set it before the
    // detail is shown.
    const WorldBossEntry& boss() const { return gWorldBossMgr->view().boss_list.at(chosen_); }

    // --- The list

    void refresh() {
        const auto& bosses = gWorldBossMgr->view().boss_list;
        page_->part("detail").setVisible(!bosses.empty());
        list_->clearBindItem();
        if (bosses.empty()) return list_->layout();
        // A choice that still exists survives the update. Otherwise the first running boss is
        // taken, or the first of the list if none runs: with 1 waiting and 2 and 3 running it is
        // 2, with all waiting it is 1.
        if (!bosses.contains(chosen_)) {
            chosen_ = bosses.begin()->first;
            for (const auto& [number, boss] : bosses)
                if (boss.isRunning()) {
                    chosen_ = number;
                    break;
                }
        }
        for (const auto& [number, boss] : bosses)
            list_->addBindNode(text::of(number), createBossItem(number, boss));
        list_->layout();
        showDetail();
    }

    std::unique_ptr<Node> createBossItem(int number, const WorldBossEntry& boss) {
        auto item = Layout::load("bossSelectRow.layout");
        const std::string hero = worldBossRules::heroOf(boss.id);
        const std::string figure =
            figureOf(gConfig->getImgById(hero));  // another's, until all are downloaded
        item->setName(text::of("boss", number));
        // The name goes by the hero's own model, not by the picture, which may still be that of
        // another hero.
        item->part<Label>("name").setText(_T("boss_name_" + figureOf(gConfig->tables()->getModel(hero))));
        // A leading B is dropped for the file name: the figure "B12" gives "avatar_12.png", while
        // "H12" gives "avatar_H12.png".
        item->part("portrait")
            .make<Sprite>(text::of("avatar_", figure.starts_with('B') ? figure.substr(1) : figure, ".png"));
        item->part<Label>("level").setText(Finished{text::of(boss.lv)});
        const bool isRunning = boss.isRunning();
        item->part("clock").setVisible(!isRunning);
        item->part("btnGo").setVisible(isRunning);
        auto& state = item->part<Label>("state");
        state.setText(isRunning ? _T("WB_tips35") : _TC("union_boss_resurrectionTime"));
        state.setColor(isRunning ? QVColor::green : QVColor::ricewhite);
        item->part<QVButton>("btnGo").onClicked([] { gWorldBossMgr->enterScene(); });
        item->part("chosen").setVisible(number == chosen_);
        item->setSwallows(false);
        // The number is captured by value, since the reference to the boss is not meant to outlive
        // a rebuilt list.
        item->onTap([this, number] { choose(number); }, 10);
        return item;
    }

    void choose(int number) {
        // Stores the new number and compares the old one in a single step; a tap on the boss
        // already chosen changes nothing.
        if (std::exchange(chosen_, number) == number) return;
        // The keys are the numbers as refresh() wrote them, so comparing texts finds the row. The
        // marks are switched in place, without building the rows again.
        for (const auto& item : list_->getAllBindItems())
            dynamic_cast<Layout&>(*item.node).part("chosen").setVisible(item.key == text::of(number));
        showDetail();
    }

    void refreshTimes() {
        for (const auto& [number, boss] : gWorldBossMgr->view().boss_list) {
            const auto* item = list_->find(text::of(number));
            // The view may hold a boss for whom no row has been built; he is passed over.
            if (!item) continue;
            // Part seconds are cut off, so 59.9 shows as 59. The row and the detail get the same
            // text and can't disagree.
            const Finished left{getTimeString(std::floor(boss.secondsLeft()))};
            dynamic_cast<Layout&>(*item->node).part<Label>("timeLeft").setText(left);
            if (number == chosen_) page_->part<Label>("timeLeft").setText(left);
        }
    }

    // --- The chosen boss

    void showDetail() {
        const WorldBossEntry& boss = this->boss();
        const bool isRunning = boss.isRunning();
        page_->part("running").setVisible(isRunning);
        page_->part("waiting").setVisible(!isRunning);
        page_->part<Label>("timeCaption")
            .setText(_TC(isRunning ? "remaining_time" : "union_boss_resurrectionTime"));

        Node& place = page_->part("figure");
        const std::string hero = worldBossRules::heroOf(boss.id);
        // The figure is built anew only for another hero. An update that merely changes the health
        // leaves the standing one as it is.
        if (std::exchange(shown_, hero) != hero) {
            place.removeChildren();
            place.make<StandingFigure>("front", "").show(hero);
        }
        // A maximum of 0 gives an empty bar in place of a division by zero.
        const float share = boss.hp_max > 0 ? float(boss.hp / boss.hp_max) : 0;
        page_->part<Bar>("health").setShare(share);
        page_->part<Label>("healthText")
            .setText(Finished{text::of(std::floor(boss.hp), "/", std::floor(boss.hp_max))});
        page_->part<Label>("bonus").setText(Finished{text::of(
            _TC("WB_tips12"), " ", worldBossRules::inspireBonus(gWorldBossMgr->view().inspire_num), "%")});
        showLastFight(boss.last_data);
        // Shows the time of a newly chosen boss at once instead of at the timer's next turn.
        refreshTimes();
    }

    void showLastFight(const Data& last) {
        page_->part<Label>("lastFight").setText(last.size() > 0 ? _TC("WB_tips1") : Finished{});
        constexpr const char* captions[] = {"WB_tips2", "WB_tips3", "WB_tips4"};
        // The data counts its lines from 1, the captions from 0. Lines without an entry are set to
        // an empty caption, or the text of the boss shown before would remain. The first line
        // takes its name from "gname", the other two from "name".
        for (int line = 1; line <= 3; ++line) {
            const Data best = last[line];
            page_->part<Label>(text::of("caption", line))
                .setText(best ? _TC(captions[line - 1]) : Finished{});
            page_->part<Label>(text::of("best", line))
                .setText(Finished{best[line == 1 ? "gname" : "name"].text()});
        }
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    // The key in boss_list, not a position in the list on the screen.
    int chosen_ = 0;
    std::string shown_;  ///< whose figure
};

const ViewRow<BossSelectView> row{"app.WorldBoss.view.BossSelectView", BossSelect{}};

}  // namespace
