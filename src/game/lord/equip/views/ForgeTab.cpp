/*
 * Holds what the forge's tabs share: the piece, its loaded page, the prompts for lacking gold and
 * the lines of the attribute panel. Two free functions give a piece's colour and the text of its
 * level.
 */
#include "game/lord/equip/views/ForgeTab.h"

#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/city/Costs.h"
#include "game/lord/equip/EquipTables.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

ForgeTab::ForgeTab(EquipPiece piece, const char* layout)
    : piece_(std::move(piece)), page_(add(Layout::load(layout))) {}

void ForgeTab::tellLack(const Words& message, std::function<void()> openWay) {
    constexpr float readingTime = 0.5f;
    showMsg(message);
    after(readingTime, std::move(openWay));
}

bool ForgeTab::hasGold(double cost) {
    if (gUser->checkItem("G", cost)) return true;
    // A lack has visible effects, so ask only in answer to a click. The cost is captured by value
    // because the way opens after this method has returned.
    tellLack(_T("res_missing_G"), [cost] { openLackResView("G", cost); });
    return false;
}

Color ForgeTab::colorOfNeed(const std::string& code, double needed) {
    return gUser->getItem(code) >= needed ? QVColor::green : QVColor::red;
}

void ForgeTab::addEffectLine(Node& column, float pitch, const Words& name, const std::string& value,
                             double bonus, bool hasArrow) {
    // Counted before the new line is added: with two lines there and a pitch of 25, the third
    // stands at -50.
    const float y = -pitch * float(column.children().size());
    Layout& line = column.add(Layout::load("forgingEffectLine.layout"));
    line.setPosition({0, y});
    line.part("arrow").setVisible(hasArrow);
    line.part<Label>("name").setText(name);
    line.part<Label>("value").setText(Finished{value});
    line.part<Label>("bonus").setText(Finished{bonus > 0 ? text::of("+", bonus) : ""});
    line.part<LayoutBox>("texts").layOut();
}

Color colorOfEquip(const std::string& equip) {
    return QVColor::getColorByQuality(formatPosByEquipId(equip).quality);
}

Finished lordLevelOfEquip(const std::string& equip) {
    return {text::of(_T("Lv_tips").text, getNeedLordLv(equip))};
}
