/*
 * Turns the log of smashed eggs into a list of text lines and shows it beside the anchor. The page
 * is filled first and handed to popBeside() last, which takes it over.
 */
#include "game/activity/theme/views/eggLogView.h"

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "game/activity/views/SidePopup.h"
#include "ui/lists/ListInArea.h"

void eggLogView::pop(const std::vector<SmashedEgg>& log, Node& anchor) {
    auto page = Layout::load("eggLog.layout");
    Node& lines = page->part("lines");
    addListIn(lines, {0, 4}).initWithArray(log, [&lines](const SmashedEgg& egg) -> std::unique_ptr<Node> {
        std::string prize;
        for (const auto& [code, count] : egg.reward)
            prize = text::of(item::getNameById(code).text, " x", count);
        auto line = std::make_unique<RichText>(
            RichTextOptions{.color = QVColor::ricewhite, .width = lines.size().width});
        // The egg's type picks the sentence: type 2 uses "Esteregg_tip_2", with the prize filled
        // in.
        line->setMarkup(_TM(text::of("Esteregg_tip_", egg.type), prize).text);
        return line;
    });
    popBeside(anchor, std::move(page));
}
