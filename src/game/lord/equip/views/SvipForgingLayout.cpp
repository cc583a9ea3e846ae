/*
 * Draws a table with a header and one row for each entry of svipLevels. The columns are the SVIP
 * level, the levels at which forging succeeds, and the level below which it doesn't fall. The
 * constructor does all the work from top to bottom, with skip() moving on past what has been put.
 * Titles and cells share the centres at one, three and five sixths of the width, and the dividing
 * lines stand at the thirds between them.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/LordMessages.h"
#include "game/vip/SvipTable.h"
#include "ui/tips/TipsPanel.h"

namespace {

/// Up to which level forging always succeeds, and below which it never falls.
class SvipForgingLayout : public TipsPanel {
public:
    explicit SvipForgingLayout(const SvipForgeTips&) : TipsPanel(400) {
        put(std::make_unique<NineSlice>("new_scale9_brown.png", Size{width() - 11, 38}), {width() / 2, 25},
            anchor::centre);
        writeTitle("Treasure_team_18", 1);
        writeTitle("forge_tips4", 3);
        writeTitle("forge_tips5", 5);
        for (const int column : {1, 2})
            put(std::make_unique<NineSlice>("new_scale9_rightgray_vertical_line.png", Size{2, 35}),
                {width() * float(column) / 3, 8}, anchor::top);
        // The header bar is 38 high around 25 and so ends at 44; the first row begins just after
        // it.
        skip(45);
        for (const auto& [level, row] : svipLevels) addRow(level, row.effect);
        skip(8);
    }

private:
    /// Sixths of the width.
    float at(float sixths) const { return width() * sixths / 6; }

    void writeTitle(const char* text, float sixths) {
        put(createLabel({.text = text, .color = QVColor::yellow, .box = {130, 0}, .align = Align::Centre}),
            {at(sixths), 25}, anchor::centre);
    }

    // The background is 28 high around 15, from 1 to 29, so the skip of 30 sets the next row right
    // below it.
    void addRow(const std::string& level, const SvipEffect& effect) {
        const float middle = 15;
        put(std::make_unique<NineSlice>("new_scale9_90_down_texture.png", Size{width() - 11, 28}),
            {width() / 2, middle}, anchor::centre);
        auto& badge =
            put(std::make_unique<Sprite>("word_svip_small.png"), {at(1) - 20, middle}, anchor::centre);
        // The digits are placed from the end, 14 apart, so that the last one has the same place in
        // all rows. For "12" the 1 stands at the badge's width - 2 and the 2 at its width + 12.
        for (std::size_t i = 0; i < level.size(); ++i) {
            auto& digit = badge.make<Sprite>(text::of("vip_big_", level[i], ".png"));
            digit.setScale(0.7f);
            const float fromEnd = float(level.size() - 1 - i);
            digit.setPosition({badge.size().width + 12 - 14 * fromEnd, badge.size().height / 2});
        }
        const std::string lv = _T("Lv_tips").text;
        // A success_lv of 5 is written as a range from 1 to 5; 0 means no such range and is
        // written as level 0.
        writeMiddle(Finished{effect.success_lv ? text::of(lv, "1-", lv, effect.success_lv) : lv + "0"},
                    QVColor::ricewhite, {at(3), middle});
        writeMiddle(Finished{text::of(lv, effect.Bottom_lv)}, QVColor::ricewhite, {at(5), middle});
        skip(30);
    }
};

const TipsRow<SvipForgingLayout> row{SvipForgeTips{}};

}  // namespace
