/*
 * Fills the tab with a hero's story and his attributes. The story and the help button are set once
 * from the id, while show() builds the rows anew on each call, growth first and the attributes
 * after it, and can so be called whenever the record changes.
 */
#include "game/hero/views/HeroMainArb.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroMgr.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float bonusGap = 10;

std::unique_ptr<Node> createRow(const HeroAttribute& line, Color nameColor, Color valueColor) {
    auto row = Layout::load("heroAttributeRow.layout");
    row->setName("row_" + line.id);
    auto& name = row->part<Label>("name");
    name.setText(Finished{line.name + ":"});
    name.setColor(nameColor);
    auto& value = row->part<Label>("value");
    value.setText(Finished{text::ofNumber(line.value)});
    value.setColor(valueColor);
    if (line.add > 0) {
        auto& bonus = row->part<Label>("bonus");
        bonus.setText(Finished{"+" + text::ofNumber(line.add)});
        // Makes room for the bonus: if its text is 40 wide, the value moves left by 50. The width
        // is known only after setText().
        value.setPosition(value.position() - Vec2{bonus.size().width + bonusGap, 0});
    }
    return row;
}

}  // namespace

HeroMainArb::HeroMainArb(const std::string& id) : page_(add(Layout::load("heroAttributeTab.layout"))) {
    page_.part<Label>("story").setText(_T("hero_hDescribe_" + id));
    // Follows setText(), since the height of the story depends on its text.
    page_.part<ListView>("storyList").layOut();
    page_.part<QVButton>("btnHelp").onClicked([id] { gHeroMgr->openView(HeroArbHelp{id}); });
}

void HeroMainArb::show(const HeroRecord& hero) {
    auto& list = page_.part<ListView>("attributes");
    // Without this, each call would add a second set of rows below the first.
    list.removeRows();
    const auto addRows = [&list](const HeroAttributeList& lines, Color nameColor, Color valueColor) {
        for (const HeroAttribute& line : lines)
            if (line.id != "cmd") list.addRow(createRow(line, nameColor, valueColor));
    };
    const hero::Properties properties = hero::initProperties(hero);
    addRows(properties.grow, QVColor::yellowbrown, QVColor::green);
    addRows(properties.arb, QVColor::ricewhite, QVColor::ricewhite);
    list.scrollToTop();
}
