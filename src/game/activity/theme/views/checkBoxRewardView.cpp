/*
 * Shows the prizes of one kind of egg as a grid of icons in a dialog. Of the record it is opened
 * with it keeps just the type, and createBase() picks the matching rows from the prize table. The
 * whole grid goes into the scroll list as a single entry, so its size has to be right before it is
 * handed over.
 */
#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/ThemeTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace {

/// What one kind of egg may hold, four to a line.
class checkBoxRewardView : public QVCommonFrame {
public:
    explicit checkBoxRewardView(const EggPrizes& egg)
        : QVCommonFrame({.title = "word_see", .style = FRAME_STYLE::eMin}), type_(egg.type) {}

private:
    void createBase() override {
        std::vector<std::string> codes;
        // A prize is shown by the first item of its reward; one with an empty reward is passed
        // over, as front() needs an entry.
        for (const auto& [key, prize] : eggPrizes)
            if (prize.type == type_ && !prize.reward.empty()) codes.push_back(prize.reward.front().first);

        // Three lines are in sight.
        constexpr int perLine = 4;
        constexpr float step = 90, iconSize = 66, iconScale = 0.8f, margin = 5;
        // Rounds up to whole lines: 9 prizes give (9 + 3) / 4 = 3, and none give 0.
        const int lines = (int(codes.size()) + perLine - 1) / perLine;
        auto grid = std::make_unique<Node>();
        // A step separates icon centres, so one icon size is added to the steps: 336 wide, and 246
        // high for 3 lines. Without prizes the height stays at 66.
        grid->setSize({step * (perLine - 1) + iconSize, step * float(std::max(lines - 1, 0)) + iconSize});
        for (int i = 0; i < int(codes.size()); ++i) {
            Node& icon =
                grid->add(createIcon({.id = codes[i]}, {.tips = ShowTips{}, .isBgNotSwallow = true}));
            icon.setName(text::of("prize", i + 1));
            icon.setScale(iconScale);
            icon.align(anchor::centre, {iconSize / 2 + step * float(i % perLine),
                                        grid->size().height - iconSize / 2 - step * float(i / perLine)});
        }
        Node& area = content().make<Node>();
        area.setName("prizes");
        area.setSize({grid->size().width, content().size().height - 2 * margin});
        area.align(anchor::centre, content().size().at(anchor::centre));
        auto& list = addListIn(area);
        list.addBindNode("grid", std::move(grid));
        list.layout();
    }

    const int type_;
};

const ViewRow<checkBoxRewardView> row{"app.View.ThemeActivity.checkBoxRewardView", EggPrizes{}};

}  // namespace
