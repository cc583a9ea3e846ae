/*
 * Shows a flag for each language and marks the stored one. A click asks first; after a yes the
 * code is saved and the whole game restarts, so the page never has to redraw its texts or move the
 * mark. Partners don't get this page.
 */
#include "core/Channel.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/language/Languages.h"
#include "engine/nodes/Sprite.h"
#include "game/settings/Restarts.h"
#include "game/settings/views/SettingPages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

namespace {

// The cells are made from this list, and each code is looked up in LANG_TBL for its name and flag.
// A new language therefore needs a row there as well.
constexpr const char* languages[] = {"bg", "cs", "de", "en", "es", "fr", "hu", "id", "it",
                                     "pl", "pt", "ro", "ru", "th", "tr", "vi", "zh", "zh_tw"};

void choose(const Scope& owner, const std::string& code) {
    // The code is copied into the callback, because the player answers after choose() has
    // returned.
    createMsgBox(owner,
                 {.text = _T("language_Choice_tips2", LANG_TBL[code].name), .type = MsgBoxType::eQuery},
                 [code](const MsgBoxAnswer& answer) {
                     // Any other answer only closes the box and leaves the stored language alone.
                     if (answer.confirmed) restartInLanguage(code);
                     answer.close();
                 });
}

std::unique_ptr<Node> makeCell(const std::string& code) {
    const LangRow& language = LANG_TBL[code];
    auto cell = std::make_unique<Node>();
    cell->setSize({160, 125});
    auto& flag = cell->add(createButton({.images = ButtonImages(language.image)}));
    flag.setName("lang_" + code);
    flag.setPosition({80, 80});
    flag.onClicked([&flag, code] { choose(flag.scope(), code); });
    cell->add(createLabel({.text = Finished{language.name},
                           .size = QVFont::qv_18,
                           .color = QVColor::ricewhite,
                           .align = Align::Centre}))
        .setPosition({80, 28});
    // Compares with the stored code, so no flag is marked if that code isn't in the list.
    if (gSystemSetting->get(setting::langVersion) == code)
        flag.make<Sprite>("setting_select_flag.png").setPosition(flag.size().at(anchor::rightBottom));
    return cell;
}

std::unique_ptr<Node> makePage() {
    auto page = std::make_unique<Node>();
    page->setSize(SettingPage::size);
    const auto [width, height] = SettingPage::size;
    page->add(createLabel({.text = _TC("word_Languages"), .color = QVColor::goldwhite}))
        .setPosition({20, height - 15});
    auto& list = page->make<QVScrollList>(ScrollListOptions{.viewSize = {width - 20, height - 40}});
    list.setPosition({10, height - 35});
    list.initWithArray(languages, makeCell);
    return page;
}

const SettingPages::Entry page("language",
                               {.row = 4, .title = {"setUp_type_4"}, .make = makePage, .isThere = [] {
                                    return !isPartner();
                                }});

}  // namespace
