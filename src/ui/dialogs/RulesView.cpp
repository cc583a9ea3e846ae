/*
 * Shows rules as a scrolling list in a common frame, one row for each paragraph. `showRules` opens
 * the dialog, `createBase` fills the list, and `createText` makes each paragraph a plain label or
 * rich text, by the one `textType` that holds for the whole dialog.
 */
#include "ui/dialogs/RulesView.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/widgets/ListView.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVRichText.h"

RulesView::RulesView(RulesOptions options)
    : QVCommonFrame({.title = options.titleName, .style = options.style}), rules_(std::move(options)) {}

void RulesView::createBase() {
    const auto [width, height] = content().size();
    auto& list =
        content().add(std::make_unique<ListView>(ListViewOptions{.size = {width - 20, height - 10}}));
    list.align(anchor::bottom, {width / 2, 5});
    list.setName("rules");
    for (const LabelText& text : rules_.data) {
        auto line = std::make_unique<Node>();
        Node& shown = line->add(createText(text, width - 20));
        // The text has to be made before the row gets its size, since wrapping decides its height.
        // Its top then lies on the row's top.
        line->setSize({width - 20, shown.size().height});
        shown.align(anchor::leftTop, {0, shown.size().height});
        list.addRow(std::move(line));
    }
    list.scrollToTop();
}

std::unique_ptr<Node> RulesView::createText(const LabelText& text, float width) const {
    LabelOptions options = text.onDark({.color = QVColor::ricewhite});
    // A plain label keeps a box that its text brings along; both rich forms wrap at `width` in any
    // case.
    if (options.box == Size{}) options.box.width = width;
    if (rules_.textType == RulesTextType::eNormal) return createLabel(options);

    const std::string markup = markupOf(options.text);
    if (rules_.textType == RulesTextType::eRichText)
        return createRichText({.text = markup,
                               .fontName = options.font,
                               .fontSize = options.size,
                               .fontColor = options.color,
                               .width = width});
    auto rich = std::make_unique<RichText>(
        RichTextOptions{.size = options.size, .color = options.color, .font = options.font, .width = width});
    rich->setMarkup(markup);
    return rich;
}

RulesView& showRules(RulesOptions options) {
    Node* parent = options.parent ? options.parent : engine().scene();
    const int order = options.zorder.value_or(SceneMgr::TOP_LEVEL_1);
    return showDialog(std::make_unique<RulesView>(std::move(options)), parent, order);
}
