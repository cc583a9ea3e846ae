/*
 * Offers developers a restart in another language, and from there the GM panel and the list of
 * servers. All buttons go through `addButton`, which places them by the running `count_`, so the
 * order of the calls decides where a button stands. The same count tells which language button
 * belongs to the current language.
 */
#include "core/Channel.h"
#include "core/language/LangManager.h"
#include "core/language/Languages.h"
#include "engine/layout/Layout.h"
#include "game/gm/GmMessages.h"
#include "game/gm/GmMgr.h"
#include "game/gm/panel/GmGate.h"
#include "game/settings/Restarts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

struct LanguageButton {
    const char *code, *name;
};
// The order matters twice: it is that of the buttons, and the index of the current language is
// looked up in a list of codes made from it.
constexpr LanguageButton languages[] = {
    {LANG_CONFIG::TW, "language_zh_tw"}, {LANG_CONFIG::ZH, "language_zh"}, {LANG_CONFIG::EN, "language_en"},
    {LANG_CONFIG::FR, "language_fr"},    {LANG_CONFIG::DE, "language_de"}, {LANG_CONFIG::IT, "language_it"},
    {LANG_CONFIG::ES, "language_es"},    {LANG_CONFIG::PT, "language_pt"}, {LANG_CONFIG::TR, "language_tr"},
    {LANG_CONFIG::ID, "language_id"}};

/// The developers' choice of a language, with the ways to the GM panel and the servers.
class GMChangeLanguage : public QVCommonFrame {
public:
    GMChangeLanguage() : QVCommonFrame({.title = "system_tips9", .style = FRAME_STYLE::eMin}) {}

private:
    void createBase() override {
        auto& page = content().add(Layout::load("gmEntry.layout"));
        page.part<Label>("caption").setText(Finished{_T("word_Languages").text + "："});
        place_ = &page.part<>("buttons");
        std::vector<std::string> codes;
        for (const LanguageButton& language : languages) codes.push_back(language.code);
        // The index counts from 1. Any result below that falls back on 1, the first language of
        // the table.
        const int current = std::max(gLanguage->bolMatchCurLang(codes), 1);
        // `addButton` raises `count_` before the argument of `setIsEnabled` is read, so the first
        // button compares 1 with `current`. The button of the current language is disabled.
        for (const LanguageButton& language : languages)
            addButton(language.code, language.name, "blue_127_44", [code = language.code] {
                restartInLanguage(code);
            }).setIsEnabled(count_ != current);
        // On these two channels the GM button is left out, and the server button moves up into its
        // place.
        if (!isChannel(ChannelType::PLATFORM_ZintGooglePlay) && !isChannel(ChannelType::PLATFORM_QZONE))
            addButton("btnGM", "word_GMfunction", "green_127_44", openGmPanel);
        addButton("btnServer", "换服", "green_127_44", [] {
            gGmMgr->getServerInfo();
        }).setIsEnabled(bool(gUser->getModuleData("actorInfo")));  // the request needs a login
    }

    /// Three columns, filled from the top.
    QVButton& addButton(const char* name, const char* text, const char* plate,
                        std::function<void()> clicked) {
        // Ten languages and two more buttons fill three columns of four exactly; one more button
        // would start a fourth column.
        constexpr int rows = 4;
        constexpr float left = 100, top = 190, width = 164, height = 50;
        auto& button = place_->add(
            createButton({.images = ButtonImages::plate(plate), .text = text, .size = QVFont::qv_18}));
        button.setName(name);
        // The sixth button finds `count_` at 5, which is column 1 and row 1, and so stands at 264,
        // 140. Lower rows have a smaller y.
        button.setPosition({left + width * float(count_ / rows), top - height * float(count_ % rows)});
        button.onClicked(std::move(clicked));
        ++count_;
        return button;
    }

    Node* place_ = nullptr;
    int count_ = 0;  ///< of the buttons so far
};
const ViewRow<GMChangeLanguage> row{"app.View.GM.GMChangeLanguage", GmEntry{}};

}  // namespace
