#include "core/language/LangManager.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/boss/GuildBossMessages.h"
#include "game/guild/boss/GuildBossTables.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

namespace {

std::vector<std::string> itemsOf(int level) {
    const GuildBossRewardRow& row = getGuildBossReward(level);
    std::vector<std::string> items;
    for (const auto& prize : row.reward) items.push_back(prize.item);
    for (const auto& prize : row.dmg_rank_reward) items.push_back(prize.item);
    for (const auto& [item, count] : getGuildBossKillReward(level)) items.push_back(item);
    return items;
}

}  // namespace

/// What each floor can bring, up to the next ten.
class GuildBossOverView : public GuildFrame {
public:
    GuildBossOverView() : GuildFrame({.title = "word_Overview", .style = FRAME_STYLE::eMid}) {}

private:
    static constexpr float width = 724;

    void createBase() override {
        constexpr int ten = 10;
        QVScrollList& list = addListIn(content());
        const int last = (gGuildMgr->boss.state().max_level + ten - 1) / ten * ten;
        for (int level = 1; level <= last; ++level) list.addBindNode(text::of(level), createLine(level));

        auto closing = std::make_unique<Node>();
        closing->setSize({width, 50});
        closing
            ->add(createLabel(
                {.text = _T("allianceBattle_tips13", last), .color = QVColor::green, .align = Align::Centre}))
            .setPosition(closing->size().at(anchor::centre));
        list.addBindNode("closing", std::move(closing));
        list.layout();
    }

    std::unique_ptr<Node> createLine(int level) const {
        constexpr int perRow = 6;
        constexpr float side = 80, gap = 10, fromLeft = 170, across = 91;
        const std::vector<std::string> items = itemsOf(level);
        const int rows = std::max(1, (int(items.size()) + perRow - 1) / perRow);
        auto line = std::make_unique<Node>();
        line->setName(text::of("floor", level));
        line->setSize({width, side * float(rows) + gap * float(rows + 1)});
        line->add(createLabel({.text = _T("word_theNumber", level), .size = 22, .color = QVColor::goldwhite}))
            .setPosition({24, line->size().height / 2});
        for (int index = 0; index < std::ssize(items); ++index)
            line->add(createIcon({.id = items[index]}, {.skipEvent = true}))
                .align(anchor::leftTop, {fromLeft + across * float(index % perRow),
                                         line->size().height - gap - (side + gap) * float(index / perRow)});
        return line;
    }
};

static const ViewRow<GuildBossOverView> row{"app.View.Guild.GuildBossOverView", GuildBossOver{}};
