/*
 * Builds the header panel from a layout file and writes into its named parts. The constructor sets
 * the portrait, name, icon and level, which stay until a setter replaces them; the dialog that
 * owns the header fills the bar, the count of uses and the preview. Methods that change text
 * beside the name lay that line out again.
 */
#include "game/hero/upgrade/views/UseExpHeader.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Excuse.h"
#include "engine/nodes/Sprite.h"
#include "ui/prompts/QVShowMsg.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/QVProgressBar.h"

// The portrait is added inside the loaded page, so page_ must stay declared before portrait_:
// members are initialised in the order of their declaration.
UseExpHeader::UseExpHeader(const CommonIconOptions& portrait, const Words& name, int level)
    : page_(add(Layout::load("useExpHeader.layout"))),
      portrait_(&page_.part("portrait").add(createCommonIcon(portrait))) {
    setSize(page_.size());
    portrait_->setAnchor(anchor::centre);
    page_.part<Label>("name").setText(name);
    page_.part<Sprite>("expIcon").setPicture(expIconImage());
    setLevel(level);
}

QVProgressBar& UseExpHeader::bar() const { return page_.part<QVProgressBar>("bar"); }

// The name line is laid out after the text is set, because the width of the level changes with its
// digits.
void UseExpHeader::setLevel(int level) {
    page_.part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), level)});
    page_.part<LayoutBox>("nameLine").layOut();
}

void UseExpHeader::setUseCount(int uses, const char* times) {
    page_.part<Label>("labelLvUpTimes").setText(Finished{text::of(times, uses)});
}

// With no level to gain the first label is emptied, while the experience is written even when it
// is 0, as "+0".
void UseExpHeader::showAhead(int levels, std::int64_t exp) {
    page_.part<Label>("levelsAhead").setText(Finished{levels > 0 ? text::of("+", levels) : ""});
    page_.part<Label>("expAhead").setText(Finished{text::of("+", _N(double(exp)))});
    page_.part<LayoutBox>("nameLine").layOut();
}

Node& UseExpHeader::floatLevelsGained(int levels, float rise) {
    auto& gain = page_.part("floatStart")
                     .add(createShowMsg({.label = Finished{text::of(_T("word_grade"), "+", levels)},
                                         .color = QVColor::green}));
    gain.setName("levelsGained");
    excuse(gain, Flaw::Overlap, "it floats over the dialog");
    gain.motion({0, rise});
    return gain;
}
