#include "game/hero/upgrade/views/UseExpHeader.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Excuse.h"
#include "engine/nodes/Sprite.h"
#include "ui/prompts/QVShowMsg.h"
#include "ui/widgets/QVProgressBar.h"

const char* expIconImage() {
    return gLanguage->getNowLang() == "ru" ? "heroMain_icon_exp_ru.png" : "heroMain_icon_exp.png";
}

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

void UseExpHeader::setLevel(int level) {
    page_.part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), level)});
    page_.part<LayoutBox>("nameLine").layOut();
}

void UseExpHeader::setUseCount(int uses) {
    page_.part<Label>("labelLvUpTimes").setText(Finished{text::of("X", uses)});
}

void UseExpHeader::floatLevelsGained(int levels) {
    constexpr Vec2 rise{0, 60};
    auto& gain = page_.part("floatStart")
                     .add(createShowMsg({.label = Finished{text::of(_T("word_grade"), "+", levels)},
                                         .color = QVColor::green}));
    gain.setName("levelsGained");
    excuse(gain, Flaw::Overlap, "it floats over the dialog");
    gain.motion(rise);
}
