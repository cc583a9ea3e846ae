/*
 * Shows a guild's public card: its data, its language, its wonders and its message to outsiders.
 * The guild comes with the options, and build() fills the fixed parts, connects the buttons and
 * calls refershUI() for the list. refershUI() can run again later, as it empties the list first.
 * For the player's own guild the message comes from his own guild data instead of the options.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildMainViewCell.h"
#include "game/guild/views/GuildScreen.h"
#include "game/guild/views/TranslatableText.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What everybody may know of a guild. Who has none can join it from here.
class GuildPublicView : public GuildScreen<SHOW_GUILD_PUBLIC_VIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("ListView");
        list.removeRows();
        // What remains of the list's height for the message. With a height of 600 and two wonders
        // of 96 each, 600 - 2 * (96 + 4) leaves 400.
        float room = list.size().height;  // below the wonders
        for (const GuildWonder& wonder : guild().wonder) {
            constexpr float gap = 4;
            auto row = std::make_unique<GuildMainViewCell>(wonder);
            // The height is read before the row is moved into the list, after which the pointer is
            // null.
            room -= row->size().height + gap;
            list.addRow(std::move(row));
        }

        auto message = Layout::load("guildPublicMessage.layout");
        // The options hold the guild as it was when the view opened, so a leader's newer text has
        // to come from his own guild data. isOwn() is asked first, as that data belongs to a
        // player with a guild.
        showTranslatable(*message, "public_" + guild().guildId,
                         isOwn() ? own().selfGuild().data->outer_message : guild().outer_message, room);
        // The button is connected for everybody but visible just to a leader looking at his own
        // guild.
        message->part("btnEdit").setVisible(isOwn() && own().isLeading());
        onButton(message->part<QVButton>("btnEdit"),
                 [] { _GSN(SHOW_GUILD_EDIT_MSG_VIEW{SHOW_GUILD_EDIT_MSG_VIEW::Outer}); });
        list.addRow(std::move(message));
    }

private:
    bool isForAll(const SHOW_GUILD_PUBLIC_VIEW&) const override { return true; }
    const GuildRankDataStruct& guild() const { return options().guild; }
    static const HGuildCommand& own() { return *_GPHC<HGuildCommand>(); }
    // hasGuild() comes first, so a player without a guild never counts as an owner, whatever
    // getGid() gives.
    bool isOwn() const { return own().hasGuild() && guild().guildId == own().getGid(); }

    void build() override {
        // Must be set before the rest, as bindWays(), onWay() and refershUI() work through page_.
        page_ = &add(Layout::load("guildPublicView.layout"));
        onButton(page_->part<FrameLayout>("frame").closeButton(), [this] { removeUI(); });
        showGuildCard(*page_, guild());
        page_->part<Label>("mainLanguage").setText(language());

        // A value of 1 means that joining needs approval. It changes the two captions, but the
        // button sends the same request in both cases.
        const bool mustWait = guild().moduleSet == 1;
        page_->part<Label>("examineStage").setText(mustWait ? "clan_function_65" : "clan_function_64");
        auto& join = page_->part<QVButton>("joinBtn");
        join.setText(mustWait ? "word_apply" : "word_join");
        join.setVisible(!own().hasGuild());
        onButton(join, [this] {
            // Sent before the view is removed, because guild() reads the view's options.
            _GPHP<HGuildProxy>()->requestApplyGuild(guild().guildId, guild().serverId);
            removeUI();
        });
        bindWays();
        refershUI();
    }

    void bindWays() {
        onWay("diplomacy", [this] { _GSN(SHOW_GUILD_DIPLOMACY_VIEW{guild().guildId}); });
        onWay("member", [this] {
            _GSN(SHOW_GUILD_MEMBER_VIEW{G_M_V_Source::GMV_OpenInformation, guild().guildId});
        });
        onWay("rank", [this] { _GSN(SHOW_GUILD_HERO_RANKING_VIEW{.guild = guild(), .fromCard = true}); });
        onWay("sendMsgToLeader",
              [this] { _GSN(SHOW_SENDMAILVIEW{.uid = guild().uid, .name = guild().leaderName}); });
    }
    // The name must be that of a button in the page's layout. The callbacks read guild() when
    // pressed, not when connected.
    void onWay(const char* button, std::function<void()> open) {
        onButton(page_->part<QVButton>(button), std::move(open));
    }
    static void onButton(QVButton& button, std::function<void()> act) {
        button.onClicked([act = std::move(act)] {
            // The sound goes first so that nothing has to run after act, which may remove the view
            // holding this button.
            _GSN(PLAY_DEFAULT_MUSIC{});
            act();
        });
    }

    /// A foreign language is also named in the player's own.
    Finished language() const {
        // A guild without a language gets an empty line rather than a key with nothing after
        // "language_".
        const std::string& lang = guild().lang;
        if (lang.empty()) return {};
        std::string line = _T("lord_information_171", _T("language_" + lang)).text;
        // For "de" the line uses the word "language_de". If the game runs in another language, the
        // word "lang_de" follows in brackets; if it runs in "de", nothing is added.
        if (lang != gLanguage->getNowLang()) line += text::of(" (", _T("lang_" + lang), ")");
        return {line};
    }

    // Null until build(), so refershUI() must not be called earlier.
    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<GuildPublicView, REMOVE_GUILD_PUBLIC_VIEW, SC_RECV_PUBLIC_GUILD_DATA>> row{
    ScreenTable::Common,
    36,
    {{.guildId = "2",
      .guildName = "Oaken Shield",
      .guildShortName = "OAK",
      .guildFlag = "BAN2",
      .uid = "u7",
      .leaderName = "Hedda",
      .serverId = 1,
      .power = "16000",
      .number = 1,
      .maxNumber = 30,
      .lang = "de",
      .moduleSet = 1,
      .outer_message = "We ask little and keep our word."}}};
