/*
 * Lists what a level of a building gives, as lines of rich text in a page of its own. The
 * constructor chooses the level, takes its row from the building table and passes it to
 * addEffects(); addPresentFigures() then adds lines for the warehouse and the hospital. Both write
 * through addLine(), which expects finished markup, so words from the tables are escaped before
 * they get there.
 */
#include "game/city/views/EffectDescView.h"

#include "base/Guard.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/city/BuildingMessages.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVRichText.h"

#include <algorithm>

namespace {

constexpr float lineWidth = 260;

/// These kinds have a list also at levels without an `effect`.
bool hasList(const std::string& build_id, int lv) {
    constexpr std::string_view always[] = {"B1", "B13", "B16", "B17", "B18", "B19", "B20", "B24", "B27"};
    return std::ranges::count(always, build_id) > 0 || building::getEffect(build_id, lv);
}

std::string green(const std::string& words) {
    // Escaping keeps signs in the words from being read as markup.
    return text::of("<color=QVColor.green>", text::escaped(words), "</color>");
}

void addLine(ListView& list, const std::string& markup, Color color = QVColor::ricewhite) {
    auto line = createRichText(
        {.text = markup, .fontColor = color, .width = lineWidth, .lineEnds = LineEnds::BetweenWords});
    line->setAnchor(anchor::left);
    // The full width is claimed even by a short line.
    line->setLayoutSize({lineWidth, line->size().height});
    list.addRow(std::move(line));
}

/// "Strength: 120", with the value in green.
void addFigure(ListView& list, const std::string& key, const std::string& value) {
    addLine(list, text::of(text::escaped(_TC(key).text), " ", green(value)));
}

/// `power` is what the lord already has of the building: an upgrade adds the rest.
void addEffects(ListView& list, const BuildingRow& row, int power) {
    // With 120 in the row and 80 already there, the line says +40.
    if (row.power_num) addLine(list, green(text::of(_T("实力  ").text, "+", *row.power_num - power)));
    // A text value is a key to be translated; other values are shown as they are.
    for (const auto& [key, value] : row.effect_show.entries())
        addFigure(list, key, value.isText() ? _T(value.text()).text : value.text());
    // The line for "nothing" appears only if there is neither an extra effect nor an entry in
    // effect_show.
    if (!row.extra_effect.empty())
        addLine(list,
                text::of(green(_TC("extra_effect").text), " ", text::escaped(_T(row.extra_effect).text)));
    else if (row.effect_show.size() == 0)
        addLine(list, text::escaped(_T("word_notHaveing").text));
}

/// What is safe in a warehouse and how many a hospital can take, both at the present level.
void addPresentFigures(ListView& list, const std::string& build_id, int lv) {
    if (build_id != building::warehouse && build_id != building::hospital) return;
    const Data shown = building::getEffectShow(build_id, lv);
    addLine(list,
            text::escaped(_TC(build_id == building::warehouse ? "res_protect_1" : "Watchtower_35").text),
            QVColor::gold);
    if (build_id == building::warehouse) {
        // The codes complete the keys of the names, such as "word_R"; a limit that is absent reads
        // as 0.
        for (const char* code : {"R", "W", "S", "I"})
            addFigure(list, text::of("word_", code), shown["limit_res"].text("0"));
        return;
    }
    addFigure(list, "Maincity_1_54", shown["contain_ws_num"].text("0"));
    addFigure(list, "strength", shown["strength"].text("0"));
    addFigure(list, "Maincity_1_55", text::of(gCityMgr->getHospitalTotalSoldierNum()));
}

}  // namespace

EffectDescView::EffectDescView(const std::string& build_id, int lv, Show show) {
    // The node stays empty for a building without a list.
    if (!hasList(build_id, lv)) return;
    guarded("effects of " + build_id, [&] {
        // At the highest level there is no next one: level 30 of 30 shows its own row under the
        // heading for the present.
        const bool showsNext = show == Show::Next && lv < building::getBuildingMaxLvById(build_id);
        const BuildingRow& row = building::getConfigById_Lv(build_id, showsNext ? lv + 1 : lv);

        auto page = Layout::load("effectDesc.layout");
        page->part<Label>("header").setText(_TC(showsNext ? "castle_upEffect" : "Watchtower_35"));
        auto& info = page->part<QVButton>("Button_1");
        info.setVisible(row.effect_show.size() > 0 || !row.extra_effect.empty());
        info.onClicked([build_id, lv] { gCityMgr->openView(BuildLvUpDesc{build_id, lv}); });
        auto& list = page->part<ListView>("effectList");
        // At level 0 nothing has been gained yet, so the full power of the row is shown.
        addEffects(list, row,
                   showsNext && lv > 0 ? building::getConfigById_Lv(build_id, lv).power_num.value_or(0) : 0);
        // Takes lv, not the level of `row`, even when the lines above are about the next one.
        addPresentFigures(list, build_id, lv);
        // The page is attached last, so one that fails halfway does not appear.
        add(std::move(page)).align(anchor::leftTop, {});
    });
}
