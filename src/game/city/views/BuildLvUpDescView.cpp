/*
 * Draws a table of what each level of a building gives, with the level it was opened for
 * highlighted. Most buildings go through showLevels, which takes its columns from the effects of
 * level 1 and adds one for extra effects where some level has them. The prison has its own list of
 * three sections in two columns. Both build their rows with createRow, which measures the texts
 * first and then places them by the shares that mark where columns begin.
 */
#include "base/Log.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/cityfunctions/prison/PrisonTable.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVLabel.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int mostLevels = 30;
constexpr float tableWidth = 890, headHeight = 46, levelHeight = 50, prisonHeight = 40;

/// Where the columns begin, as shares of the table's width.
std::vector<float> columnStarts(std::size_t count) {
    // The entry at index n - 1 serves a table of n columns, so each list must hold as many shares
    // as its place says.
    const std::vector<float> starts[] = {{0},
                                         {0, 0.3f},
                                         {0, 0.3f, 0.6f},
                                         {0, 0.2f, 0.4f, 0.6f},
                                         {0, 0.1f, 0.2f, 0.3f, 0.4f},
                                         {0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f},
                                         {0, 0.1f, 0.2f, 0.35f, 0.5f, 0.6f, 0.75f},
                                         {0, 0.15f, 0.25f, 0.35f, 0.5f, 0.6f, 0.75f, 0.8f}};
    // The count must be at least 1, which showLevels ensures by always adding the level's own
    // column. Beyond the eight lists the columns are equally wide: nine of them begin at 0, 1/9,
    // 2/9 and so on.
    if (count <= std::size(starts)) return starts[count - 1];
    std::vector<float> equal;
    for (std::size_t i = 0; i < count; ++i) equal.push_back(float(i) / float(count));
    return equal;
}

enum class RowLook { Head, Plain, Chosen };

/// The row is higher than `height` only where a text needs more lines than fit.
std::unique_ptr<Node> createRow(const std::vector<Finished>& texts, const std::vector<float>& starts,
                                float height, RowLook look) {
    // Indexed by RowLook, so the order has to follow that enum.
    constexpr const char* grounds[] = {"new_scale9_brown.png", "new_scale9_85_texture.png",
                                       "new_scale9_choose_state.png"};
    constexpr float margin = 4;
    // Past the last column this gives the right edge. With starts of 0, 0.3 and 0.6 the third
    // column runs from 534 to 890, and its label is 352 wide after the margin.
    const auto leftOf = [&](std::size_t i) { return (i < starts.size() ? starts[i] : 1) * tableWidth; };
    std::vector<std::unique_ptr<Label>> cells;
    for (std::size_t i = 0; i < texts.size(); ++i) {
        cells.push_back(createLabel({.text = texts[i],
                                     .size = QVFont::qv_16,
                                     .color = look == RowLook::Head ? QVColor::gold : QVColor::ricewhite,
                                     .box = {leftOf(i + 1) - leftOf(i) - margin, 0},
                                     .align = Align::Centre}));
        // The tallest cell decides: in a row of 50, a text 70 high makes it 74.
        height = std::max(height, cells.back()->size().height + margin);
    }

    // The ground is made only now, because its size needs the final height that the loop above has
    // found.
    auto row = std::make_unique<NineSlice>(grounds[int(look)], Size{tableWidth, height});
    if (look == RowLook::Chosen) row->setName("chosenLevel");
    row->make<NineSlice>("new_scale9_transverse_line.png", Size{tableWidth, 1}).align(anchor::leftBottom, {});
    for (std::size_t i = 0; i < cells.size(); ++i) {
        Label& cell = row->add(std::move(cells[i]));
        cell.setPosition({(leftOf(i) + leftOf(i + 1)) / 2, height / 2});
        cell.setName(text::of("column", i + 1));
        // Dividers stand at the left of each head column but the first, whose left side is the
        // table's edge.
        if (look == RowLook::Head && i > 0)
            row->make<NineSlice>("ver_div_line.png", Size{2, height - 6})
                .setPosition({leftOf(i), height / 2});
    }
    return row;
}

