/*
 * Supplies the building blocks that the report views add to their lists. The simple rows load a
 * layout and fill its labels, while cards and army blocks go through createStack(), which measures
 * its parts and lays them on a picture. createCards() first finds the longer of two cards and
 * passes that number of lines to createCard(), so both come out equally high. addLink() and
 * wayToLord() work with functions that may be empty, where empty means that there is nothing to
 * tap.
 */
#include "game/mail/reports/views/ReportParts.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/widgets/Panel.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

namespace {

// The number of lines is that of the longer card of the pair, not of this one. With a title of 40
// and lines of 30, a card with one line beside one with three has parts of 70 but asks for at
// least 40 + 3 * 30 = 130.
std::unique_ptr<Node> createCard(const ReportCard& card, bool isDefender, std::size_t lines) {
    std::vector<std::unique_ptr<Node>> parts;
    auto title = Layout::load("reportCardTitle.layout");
    title->part<Label>("title").setText(card.title);
    // Measured before the title is moved into parts, after which the pointer is empty.
    const float titleHeight = title->size().height;
    parts.push_back(std::move(title));
    float lineHeight = 0;
    for (const auto& [caption, value] : card.lines) {
        auto line = Layout::load("reportCardLine.layout");
        line->part<Label>("caption").setText(caption);
        line->part<Label>("value").setText(value);
        lineHeight = line->size().height;
        parts.push_back(std::move(line));
    }
    return createStack(groundOf(isDefender), std::move(parts), titleHeight + float(lines) * lineHeight);
}

}  // namespace

const char* groundOf(bool isDefender) { return isDefender ? "mail_red_bg.png" : "mail_blue_bg.png"; }

std::unique_ptr<Layout> createHeading(const Words& title, const Words& total) {
    auto heading = Layout::load("reportHeading.layout");
    heading->part<Label>("title").setText(title);
    heading->part<Label>("total").setText(total);
    return heading;
}

std::unique_ptr<Layout> createTextRow(const Words& text) {
    auto row = Layout::load("reportTextRow.layout");
    row->part<Label>("text").setText(text);
    return row;
}

std::unique_ptr<Layout> createValueRow(const Words& caption, const Words& value) {
    auto row = Layout::load("reportValueRow.layout");
    row->part<Label>("caption").setText(caption);
    row->part<Label>("value").setText(value);
    return row;
}

std::unique_ptr<Node> createStores(const Amounts<double>& stores) {
    auto row = std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = 24});
    for (const auto& [code, amount] : stores) {
        auto& entry = row->add(Layout::load("reportStore.layout"));
        // The code of a resource is the start of its picture's name, so a new resource needs a
        // picture that ends in _28_28.png.
        entry.part<Sprite>("icon").setPicture(code + "_28_28.png");
        entry.part<Label>("amount").setText(_N(amount));
    }
    // Comes after the loop, so that the row is arranged with its entries in place.
    row->layOut();
    return row;
}

std::unique_ptr<Node> createCards(const ReportCard& attacker, const ReportCard& defender) {
    const std::size_t lines = std::max(attacker.lines.size(), defender.lines.size());
    auto row = std::make_unique<LayoutBox>(LayoutBoxOptions{.gap = 8});
    row->add(createCard(attacker, false, lines)).setName("attacker");
    row->add(createCard(defender, true, lines)).setName("defender");
    row->layOut();
    return row;
}

// The width is that of the widest part, and the height is the sum of the parts or leastHeight if
// that is more, plus a margin of 8 above and below. Parts of 40, 30 and 30 give 100 + 16 = 116.
std::unique_ptr<Node> createStack(const char* ground, std::vector<std::unique_ptr<Node>> parts,
                                  float leastHeight) {
    constexpr float margin = 8;
    Size size{0, 0};
    for (const auto& part : parts) {
        size.width = std::max(size.width, part->size().width);
        size.height += part->size().height;
    }
    size.height = std::max(size.height, leastHeight) + 2 * margin;
    auto stack = std::make_unique<Panel>(PanelOptions{.size = size, .image = ground});
    // Heights count from the bottom, so the first part hangs at the top and top sinks by each
    // part's height: 108, 68 and 38 in a stack of 116. Whatever leastHeight adds stays free below
    // the last part.
    float top = size.height - margin;
    for (auto& part : parts) {
        Node& added = stack->add(std::move(part));
        added.align(anchor::top, {size.width / 2, top});
        top -= added.size().height;
    }
    return stack;
}

void addLink(Node& place, const Finished& text, std::function<void()> tapped) {
    // Has to be read before tapped is moved into the options, since a moved std::function can no
    // longer be asked whether it holds anything.
    const bool isLink = bool(tapped);
    auto& line = place.make<RichText>(
        RichTextOptions{.size = 20,
                        .color = isLink ? QVColor::lightblue : QVColor::ricewhite,
                        .onLink = [tapped = std::move(tapped)](const auto&) { tapped(); }});
    line.setName("way");
    line.setRuns({{.text = text.text, .link = isLink ? "way" : ""}});
    // Half the height of the place centres the line vertically, with its left end at the left
    // edge.
    line.align(anchor::left, {0, place.size().height / 2});
}

// The key is copied into the function, which may run long after the report's data has gone.
// Callers test the result before they attach it, so a lord without a key cannot be tapped.
std::function<void()> wayToLord(const std::string& uidk) {
    if (uidk.empty()) return {};
    return [uidk] { gLordMgr->openView(CheckLord{uidk}); };
}
