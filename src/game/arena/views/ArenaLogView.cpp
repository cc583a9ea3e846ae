/*
 * Lists the battles of one arena under three tabs, the newest on top, with a button on each row
 * that plays the battle back. The table of tabs ties a title to the member of ArenaLogs that holds
 * its battles and to the place that battleText words them for. createBase makes the list, the note
 * for an empty tab and the tab bar; from then on a clicked tab leads to show, which fills the list
 * through createRow.
 */
#include "core/language/TimeTexts.h"
#include "engine/text/RichText.h"
#include "game/arena/ArenaTexts.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>

namespace {

constexpr float tabHeight = 40;

struct Tab {
    const char* title;
    std::vector<ArenaBattle> ArenaLogs::*battles;
    ArenaLogPlace place;
};
constexpr Tab tabs[] = {{"word_battlefield", &ArenaLogs::arenaLog, ArenaLogPlace::Own},
                        {"word_three", &ArenaLogs::top3_log, ArenaLogPlace::TopThree},
                        {"word_newBattlefield", &ArenaLogs::new10_log, ArenaLogPlace::Newest}};

/// The last battles of an arena, each of which can be watched.
class ArenaLogView : public QVCommonFrame {
public:
    explicit ArenaLogView(const ArenaBattles& options)
        : QVCommonFrame(
              {.title = "battle_battlefield", .style = FRAME_STYLE::eMid, .subContSize = {0, tabHeight}}),
          arena_(arenaMgrOf(options.allServers)) {}

private:
    void createBase() override {
        constexpr float tabMargin = 13;
        const Size room = contentBackground()->size();
        list_ = &contentBackground()->make<QVScrollList>(
            ScrollListOptions{.viewSize = {room.width - 16, room.height - 8}, .gridSpace = {0, 2}});
        list_->setPosition({8, room.height - 4});
        list_->setName("battles");
        none_ =
            &contentBackground()->add(createLabel({.text = "arena_noBattle", .color = QVColor::lightbrown}));
        none_->align(anchor::centre, room.at(anchor::centre));

        TabBarOptions options{.size = {room.width - 2 * tabMargin, tabHeight}};
        for (const Tab& tab : tabs) options.data.push_back({tab.title});
        auto& bar = content().add(createTabBar<QVTabBarEx>(std::move(options)));
        // The bar counts its buttons from 1 and the table from 0, hence the number - 1 in the
        // handler below.
        for (int number = 1; const Tab& tab : tabs) bar.getBtnByIndex(number++).setName(tab.title);
        bar.setPosition({tabMargin, room.height});
        bar.tabClicked.connect(scope(), [this](int number) { show(tabs[number - 1]); });
        // show is reached only through tabClicked, so the list, the note and the handler must be
        // there before the first tab is selected.
        bar.setSelectIndex(1);
    }

    void show(const Tab& tab) {
        // A copy, since the sorting below must not change the order in the manager's logs.
        std::vector<ArenaBattle> battles = arena_.logs().*tab.battles;
        none_->setVisible(battles.empty());
        // Falling by time; battles of the same time keep the order in which the logs hold them.
        std::ranges::stable_sort(battles, std::greater(), &ArenaBattle::time);
        list_->initWithArray(battles,
                             [&](const ArenaBattle& battle) { return createRow(battle, tab.place); });
    }

    std::unique_ptr<Node> createRow(const ArenaBattle& battle, ArenaLogPlace place) const {
        constexpr float least = 80, usualText = 40, margin = 12, roomForButton = 110, timeHeight = 24;
        const float width = list_->view().width;
        auto cell = std::make_unique<Node>();
        auto& text = cell->make<RichText>(
            RichTextOptions{.color = QVColor::ricewhite, .width = width - roomForButton});
        text.setMarkup(battleText(battle, place));
        const float beyond = text.size().height - usualText;
        // A text up to 40 high fits the least row of 80. One of 70 is 30 beyond that, which makes
        // the row 80 + 30 + 10 = 120.
        cell->setSize({width, beyond > 0 ? least + beyond + 10 : least});
        const float top = cell->size().height - 8;
        // The time takes the top 24 of the row and the text hangs below it: in a row of 80, top is
        // 72 and the text runs from 48 down to 8.
        text.align(anchor::leftTop, {margin, top - timeHeight});
        text.setName("text");

        // The age is measured against the time that came with the logs, not against the present
        // clock.
        cell->add(createLabel({.text = Finished{changeTimeFormat(arena_.logs().time - battle.time)},
                               .size = 18,
                               .color = QVColor::orange}))
            .setPosition({margin, top - timeHeight / 2});
        auto& replay = cell->add(createButton({.images = "DungeonPlayBackNormal.png"}));
        replay.setPosition({width - roomForButton / 2, cell->size().height / 2});
        replay.setName("btnReplay");
        // The key is copied, because the battle belongs to the local list in show, which is gone
        // by the time of a click.
        replay.onClicked([this, key = battle.pk_key] { arena_.PlayBack(key); });
        cell->make<NineSlice>("new_scale9_transverse_line.png", Size{width, 2}).setPosition({width / 2, 1});
        return cell;
    }

    ArenaMgr& arena_;
    QVScrollList* list_ = nullptr;
    Node* none_ = nullptr;  ///< says that the tab has no battle
};

const ViewRow<ArenaLogView> row{"app.arena.view.ArenaLogView", ArenaBattles{}};

}  // namespace
