/*
 * Runs a dialog with two lists in one place, the ranking and a search's results, and a panel for
 * the chosen guild. Pages of the ranking are requested one after another and appended, while a new
 * search replaces the old results. The choice is kept as an id, and refresh() redraws highlights,
 * colours and panel from state() when the choice, the rows or the state change. The mode given at
 * opening decides what the two buttons do: join and found, or write to the leader and view the
 * members.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/joining/GuildJoiningMessages.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

namespace {

// The labels of a row that refresh() recolours; createRow() must find the same names in the
// layout.
constexpr const char* texts[] = {"label_Name", "label_Power", "label_Number", "langLabel"};

HGuildCommand& state() { return *_GPHC<HGuildCommand>(); }

std::string languageOf(const GuildRankDataStruct& guild) {
    const GuildLanguageRow* language = guildLanguages.find(guild.lang);
    return language ? language->name : "English";
}

}  // namespace

/// The older list of guilds: by their power, growing when it is pulled up, or what a search has found. The
/// chosen one stands beside it.
class GuildScrollView : public QVCommonFrame {
public:
    explicit GuildScrollView(GuildScroll options)
        : QVCommonFrame({.title = "word_gList", .style = FRAME_STYLE::eBig}), mode_(options.mode) {}

private:
    bool isToJoin() const { return mode_ == GuildScroll::Join; }

    void createBase() override {
        page_ = &content().add(Layout::load("guildScroll.layout"));
        // Both lists fill the same area, and showList() keeps one of them visible. They must exist
        // before the first refresh(), which walks through both.
        ranking_ = &addListIn(page_->part("list"), {0, 0.5f});
        results_ = &addListIn(page_->part("list"), {0, 0.5f});
        ranking_->pulled.connect(scope(), [this](QVScrollList::Page end) {
            if (end == QVScrollList::Page::Bottom) requestNext();
        });
        bindSearch();
        page_->part<QVButton>("btnAct").onClicked(
            [this] { isToJoin() ? applyJoinHandler() : writeToLeader(); });
        auto& second = page_->part<QVButton>("btnSecond");
        second.setText(isToJoin() ? "word_establish" : "word_viewMember");
        second.onClicked([this] { isToJoin() ? createGuildHandler() : showMembers(); });
        // The handlers depend on the mode. Outside Join the dialog closes when the player leaves
        // his guild. In Join it watches for his becoming a member, but only if he had no guild at
        // the opening; otherwise the first change would close it.
        state().changed.connect(scope(), [this] { refresh(); });
        if (!isToJoin()) state().left.connect(scope(), [this] { onClose(); });
        if (isToJoin() && !state().hasGuild()) state().changed.connect(scope(), [this] { closeForMember(); });
        showList(*ranking_);
        request(1);
    }

    /// Who has been let in by a leader stays, and is told when he wants to do something here.
    void closeForMember() {
        // An agreed player is kept here, and applyJoinHandler() and createGuildHandler() answer
        // him with guild_hJoinedAss.
        if (state().hasGuild() && !state().isAgreed()) onClose();
    }

    // --- The lists

    void request(int page) {
        gGuildMgr->membership.getGroupRanking(page, mode_, [this, me = scope().watch()](const auto& reply) {
            if (!me || !reply) return;
            // Must be read before the next line overwrites lastPage_. The first page alone chooses
            // its top row and, in Join mode, opens the teaser.
            const bool isFirst = lastPage_ == 0;
            lastPage_ = reply.answer.page;
            // `rows` is looked at again after add(), so the old count and the old last key are
            // copied out beforehand.
            const auto& rows = ranking_->getAllBindItems();
            const std::size_t before = rows.size();
            // back() needs a row, so this counts on an empty list not filling the view. The key is
            // empty while everything fits, and then there is no place to scroll back to.
            const std::string last = fillsView() ? rows.back().key : "";
            add(*ranking_, reply.answer.guilds, QVScrollList::Then::Stay);
            if (!last.empty()) ranking_->scrollToItem(last);
            if (isFirst && !rows.empty()) choose(rows.front().key);
            if (isFirst && isToJoin()) addTeaser(reply.answer.free == 1);
            // Short pages are followed up at once. If the view has room for 8 rows and page 1
            // brings 5, page 2 is requested without a pull. A page that added nothing new ends
            // this chain, and requestNext() ends it at the last page.
            if (rows.size() > before && !fillsView()) requestNext();
        });
    }
    void requestNext() {
        if (lastPage_ < state().rankData().totalPages) request(lastPage_ + 1);
    }
    /// Only then does the player see that there may be more to pull up.
    bool fillsView() const { return ranking_->content().size().height > ranking_->view().height; }

    /// A guild that has moved to another page meanwhile keeps its place.
    void add(QVScrollList& list, const std::vector<GuildRankDataStruct>& guilds, QVScrollList::Then then) {
        for (const GuildRankDataStruct& guild : guilds)
            if (!list.find(guild.guildId)) list.addBindNode(guild.guildId, createRow(guild));
        // The layout comes before request() measures the content in fillsView(). The refresh
        // follows because new rows have no highlight or colour of their own yet.
        list.layout(then);
        refresh();
    }

    // The texts are written once, here; refresh() later changes only a row's highlight and
    // colours. The tap handler copies the id, since `guild` belongs to the reply.
    std::unique_ptr<Node> createRow(const GuildRankDataStruct& guild) {
        auto row = Layout::load("guildItemLayout.layout");
        row->setName("guild_" + guild.guildId);
        row->part<Label>("label_Name").setText(Finished{guild.guildName});
        row->part<Label>("label_Power").setText(Finished{guild.power});
        row->part<Label>("label_Number").setText(Finished{text::of(guild.number, "/", guild.maxNumber)});
        row->part<Label>("langLabel").setText(Finished{languageOf(guild)});
        row->onTap([this, id = guild.guildId] { choose(id); });
        return row;
    }

    void showList(const QVScrollList& list) {
        ranking_->setVisible(&list == ranking_);
        results_->setVisible(&list == results_);
        // Drops the choice, so the panel does not go on showing a guild from the list that has
        // just been hidden.
        choose("");
    }

    void addTeaser(bool isFree) {
        if (isFree) gSceneMgr->getScene().openView(GuildFreeCreateTips{});
        gSceneMgr->getScene().openView(GuildJoinGoods{});
    }

    // --- Searching

    void bindSearch() {
        auto& field = page_->part<TextField>("text_search");
        // Captures the field by reference and is itself copied into two handlers; the field is a
        // part of the page that also holds the button.
        const auto showClear = [this, &field] { page_->part("btnClear").setVisible(!field.text().empty()); };
        field.changed.connect(scope(), showClear);
        // Returning with an empty field leads back to the ranking. With text in it nothing happens
        // here: a search starts from btnSearch.
        field.returned.connect(scope(), [this, &field] {
            if (field.text().empty()) showList(*ranking_);
        });
        page_->part<QVButton>("btnClear").onClicked([this, &field, showClear] {
            field.setText("");
            showClear();
            showList(*ranking_);
        });
        page_->part<QVButton>("btnSearch").onClicked([this, &field] {
            if (!field.text().empty()) search(field.text());
        });
    }

    void search(const std::string& text) {
        gGuildMgr->membership.search(text, [this, me = scope().watch()](const auto& reply) {
            if (!me) return;
            // The old results go first, because add() skips ids already in the list and would
            // otherwise mix two searches. showList() comes last and clears the choice.
            results_->clearBindItem();
            add(*results_, reply.answer, QVScrollList::Then::ShowTop);
            showList(*results_);
        });
    }

    // --- The chosen guild

    const GuildRankDataStruct* chosen() const { return state().findGuild(chosen_); }

    void choose(const std::string& id) {
        // An id, not a pointer, is kept: each refresh() looks the guild up again, so replaced data
        // cannot leave a stale row behind. An id that is not found counts as no choice.
        chosen_ = id;
        refresh();
    }

    void refresh() {
        constexpr Color usual{255, 229, 196}, applied{181, 80, 6};
        for (const QVScrollList* list : {ranking_, results_})
            for (const auto& [key, value, node] : list->getAllBindItems()) {
                // The cast holds because the rows of both lists come from createRow(), which
                // returns a Layout.
                const auto& row = static_cast<const Layout&>(*node);
                const GuildRankDataStruct* guild = state().findGuild(key);
                row.part("selectBgPic").setVisible(key == chosen_);
                // The results are all in the second colour. In the ranking only guilds with join 1
                // get it, and a row whose guild is no longer found falls back to the usual one.
                const bool isMarked = list == results_ || (guild && guild->join == 1);
                for (const char* text : texts) row.part<Label>(text).setColor(isMarked ? applied : usual);
            }

        const GuildRankDataStruct* guild = chosen();
        const auto show = [this](const char* part, const std::string& text) {
            page_->part<Label>(part).setText(Finished{text});
        };
        if (guild) page_->part<Sprite>("flag").setPicture(guildFlagPicture(guild->guildFlag));
        show("name", guild ? guild->guildName : "");
        show("leader", guild ? text::of(_TC("word_president"), " ", guild->leaderName) : "");
        show("id", guild ? text::of(_TC("word_gId"), " ", guild->guildId) : "");
        auto& button = page_->part<QVButton>("btnAct");
        button.setText(actionFor(guild));
        // Without a choice the button stays enabled, so that a tap in Join mode can ask for one. A
        // guild with 50 of 50 members disables it, one with 49 does not.
        button.setIsEnabled(!guild || guild->number < guild->maxNumber);
    }

    // Has to stay in step with what btnAct does: join 1 reads "withdraw" because
    // applyJoinHandler() then cancels, and outside Join mode the button writes to the leader.
    const char* actionFor(const GuildRankDataStruct* guild) const {
        if (!guild) return "word_apply";
        if (!isToJoin()) return "word_ContactLeader";
        return guild->join == 1 ? "word_withdraw" : guild->moduleSet == 0 ? "word_join" : "word_apply";
    }

    // --- What can be done about it

    void applyJoinHandler() {
        // The tests run in order: a missing choice is reported first, then an agreed player, and
        // only then does `join` decide between cancelling and joining.
        const GuildRankDataStruct* guild = chosen();
        if (!guild) return showMsg("guild_chooseAss");
        if (state().isAgreed()) return showMsg("guild_hJoinedAss");
        const auto& membership = gGuildMgr->membership;
        if (guild->join == 1) return membership.cancelJoin(guild->guildId, guild->serverId);
        // Only a pass of 1 opens the guild's view; a failed reply or another value opens nothing.
        // The callback captures nothing of this dialog, which may have been closed by the time the
        // reply comes.
        membership.joinGuild(guild->guildId, guild->serverId,
                             [](const auto& reply) { enterGuild(reply && reply.answer.pass == 1); });
    }

    void createGuildHandler() const {
        if (state().isAgreed()) return showMsg("guild_hJoinedAss");
        gSceneMgr->getScene().openView(CreateGuild{enterGuild});
    }

    // Static, so it can serve as CreateGuild's `done` and be called without this dialog.
    static void enterGuild(bool isMember) {
        if (isMember) gSceneMgr->getScene().openView(GuildMain{});
    }

    void writeToLeader() const {
        if (const auto* guild = chosen())
            _GSN(SHOW_SENDMAILVIEW{.uid = guild->uid, .name = guild->leaderName});
    }
    void showMembers() const {
        if (const auto* guild = chosen())
            gSceneMgr->getScene().openView(
                GuildMember{.isReadOnly = true, .gid = guild->guildId, .s_id = guild->serverId});
    }

    const GuildScroll::Mode mode_;
    Layout* page_ = nullptr;
    QVScrollList *ranking_ = nullptr, *results_ = nullptr;
    // Stays 0 until the first reply, by which request() recognises the first page.
    int lastPage_ = 0;    ///< of the ranking, as far as it is in the list
    std::string chosen_;  ///< the id of a guild; empty without a choice
};

static const ViewRow<GuildScrollView> row{"app.View.Guild.GuildScrollView", GuildScroll{}};
