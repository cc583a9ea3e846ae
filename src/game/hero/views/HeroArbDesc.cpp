/*
 * Shows a help dialog that joins three translated texts into one rich text and puts it into a list
 * as its only row.
 */
#include "core/language/LangManager.h"
#include "engine/Colors.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/hero/HeroViewMessages.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

namespace {

// The width at which the rich text wraps its lines.
constexpr float textWidth = 700;

/// Explains the attributes of heroes.
class HeroArbDesc : public QVCommonFrame {
public:
    HeroArbDesc() : QVCommonFrame({.title = "boss_attributeC"}) {}

private:
    void createBase() override {
        auto help =
            std::make_unique<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = textWidth});
        // The three texts become one markup with a line break between them, so they scroll
        // together as a single row.
        help->setMarkup(text::of(_TM("GrowthAttribute_tips"), "<br/>", _TM("BasicProperties_tips"), "<br/>",
                                 _TM("SpecialAttributes_tips")));
        content()
            .add(Layout::load("heroAttributeHelp.layout"))
            .part<ListView>("help")
            .addRow(std::move(help));
    }
};

// The constructor takes no argument, so the text is the same for whichever hero the message names.
const ViewRow<HeroArbDesc> row{"app.hero.view.HeroArbDesc", HeroArbHelp{"H1"}};

}  // namespace
