/*
 * Builds the list of help requests once, at opening, and afterwards only updates or removes its
 * rows. Each change of the guild's data runs refresh, which matches the rows with the current
 * requests by their id, while a timer renews the countdowns every second. Taps on a row, on "help
 * all" and on the goddess's upgrade go to the guild manager, and their effect on the list comes
 * back through the same change signal.
 */
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "game/guild/GoddessTable.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/guild/help/views/GuildGodHelpCell.h"
#include "game/guild/help/views/GuildHelpParts.h"
#include "game/guild/views/GuildFrame.h"
#include "game/vip/VipMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/RulesView.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// The older screen on which members help each other, with the way to the record of helps. Requests that
/// arrive meanwhile show at the next opening.
class GuildAssistView : public GuildFrame {
public:
    GuildAssistView() : GuildFrame({.title = "word_gHelp", .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("guildAssistView.layout"));
        list_ = &addListIn(page_->part("list"), {0, 0.5f});
        for (const GuildHelpDataStruct& request : helpRequests()) addRow(request);
        list_->layout();
        const bool isEmpty = guild().getHelpList().empty();
        page_->part("noHelp").setVisible(isEmpty);
        page_->part<QVButton>("btnHelpAll").setIsEnabled(!isEmpty);

        // The rules are put together at the tap, so they are read from the goddess table only when
        // someone asks for them.
        onButton("btnGodRules", [] {
            RulesOptions rules;
            for (const std::string& line : goddessRules()) rules.data.push_back(Finished{line});
            showRules(std::move(rules));
        });
        onButton("btnGoldRules", [] { showRules({.data = {"surprised"}}); });
        onButton("btnLevelUp", [this] { raiseGoddess(); });
        // A list with nothing but the player's own requests also leaves this button on, so the
        // count is checked again at the tap and a message takes the place of the request when it
        // is 0.
        onButton("btnHelpAll",
                 [] { guild().getHelpNums() > 0 ? gGuildMgr->help.helpAll() : showMsg("guild_help_tips1"); });
        onButton("btnRecord", [] { gSceneMgr->getScene().openView(GuildAssistLog{}); });
        // The signal is connected only after the list has been filled, and refresh needs both
        // page_ and list_ to be set.
        guild().changed.connect(scope(), [this] { refresh(); });
        every(1, [this] { showTimes(); });
        refresh();
    }

    void onButton(const char* name, std::function<void()> act) {
        page_->part<QVButton>(name).onClicked(std::move(act));
    }

    void addRow(const GuildHelpDataStruct& request) {
        // The request is captured by value, because the row and the guild's list can both change
        // before the tap.
        const auto help = [this, request] {
            // This is the way back for the row: it may offer help again unless a good reply calls
            // forget(). The row is looked up by its id and not kept as a pointer, since refresh
            // can remove it while the reply is under way.
            const Undo rest(scope(), [this, id = request.getId()] {
                if (const auto* row = list_->find(id)) static_cast<GuildGodHelpCell*>(row->node)->allowHelp();
            });
            gGuildMgr->help.helpOne(request.userId, request.type, request.idu, [rest](const auto& reply) {
                reply ? rest.forget() : showMsg("msg_code_220");
            });
        };
        // The count of helps at opening is stored with the row as its value; isDone compares it
        // with the current count later. An own request gets an empty function, as nobody helps
        // himself.
        list_->addBindNode(request.getId(),
                           std::make_unique<GuildGodHelpCell>(
                               request, guild().isOwn(request) ? std::function<void()>() : help),
                           request.beHelpedCount);
    }

    /// Whether others have given a member all the help he asked for since the screen was opened.
    static bool isDone(const GuildHelpDataStruct& request, const Data& helpsAtFirst) {
        // A request of 10 helps that stood at 7 at opening leaves the list when it reaches 10. One
        // that already stood at 10 stays, because its count hasn't grown since, and an own request
        // stays as long as the guild still lists it.
        return !guild().isOwn(request) && request.beHelpedCount >= request.max &&
               request.beHelpedCount > helpsAtFirst.whole();
    }

    /// Requests that need no more help leave the list.
    void refresh() {
        // This is a copy of the rows, so removing items inside the loop is possible, and its size
        // still tells afterwards whether any have gone.
        const auto rows = list_->getAllBindItems();
        for (const auto& [id, value, row] : rows) {
            const auto found = guild().getHelpList().find(id);
            if (found == guild().getHelpList().end() || isDone(found->second, value))
                list_->removeBindItem(id);
            else
                static_cast<GuildGodHelpCell*>(row)->showHelps(found->second);
        }
        // A new layout is needed only when rows have left. Stay keeps the player's place in the
        // list instead of jumping to its start.
        if (rows.size() != list_->getAllBindItems().size()) list_->layout(QVScrollList::Then::Stay);
        showGoddess(*page_);
        showTimes();
    }

    void showTimes() {
        showDailyGold(*page_);
        // The countdown is shown to everyone here, whatever the rank; raiseGoddess checks at the
        // tap who may raise her.
        showGoddessRest(*page_, true);
    }

    // The checks run from the cheapest refusal on: first the rank, then the VIP level together
    // with whether VIP is active now, and only then the question about the price. A player at VIP
    // level 5 whose VIP has run out is sent to the activation text as well.
    void raiseGoddess() {
        constexpr int vipNeeded = 5;
        if (!guild().isLeading()) return showMsg("goddess_operatingAuthority");
        const Data player = gUser->getUserInfo();
        if (player["vip_lv"].whole() < vipNeeded || !gVipMgr->checkVipEnabled())
            return void(createMsgBox({.text = _T("word_activationVip", vipNeeded)}));
        // The price stands in the row of the current level, unlike the experience in showGoddess,
        // which is taken from the next one.
        const std::string price = text::of(_T("word_D"), " ", goddess[guild().getGodLv()].need_diamond);
        createMsgBox(scope(),
                     {.text = _T("goddess_goddessCost", price), .prompt_key = "unionGod_upgrade_prompt_key"},
                     [](const MsgBoxAnswer& answer) {
                         answer.close();
                         // Closing the box any other way than by confirming sends nothing.
                         if (answer.confirmed) gGuildMgr->help.lvUpGodness();
                     });
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
};

static const ViewRow<GuildAssistView> row{"app.View.Guild.GuildAssistView", GuildAssist{}};
