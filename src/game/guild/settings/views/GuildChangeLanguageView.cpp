/*
 * Offers a grid of languages and handles the confirmed one by who opened the dialog. For the own
 * guild a changed language goes to the server, and the dialog waits for refershUI() to close it.
 * For other openers the choice is sent out as a message and the dialog closes at once.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildLanguageGrid.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// The player chooses a language: the one of his guild, or one for the screen that has asked.
class GuildChangeLanguageView : public GuildScreen<SHOW_CHANGE_GUILD_LANGUAGE_VIEW> {
public:
    /// The guild speaks the chosen language now.
    void refershUI() override { removeUI(); }

private:
    /// Those who look for a guild or found one may choose, too.
    bool isForAll(const SHOW_CHANGE_GUILD_LANGUAGE_VIEW& options) const override {
        return options.enter != SHOW_CHANGE_GUILD_LANGUAGE_VIEW::OwnGuild;
    }

    void build() override {
        const bool isSearch = options().enter == SHOW_CHANGE_GUILD_LANGUAGE_VIEW::SearchView;
        Layout& page = add(Layout::load("guildLanguage.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        Node& area = page.part("languages");
        // A search starts with no language marked, the other openings with that of the own guild.
        grid_ = &area.make<GuildLanguageGrid>(area.size(), isSearch ? "" : ownLanguage());
        grid_->setPosition({0, area.size().height});
        page.part<QVButton>("btnConfirm").onClicked([this] {
            onConfirm();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    static std::string ownLanguage() {
        const auto& own = _GPHC<HGuildCommand>()->selfGuild().data;
        // Without a guild there is no language to mark, and the empty string stands for that.
        return own ? own->lang : "";
    }

    void onConfirm() {
        const std::string lang = grid_->chosen();
        // Here even an empty choice is passed on. For the own guild an empty or unchanged one
        // sends nothing and just closes; a real change returns before removeUI(), so the dialog
        // stays open while the request runs.
        if (options().enter != SHOW_CHANGE_GUILD_LANGUAGE_VIEW::OwnGuild)
            _GSN(REFRESH_GUILD_SEARCH_LANGUAGE{lang});
        else if (!lang.empty() && lang != ownLanguage())
            return _GPHP<HGuildProxy>()->setGuildLanguage(lang);
        removeUI();
    }

    GuildLanguageGrid* grid_ = nullptr;
};

static const ScreenRow<
    Mediator<GuildChangeLanguageView, REMOVE_CHANGE_GUILD_LANGUAGE_VIEW, REFRESH_CHANGE_GUILD_LANGUAGE_VIEW>>
    row{ScreenTable::Common, 38};
