#include "game/city/views/EffectDescView.h"

#include "core/language/LangManager.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

#include <vector>

namespace {

constexpr Size listSize{290, 260};
constexpr float lineHeight = 25;

std::string valueOf(const Data& value) { return value.isText() ? _T(value.text()).text : value.text(); }

/// "Strength: 120", with the value in green.
std::unique_ptr<Node> line(const std::string& name, const std::string& value) {
    auto text = createRichText({.fontColor = QVColor::ricewhite, .width = listSize.width - 10});
    text->setString(
        text::of(text::escaped(name), " <color=QVColor.green>", text::escaped(value), "</color>"));
    return text;
}

std::vector<std::unique_ptr<Node>> linesOf(const BuildingRow& row) {
    std::vector<std::unique_ptr<Node>> lines;
    if (row.power_num > 0) lines.push_back(line(_TC("power").text, text::of("+", row.power_num)));
    for (const auto& [key, value] : row.effect_show.entries())
        lines.push_back(line(_TC(key).text, valueOf(value)));
    if (!row.extra_effect.empty()) lines.push_back(line(_TC("extra_effect").text, _T(row.extra_effect).text));
    if (lines.empty()) lines.push_back(createLabel({.text = "word_notHaveing", .color = QVColor::ricewhite}));
    return lines;
}

}  // namespace

EffectDescView::EffectDescView(const std::string& build_id, int lv, Show show) {
    const bool showsNext = show == Show::Next && lv < building::getBuildingMaxLvById(build_id);
    const BuildingRow& row = building::getConfigById_Lv(build_id, showsNext ? lv + 1 : lv);

    add(createLabel({.text = _TC(showsNext ? "castle_upEffect" : "Watchtower_35"), .color = QVColor::gold}))
        .align(anchor::leftTop, {});
    if (row.effect_show.size() > 0 || !row.extra_effect.empty()) {
        auto& info = add(createButton({.images = {"btn_info_normal.png", "btn_info_pressed.png"}}));
        info.align(anchor::centre, {240, -12});
        info.setScale(0.7f);
        info.setName("btnInfo");
        info.onClicked([build_id, lv] { gCityMgr->openView(BuildLvUpDesc{build_id, lv}); });
    }

    auto& list =
        make<QVScrollList>(ScrollListOptions{.viewSize = listSize, .gridSpace = {0, 6}, .stacked = true});
    list.align(anchor::leftTop, {0, -30});
    int number = 0;
    for (auto& line : linesOf(row)) list.addBindNode(std::to_string(++number), std::move(line));
    list.layout();
    addFigures(build_id, lv);
}

/// Of a warehouse what is safe in it, and of a hospital how many it can take.
void EffectDescView::addFigures(const std::string& build_id, int lv) {
    const Data shown = building::getEffectShow(build_id, lv);
    std::vector<std::pair<std::string, std::string>> figures;
    if (build_id == "B20") {
        for (const char* code : {"R", "W", "S", "I"})
            figures.emplace_back(_TC(text::of("word_", code)).text, shown["limit_res"].text("0"));
    } else if (build_id == "B17") {
        figures = {{_TC("Maincity_1_54").text, shown["contain_ws_num"].text("0")},
                   {_TC("strength").text, shown["strength"].text("0")},
                   {_TC("Maincity_1_55").text, text::of(gCityMgr->getHospitalTotalSoldierNum())}};
    }
    if (figures.empty()) return;
    float y = -listSize.height + 60;
    add(createLabel(
            {.text = _TC(build_id == "B20" ? "res_protect_1" : "Watchtower_35"), .color = QVColor::gold}))
        .align(anchor::leftTop, {0, y});
    for (const auto& [name, value] : figures)
        add(line(name, value)).align(anchor::leftTop, {0, y -= lineHeight});
}
