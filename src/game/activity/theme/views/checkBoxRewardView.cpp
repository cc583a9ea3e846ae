#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/ThemeTables.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

namespace {

/// What one kind of egg may hold, four to a line.
class checkBoxRewardView : public QVCommonFrame {
public:
    explicit checkBoxRewardView(const EggPrizes& egg)
        : QVCommonFrame({.title = "word_see", .style = FRAME_STYLE::eMin}), type_(egg.type) {}

private:
    void createBase() override {
        constexpr Size grid{370, 240};
        constexpr float gap = 10;
        Node& area = content().make<Node>();
        area.setSize(grid);
        area.align(anchor::centre, content().size().at(anchor::centre));
        auto& list = addListIn(area, {gap, gap});
        for (const auto& [key, prize] : eggPrizes)
            if (prize.type == type_ && !prize.reward.empty())
                list.addBindNode(key, createIcon({.id = prize.reward.front().first},
                                                 {.tips = ShowTips{}, .isBgNotSwallow = true}));
        list.layout();
    }

    const int type_;
};

const ViewRow<checkBoxRewardView> row{"app.View.ThemeActivity.checkBoxRewardView", EggPrizes{}};

}  // namespace
