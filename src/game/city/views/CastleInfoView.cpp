/*
 * Shows the figures of the city as a list under headings. The table castleInfo says which rows
 * there are and which keys each label shows; the values come from the message that opened the
 * screen. build() walks the table once, addRow() fills a cell from the layout, and valueOf() turns
 * a key into text. The first row also leads to the wall.
 */
#include "game/city/views/CastleInfoView.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/tables/ConfigTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/wall/WallMessages.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <cmath>
#include <map>

/// A row of the screen: an icon and some figures.
struct CastleInfoRow {
    int type = 0;  ///< those of one type stand under a heading
    std::string pic_key;
    struct Figure {
        std::string key;        ///< of its name
        std::string value_key;  ///< in the server's answer; two with a comma stand side by side
    };
    std::map<std::string, Figure> info;  ///< by the labels of the layout
};

// Both specialisations stand ahead of castleInfo, because a specialisation must be declared before
// the first use that would instantiate the template.
template <>
Fields<CastleInfoRow::Figure> fieldsOf() {
    using Figure = CastleInfoRow::Figure;
    return {{"key", &Figure::key, required}, {"value_key", &Figure::value_key, required}};
}
template <>
Fields<CastleInfoRow> fieldsOf() {
    return {{"type", &CastleInfoRow::type, required},
            {"pic_key", &CastleInfoRow::pic_key, required},
            {"info", &CastleInfoRow::info, required}};
}

namespace {

const ConfigTable<CastleInfoRow> castleInfo{"brannock_castle_info"};
const SHOW_CASTLE_INFO_VIEW sample{Data::map({{"wall_hp", 8200},
                                              {"wall_max_hp", 20000},
                                              {"trap_num", 55},
                                              {"trap_max", 800},
                                              {"soldier_num", 420},
                                              {"hurt_num", 32},
                                              {"hurt_max", 600},
                                              {"speed_R", 10080},
                                              {"speed_W", 10440},
                                              {"speed_S", 2880},
                                              {"spd_build", 2},
                                              {"spd_train", 0.05},
                                              {"limit_R", 20160},
                                              {"limit_W", 20880},
                                              {"limit_S", 5760}})};
const ScreenRow<Mediator<CastleInfoView, REMOVE_CASTLE_INFO_VIEW>> row{ScreenTable::City, 21, sample};

}  // namespace

void CastleInfoView::build() {
    QVScrollList& list = createListFrame(*this, "word_information", [this] { closeByButton(); });
    int type = 0;
    bool isFirst = true;
    for (const auto& [number, row] : castleInfo) {
        // A heading is set whenever the type changes, so the rows of a type must be neighbours in
        // the table. Types 0, 0, 1, 1, 2 give headings before the third and the fifth row; a
        // leading 0 gets none.
        if (row.type != type) addHeader(list, "castle_info", type = row.type);
        addRow(list, row, std::exchange(isFirst, false));
    }
    list.layout();
}

void CastleInfoView::addRow(QVScrollList& list, const CastleInfoRow& row, bool leadsToWall) {
    auto cell = Layout::load("castle_info_cell.layout");
    cell->part("frame").make<Sprite>(row.pic_key + "_94_94.png").setScale(0.8f);
    for (const auto& [place, figure] : row.info) {
        auto& name = cell->part<Label>(place);
        auto& number = cell->part<Label>(place + "_num");
        name.setText(_TC(figure.key));
        name.setVisible(true);
        number.setText(Finished{valueOf(figure.value_key)});
        number.setVisible(true);
        // The number follows the name at a gap of 8, so the name must have its text before its
        // width is read.
        number.setPosition(name.position() + Vec2{name.size().width + 8, 0});
        // The raw number is tested here, as valueOf() gives only text.
        if (figure.value_key == "soldierDelNum" && options().info[figure.value_key].number() < 0)
            number.setColor(QVColor::red);
    }
    auto& button = cell->part<QVButton>("btn");
    button.setVisible(leadsToWall);
    if (leadsToWall) {
        button.onClicked([this] { showWall(); });
        cell->onTap([this] { showWall(); });
    }
    // The count of items goes into the key, so that two rows with the same picture can be told
    // apart.
    list.addBindNode(text::of("row", list.getAllBindItems().size(), row.pic_key), std::move(cell));
}

void CastleInfoView::showWall() {
    _GSN(SHOW_CITY_WALL_MAIN_VIEW{});
    // The view may be gone after this, so nothing below uses its members.
    removeUI();
    _GSN(PLAY_DEFAULT_MUSIC{});
}

std::string CastleInfoView::valueOf(const std::string& value_key) const {
    const Data& figures = options().info;
    // Each side of the comma is looked up by itself: with 8200 and 20000, "wall_hp,wall_max_hp"
    // becomes "8200/20000". If one side has no value, it alone turns into a dash.
    if (const auto comma = value_key.find(','); comma != value_key.npos)
        return valueOf(value_key.substr(0, comma)) + "/" + valueOf(value_key.substr(comma + 1));
    const Data value = figures[value_key];
    if (!value) return "-";
    // The share becomes a percentage with one decimal: 0.1234 gives 123.4, rounded to 123, and
    // shows as 12.3%.
    return value_key == "spd_train" ? text::of(std::round(value.number() * 1000) / 10, "%") : value.text();
}
