/*
 * Fills a small dialog that tells a number of stones, and keeps the list beneath it from taking
 * touches in the meantime. The touch is taken from the list when the content is built and given
 * back on exit. The list is held weakly, so both steps are skipped when it has gone or was not
 * given.
 */
#include "game/hero/summon/views/SummonHeroTrans.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/RichText.h"
#include "ui/widgets/QVButton.h"

SummonHeroTrans::SummonHeroTrans(int stones, Weak<Node> list)
    : QVCommonFrame({.title = "word_prompt", .style = FRAME_STYLE::eMin}),
      stones_(stones),
      list_(std::move(list)) {
    setName("conversion");
}

void SummonHeroTrans::createBase() {
    if (list_) list_->setTouchable(false);
    Layout& page = content().add(Layout::load("summonHeroTrans.layout"));
    Node& block = page.part("notice");
    auto& notice =
        block.make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = block.size().width});
    notice.setMarkup(_TM("castle_conversion"));
    notice.align(anchor::centre, block.size().at(anchor::centre));
    page.part<Label>("count").setText(Finished{text::of(stones_)});
    page.part<Label>("times").setText(Finished{"×"});
    page.part<LayoutBox>("stones").layOut();
    page.part<QVButton>("btnOk").onClicked([this] { onClose(); });
}

// Giving the touch back here and not in the button's handler covers every way in which the dialog
// can leave.
void SummonHeroTrans::onExit() {
    if (list_) list_->setTouchable(true);
    QVCommonFrame::onExit();
}
