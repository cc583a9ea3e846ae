/*
 * Shows two tabs, with the page of one visible at a time. build() wires both tab buttons to
 * show(), which switches the pages and fills a page's list on its first visit. The rules come from
 * the options of the screen, the text on troops from a single language entry.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/wall/FormationRuleMessages.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

struct Tab {
    const char* button;
    const char* page;
};
// These two objects are told apart by address, not by content, so a copy of a Tab passed to show()
// would match neither.
constexpr Tab rules{"formationBtn", "formationPage"}, troops{"soldierBtn", "soldierPage"};

}  // namespace

/// The numbered rules of a formation screen, and on a second tab what the attributes of troops mean.
class FormationRuleView : public UiScreen<SHOW_FORMATION_RULE_VIEW> {
    void build() override {
        page_ = &add(Layout::load("formationRuleView.layout"));
        page_->part("frame").onTouch([](const Touch&) { return TouchAnswer::Claim; });
        page_->part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_FORMATION_RULE_VIEW{}); });
        for (const Tab* tab : {&rules, &troops})
            page_->part<QVButton>(tab->button).onClicked([this, tab] { show(*tab); });
        show(rules);
    }

    void show(const Tab& current) {
        for (const Tab* tab : {&rules, &troops}) {
            page_->part<QVButton>(tab->button).setIsEnabled(tab != &current);
            page_->part(tab->page).setVisible(tab == &current);
        }
        auto& list = page_->part<ListView>(current.page);
        // A page that was filled before keeps its rows, so switching back and forth doesn't add
        // the texts twice.
        if (list.rowCount() > 0) return;
        for (const std::string& markup : textsOf(current)) {
            const float width = list.view().width;
            auto row = std::make_unique<Node>();
            auto& label = row->make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = width});
            label.setMarkup(markup);
            label.align(anchor::leftBottom, {});
            // The height is known only after the markup has been set at the given width, so the
            // row gets its size last.
            row->setSize({width, label.size().height});
            list.addRow(std::move(row));
        }
        list.scrollToTop();
    }

    std::vector<std::string> textsOf(const Tab& tab) const {
        if (&tab == &troops) return {_TM("arms_attribute_tips").text};
        std::vector<std::string> texts;
        // The number is taken before the text is added: the empty list gives 1 for the first rule,
        // then 2 for the second.
        for (const std::string& rule : options().text)
            texts.push_back(_TM("formation_rule_number", texts.size() + 1).text + rule);
        // The text on heroes follows the rules without a number, and is left out for a defence.
        if (options().type != FORMATION_PROXY_TYPE::DEFENCE)
            texts.push_back(_TM("BattleDescription_Hero").text);
        return texts;
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<FormationRuleView, REMOVE_FORMATION_RULE_VIEW>> row{
    ScreenTable::City,
    19,
    {.text = {"Drag a hero onto a field to send him into the battle.",
              "The front row is attacked first, so it belongs to those who can bear the most."}}};
