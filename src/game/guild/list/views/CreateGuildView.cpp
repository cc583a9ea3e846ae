/*
 * Collects two names, a type and a language for a new guild and sends them in one request. When
 * editing of a name ends, the server is asked about it, and the mediator hands the answer to
 * refreshCheck(). A language chosen in another view arrives the same way at setLanguage(). build()
 * has to run first, since it sets the page that the other methods reach into.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/HGuildProxy.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <array>
#include <cmath>

namespace {

// Ties a name's text field to the kind sent with its check and to the two tips, of which
// refreshCheck() shows one.
struct NameField {
    GuildNameKind kind;
    const char *field, *legalTips, *illegalTips;
    const char* unfit;  ///< text key for a name that no guild may have
};
constexpr std::array<NameField, 2> names{
    {{GuildNameKind::Full, "guildName", "legalTips2", "illegalTips2", "clan_function_83"},
     {GuildNameKind::Short, "guildShortName", "legalTips1", "illegalTips1", "clan_function_84"}}};

/// A new guild has no flag of its own choice.
constexpr const char* firstFlag = "BAN1";

}  // namespace

/// The player founds a guild. The server decides on names and price, and takes it.
class CreateGuildView : public UiScreen<SHOW_CREATE_GUILD_VIEW> {
public:
    // Code 0 shows the legal tip and hides the other. Code 2 says that the name is taken, and the
    // remaining codes fall back to the field's own text: a 1 for the short name gives
    // clan_function_84. Without a name asked about there is no tip to choose, so the code is
    // ignored.
    void refreshCheck(int code) const {
        constexpr int taken = 2;
        if (!checked_) return;
        page_->part(checked_->legalTips).setVisible(code == 0);
        auto& illegal = page_->part<Label>(checked_->illegalTips);
        illegal.setVisible(code != 0);
        illegal.setText(code == taken ? "clan_function_80" : checked_->unfit);
    }

    void setLanguage(const std::string& lang) {
        if (!guildLanguages.find(lang)) return;  // guilds speak fewer languages than the game
        lang_ = lang;
        page_->part<QVButton>("btnLanguage").setText(Words::key("language_" + lang));
    }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        // Each build starts without a checked name, just as bindTypes() sets the type back to 1,
        // so nothing carries over from an earlier page.
        checked_ = nullptr;
        page_ = &add(Layout::load("createGuild.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        for (const NameField& name : names) {
            auto& field = page_->part<TextField>(name.field);
            // The captured references outlive the loop: `name` is an element of the constant array
            // and `field` a part of the page. checked_ is set before the request goes out, because
            // the answer brings only a code.
            field.ended.connect(contentScope(), [&] {
                checked_ = &name;
                _GPHP<HGuildProxy>()->requestCheckName(field.text(), name.kind);
            });
        }
        bindTypes();

        // English comes first as the fallback. setLanguage() ignores a language that guilds do not
        // speak, so in such a game lang_ and the button stay at "en" instead of being empty.
        setLanguage("en");
        setLanguage(gLanguage->getNowLang());
        page_->part<QVButton>("btnChangeLanguage").onClicked([] {
            _GSN(SHOW_CHANGE_GUILD_LANGUAGE_VIEW{SHOW_CHANGE_GUILD_LANGUAGE_VIEW::CreateGuildView});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        const int price = gGuildMgr->membership.getDiamondPrice();
        page_->part("price").setVisible(price > 0);
        page_->part<Label>("diamonds").setText(Finished{text::of(price)});
        page_->part<QVButton>("btnCreate").onClicked([this] {
            create();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    CheckBox& boxOf(int type) const { return page_->part<CheckBox>(text::of("type", type)); }

    /// One at a time is chosen, or none.
    void bindTypes() {
        // Type 1 also stands for no choice. Ticking box 2 sets type_ to 2 and clears boxes 1 and
        // 3; unticking it clears all three and sets type_ back to 1.
        type_ = 1;
        for (int type = 1; type <= 3; ++type)
            boxOf(type).changed.connect(contentScope(), [this, type](bool isChosen) {
                type_ = isChosen ? type : 1;
                for (int other = 1; other <= 3; ++other) boxOf(other).setChecked(isChosen && other == type);
            });
    }

    void create() {
        const std::string name = page_->part<TextField>("guildName").text(),
                          shortName = page_->part<TextField>("guildShortName").text();
        // Only emptiness is tested here. An illegal tip on the page does not hold the request
        // back, as the verdict is the server's.
        if (name.empty() || shortName.empty()) return showMsg("clan_function_105");
        _GPHP<HGuildProxy>()->requestCreateGuild({.name = name,
                                                  .shortName = shortName,
                                                  .msg = text::of("des ", std::floor(getServerTime())),
                                                  .img = firstFlag,
                                                  .type = type_,
                                                  .lang = lang_});
        // Closes right after sending and does not wait for a reply, so the outcome is not shown in
        // this view.
        removeUI();
    }

    Layout* page_ = nullptr;
    const NameField* checked_ = nullptr;  ///< the name about which the server was asked last
    int type_ = 1;
    std::string lang_;
};

namespace {

class CreateGuildMediator : public Mediator<CreateGuildView, REMOVE_CREATE_GUILD_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<REFRESH_CHECK_GUILD_NAME>(
            [this](const auto& check) { getView().refreshCheck(check.code); });
        whileShown<REFRESH_GUILD_SEARCH_LANGUAGE>(
            [this](const auto& chosen) { getView().setLanguage(chosen.lang); });
    }
};

const ScreenRow<CreateGuildMediator> row{ScreenTable::Common, 32};

}  // namespace