/// Lists level by level what a kind of building gives.
class BuildLvUpDescView : public QVCommonFrame {
public:
    explicit BuildLvUpDescView(BuildLvUpDesc options)
        : QVCommonFrame({.title = "castle_upEffect", .style = FRAME_STYLE::eBig}),
          shown_(std::move(options)) {}

private:
    bool checkPrecondition() override {
        // Level 1 stands for the whole table: a row without a building id there means that the id
        // is unknown.
        const bool isKnown = !levelRow(1).build_id.empty();
        if (!isKnown) log::warn("no table of levels for the unknown building ", shown_.build_id);
        return isKnown;
    }

    void createBase() override {
        const Layout& page = content().add(Layout::load("buildLvUpDesc.layout"));
        const bool isPrison = shown_.build_id == building::prison;
        auto& list = page.part<ListView>(isPrison ? "prison" : "levels");
        list.setVisible(true);
        isPrison ? showPrison(list) : showLevels(page.part("head"), list);
    }

    void showLevels(Node& head, ListView& list) const {
        // Level 1 sets the columns for all levels, so an effect that first appears at a higher
        // level gets no column here.
        const auto effects = levelRow(1).effect_show.entries();
        bool hasExtra = false;
        // Every level is looked at before the first row is made, because the number of columns,
        // and with it their widths, must be the same from the head down.
        for (int lv = 1; lv <= mostLevels; ++lv) hasExtra |= !levelRow(lv).extra_effect.empty();
        const std::vector<float> starts = columnStarts(effects.size() + 1 + std::size_t(hasExtra));
        std::vector captions{_T("word_grade")};
        for (const auto& [key, value] : effects) captions.push_back(_T(key));
        if (hasExtra) captions.push_back(_T("extra_effect"));
        head.add(createRow(captions, starts, headHeight, RowLook::Head));

        for (int lv = 1; lv <= mostLevels; ++lv) {
            const BuildingRow& row = levelRow(lv);
            // Levels with nothing to show are skipped, so a building with fewer than 30 of them
            // gets a shorter list.
            if (!row.effect_show && row.extra_effect.empty()) continue;
            std::vector texts{Finished{text::of(lv)}};
            for (const auto& [key, value] : effects) texts.push_back({row.effect_show[key].text()});
            // Added even when this level has no extra effect: the empty text keeps the row as wide
            // as the head.
            if (hasExtra) texts.push_back(extraEffect(lv));
            list.addRow(createRow(texts, starts, levelHeight, lookOf(lv)));
        }
    }

    void showPrison(ListView& list) const {
        // Gives each prison row two equal columns of 445.
        const auto add = [&list](Finished left, Finished right, RowLook look = RowLook::Plain) {
            list.addRow(createRow({std::move(left), std::move(right)}, {0, 0.5f}, prisonHeight, look));
        };
        add(_T("word_grade"), _T("execute_time"), RowLook::Head);
        // The first section gives the execution time of each level that has effects to show.
        for (int lv = 1; lv <= mostLevels; ++lv)
            if (const Data shown = levelRow(lv).effect_show)
                add({text::of(lv)}, _T(shown["execute_time"].text()), lookOf(lv));

        // The second section shows the extra effect of the highest level alone.
        const int top = building::getBuildingMaxLvById(building::prison);
        add(_T("word_grade"), _T("extra_effect"), RowLook::Head);
        add({text::of(top)}, extraEffect(top));

        add(_T("prison_45"), _T("prison_46"), RowLook::Head);
        // The third section goes by bands of the prisoner levels held in the prison table, not by
        // building level. The share is rounded to two decimals of a percent: 0.12346 becomes 1235,
        // then 12.35%.
        for (const auto& [key, band] : prisonEffects)
            add({text::of(band.imprison_low_lv, "-", band.imprison_limit_lv)},
                {text::of(std::round(band.effect.atk_a * 1e4) / 100, "%")});
    }

    const BuildingRow& levelRow(int lv) const { return building::getConfigById_Lv(shown_.build_id, lv); }
    RowLook lookOf(int lv) const { return lv == shown_.lv ? RowLook::Chosen : RowLook::Plain; }
    Finished extraEffect(int lv) const {
        const std::string& key = levelRow(lv).extra_effect;
        // A level without an extra effect gives an empty text and is not looked up in the language
        // table.
        return key.empty() ? Finished{} : _T(key);
    }

    BuildLvUpDesc shown_;
};

const ViewRow<BuildLvUpDescView> row{"app.city.view.BuildLvUpDescView", BuildLvUpDesc{building::castle, 5}};

}  // namespace
