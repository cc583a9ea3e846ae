/*
 * Builds a tip panel from top to bottom in its constructor: a heading, the reward icons, a rule
 * and then an explanation if there is one. The steps share a position that skip moves on by the
 * height just used, so their order matters and a changed height needs a changed skip.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/nodes/NineSlice.h"
#include "engine/text/RichText.h"
#include "ui/icons/ItemTexts.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/TipsMessages.h"
#include "ui/tips/TipsPanel.h"

#include <algorithm>

namespace {

/// A list of rewards, with an explanation of the whole or of each.
class DailyTaskTipsLayout : public TipsPanel {
public:
    explicit DailyTaskTipsLayout(const DailyTaskTips& tips) {
        put(std::make_unique<NineSlice>("new_scale9_90_right_texture.png", Size{360, 40}), {5, 5});
        writeMiddle("word_reward", QVColor::orange, {185, 20});
        addIcons(tips);
        // Makes room for the icons, which addIcons places without moving on. Adding 3 rounds the
        // division up: 4 rewards take one row and 130, 5 take two rows and 215.
        skip(45 + 85 * float((tips.reward.size() + 3) / 4));
        drawRule(360);
        // Explaining each reward wins over tips.way, which is then not shown; with neither, the
        // panel ends after the rule.
        if (tips.show)
            explainEach(tips);
        else if (!tips.way.text().empty())
            explain(tips);
    }

private:
    static constexpr std::size_t inRow = 4;

    void addIcons(const DailyTaskTips& tips) {
        const std::size_t count = tips.reward.size();
        // Centres a single row by half an 88 wide column for each missing icon: 2 rewards give 93
        // and stand at 102 and 190. With more than 4 the first row is full and starts at 9.
        const float shift = count <= inRow ? float(inRow - count) * 44 + 5 : 0;
        for (std::size_t i = 0; i < count; ++i) {
            const auto& [id, number] = tips.reward[i];
            const bool isFirstRow = i < inRow;
            const float column = float(isFirstRow ? i : i - inRow);  // the second row goes on to the right
            put(createIcon({.id = id, .num = number}, {.skipEvent = true}),
                {9 + 88 * column + shift, isFirstRow ? 47.0f : 132.0f});
        }
    }

    void explain(const DailyTaskTips& tips) {
        skip(5);
        skip(write("word_explain", QVColor::yellowbrown, {5, 0}).size().height + 5);
        if (tips.isMarkup) {
            auto text = std::make_unique<RichText>(
                RichTextOptions{.color = QVColor::ricewhite, .width = width() - 10});
            text->setMarkup(markupOf(tips.way));
            skip(put(std::move(text), {5, 0}).size().height);
        } else {
            skip(write(tips.way, QVColor::yellowbrown, {5, 0}, 350).size().height);
        }
        skip(10);
    }

    void explainEach(const DailyTaskTips& tips) {
        skip(2);
        for (const auto& [id, number] : tips.reward) {
            skip(write(item::getNameById(id), QVColor::blue, {5, 0}, 350).size().height);
            skip(write(describeItem(id), QVColor::ricewhite, {5, 0}, 350).size().height);
        }
        skip(8);
    }
};

const TipsRow<DailyTaskTipsLayout> row{
    DailyTaskTips{.reward = {{"G", 1500}, {"PW2", 2}, {"D", 20}}, .way = "item_desc_PW2"}};

}  // namespace
