/*
 * Lists the armies of both sides of a battle with their soldiers, heroes and kills. build() loads
 * the page, keeps it in page_ and calls refershUI(), which empties the list and fills it again
 * from the report in options(). A side gets a heading row and then a block from createArmy() for
 * each of its armies. Such a block stacks a name bar, perhaps a hero row, the column captions and
 * a row for each kind of soldier.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/lord/HLordCommand.h"
#include "game/mail/MailMessages.h"
#include "game/mail/reports/ReportMessages.h"
#include "game/mail/reports/views/ReportParts.h"
#include "game/mail/views/MailParts.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// A nest has one army, which is without a name.
bool isNest(const BattleSide& side) { return side.lord.id.has_value(); }

// A nameless army of a nest takes the name of the nest's lord. Otherwise the name is compared with
// the player's own lord name, and a match is replaced by the text mail_function_104.
Finished armyName(const ReportArmy& army, const BattleSide& side) {
    if (army.name.empty() && isNest(side)) return {side.lord.name};
    return army.name == _GPHC<HLordCommand>()->getLordName() ? _T("mail_function_104") : Finished{army.name};
}

std::unique_ptr<Node> createNameBar(const ReportArmy& army, const BattleSide& side) {
    auto bar = Layout::load("FightDetailNameCell.layout");
    bar->part<Label>("name").setText(armyName(army, side));
    // A count that is absent leaves its label as the layout has it, whereas a count of zero is
    // written out.
    const auto showKills = [&](const char* label, const char* caption, const std::optional<int>& count) {
        if (count) bar->part<Label>(label).setText(Finished{text::of(_TC(caption), " ", *count)});
    };
    showKills("kill", "Maincity_1_14", army.kill_total.kill);
    showKills("kill_trap", "Maincity_1_15", army.kill_total.kill_trap);
    return bar;
}

std::unique_ptr<Node> createSoldierRow(const std::string& id, const ReportArmy::Soldiers& soldiers) {
    auto row = Layout::load("FightDetailLabelCell.layout");
    // The survivors are not part of the data but are worked out here: a sum of 100 with 20 hurt
    // and 10 dead leaves 70. The hurt are therefore not counted among those left.
    const int left = soldiers.sum - soldiers.hurt - soldiers.dead;
    row->part<Label>("name").setText(_T("arms_name_" + id));
    for (const auto& [label, count] : {std::pair("sum", soldiers.sum), std::pair("left", left),
                                       std::pair("hurt", soldiers.hurt), std::pair("dead", soldiers.dead)})
        row->part<Label>(label).setText(Finished{text::of(count)});
    return row;
}

std::unique_ptr<Node> createArmy(const ReportArmy& army, const BattleSide& side, bool isDefender) {
    std::vector<std::unique_ptr<Node>> parts;
    parts.push_back(createNameBar(army, side));
    // The hero belongs to the lord, so it appears with the army that bears the lord's name and not
    // with other armies of the side. In a nest the names are not compared. If the side has no
    // hero, a line of text takes the row's place.
    if (army.name == side.lord.name || isNest(side))
        parts.push_back(side.hero ? createHeroRow(*side.hero) : createTextRow("mail_function_355"));
    parts.push_back(Layout::load("FightDetailCell.layout"));
    for (const auto& [id, soldiers] : inOrder(army)) parts.push_back(createSoldierRow(id, soldiers));
    auto block = createStack(groundOf(isDefender), std::move(parts));
    // The block is named after the raw army name, not the text shown, so a nameless army of a nest
    // gives just "army_".
    block->setName("army_" + army.name);
    return block;
}

/// The armies of both sides with their heroes and losses.
class FightDetailView : public UiScreen<SHOW_BATTLE_FIGHTDETAILVIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("ListView");
        // Rows are added at the end, so without this a second call would show both sides twice. It
        // comes before the check of the report, which means that a mail without one leaves an
        // empty list.
        list.removeRows();
        if (!options().report.battleReportContent) return;
        const auto& sides = options().report.battleReportContent->detailData;
        // The flag is also the index: false is 0, the attacker, and true is 1, the defender. The
        // order of detailData must stay that way.
        for (const bool isDefender : {false, true}) {
            const BattleSide& side = sides[isDefender];
            auto heading = Layout::load("reportSideHeading.layout");
            heading->part<Label>("title").setText(
                sideTitle(isDefender ? "mail_function_111" : "mail_function_103", isOwn(side)));
            list.addRow(std::move(heading));
            for (const ReportArmy& army : side.soldier_info) list.addRow(createArmy(army, side, isDefender));
        }
    }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        auto& page = add(Layout::load("FightDetailedNode.layout"));
        // Must be set before refershUI(), which reaches the list through page_.
        page_ = page;
        page.part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        refershUI();
    }

    Weak<Layout> page_;
};

// Fills in both sides, each with a hero and one army named after its lord, so that the hero row of
// createArmy() is reached too.
AM_ReadDataStruct sample() {
    const auto sideOf = [](const char* lord, const char* hero, const char* soldiers) {
        return BattleSide{.lord = {.name = lord},
                          .hero = {{{hero, {.lv = 8, .star = 2}}}},
                          .soldier_info = {{.name = lord, .soldier = {{soldiers, {100, 20, 10}}}}}};
    };
    AM_ReadDataStruct report;
    report.battleReportContent =
        BattleReport{.detailData = {sideOf("Aldous", "H1", "S1"), sideOf("Gruff", "H2", "S2")}};
    return report;
}

const ScreenRow<Mediator<FightDetailView, void, REFRESH_MAIL>> row{ScreenTable::Common, 26, {sample()}};

}  // namespace
