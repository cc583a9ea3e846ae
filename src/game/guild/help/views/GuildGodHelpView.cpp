/*
 * Lists the guild's requests for help and shows the goddess, her level and the daily gold. The
 * screen holds no requests of its own: it reads them from the guild's command, and buttons send
 * orders through the proxy. Replies change the command, which sends `UPDATE_GUILD_HELP_VIEW`, and
 * the screen is drawn anew. A tick each second keeps the times current and asks for the guild
 * again when the daily reset has passed.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/guild/GoddessTable.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/help/views/GuildGodHelpCell.h"
#include "game/guild/help/views/GuildHelpParts.h"
#include "game/guild/views/GuildScreen.h"
#include "game/redtips/RedTips.h"
#include "game/vip/VipMgr.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/HarvestView.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Mediator.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>
#include <cmath>

namespace {

HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }
// The table has one row for each level, so its size is the highest level.
int maxLv() { return int(goddess.size()); }

void requestGoddessDesc() { _GSN(SHOW_GUILD_GOD_HELP_DESC_VIEW{goddessRules()}); }
void requestCoinDesc() { _GSN(SHOW_GUILD_GOD_HELP_DESC_VIEW{{_T("clan_function_45").text}, true}); }

}  // namespace

/// The requests of the guild's members, and the goddess who helps them too.
class GuildGodHelpView : public GuildScreen<SHOW_GUILD_GOD_HELP_VIEW> {
public:
    void refershUI() override {
        refershScroll();
        showGoddess(*page_);
        // Called at once, or the gold and the remaining time would wait up to a second for the
        // timer.
        tick();
    }

private:
    void build() override {
        page_ = &add(Layout::load("guildGodHelp.layout"));
        list_ = &addListIn(page_->part("list"), {0, 0.5f});
        onButton("btnClose", [this] { removeUI(); });
        onButton("btnGodRules", requestGoddessDesc);
        onButton("btnGoldRules", requestCoinDesc);
        onButton("btnLevelUp", [this] { raiseGoddess(); });
        // Not made with `onButton`: `showPay` plays a sound of its own, and the default click
        // would sound along with it.
        page_->part<QVButton>("btnHelpAll").onClicked([this] {
            _GPHP<HGuildProxy>()->requestHelpAll();
            showPay();
        });
        // What the command already holds may be old, so both are asked for on opening; the list's
        // reply redraws the screen.
        _GPHP<HGuildProxy>()->requestGuildHelpList();
        _GPHP<HGuildProxy>()->requestSelfInfo();
        every(1, [this] { tick(); });
    }

    void onButton(const char* name, std::function<void()> act) {
        page_->part<QVButton>(name).onClicked([act = std::move(act)] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            act();
        });
    }

    void refershScroll() {
        // Counts other members' requests, while the "noHelp" part looks at the whole list. With
        // just the player's own request in it, that part is hidden and the button for all is
        // disabled.
        const int others = guild().getHelpNums();
        gRedTips->guild.helpNums.set(others);
        page_->part("noHelp").setVisible(guild().getHelpList().empty());
        page_->part<QVButton>("btnHelpAll").setIsEnabled(others > 0);
        // The rows are built from nothing each time; without the clearing the old ones would stay
        // beside the new.
        list_->clearBindItem();
        // The player's own request gets an empty function and so no button. For the others the
        // handler keeps a copy of the request, because the command's list can be replaced while
        // the row is still there.
        for (const GuildHelpDataStruct& request : helpRequests())
            list_->addBindNode(request.getId(),
                               std::make_unique<GuildGodHelpCell>(
                                   request, guild().isOwn(request) ? std::function<void()>()
                                                                   : [this, request] { help(request); }));
        list_->layout(QVScrollList::Then::Stay);
    }

    void help(const GuildHelpDataStruct& request) {
        // The reward is played without waiting for the reply. If the server refuses, the command's
        // message brings the button back, but the picture has been shown.
        _GPHP<HGuildProxy>()->requestHelpOne(request.userId, request.type, request.idu);
        showPay();
    }

    /// The gold follows its sound.
    void showPay() {
        gMusic->playEffect("harvest_B11.mp3");
        after(0.5f, [this] {
            // A fixed number for the picture; no gold is added here. The middle is copied into the
            // function, as the harvest view belongs to the scene and not to this screen.
            constexpr double amount = 100;
            const Vec2 middle = engine().screen().at(anchor::centre);
            gSceneMgr->addTopView(std::make_unique<HarvestView>(
                "GROUP_GOLD", amount, [middle] { return middle; }, page_->part("goldIcon").screenPosition()));
        });
    }

    void tick() {
        const auto& god = guild().god();
        const double now = getServerTime();
        showDailyGold(*page_);
        // Once for each end: a server whose clock is behind would be asked every second.
        if (god.reset_time < now && god.reset_time != askedAt_) {
            // Remembers the end that was asked about. With a reset at 1000 the guild is asked for
            // at 1001, and not again while replies still say 1000; a later `reset_time` allows the
            // next question.
            askedAt_ = god.reset_time;
            _GPHP<HGuildProxy>()->requestSelfInfo();
        }
        // The upgrade is offered just to those who lead the guild, and not at the highest level,
        // which has no next one.
        showGoddessRest(*page_, guild().isLeading() && god.lv < maxLv());
    }

    void raiseGoddess() {
        constexpr int vipNeeded = 4;
        // The right to do it is tested before the VIP level, and both before the price is shown,
        // so nobody is asked to confirm what would be turned down here.
        if (!guild().isLeading()) return showMsg("goddess_operatingAuthority");
        if (gVipMgr->getVipLv() < vipNeeded) return showVipNeeded(vipNeeded);
        createMsgBox(contentScope(),
                     {.text = "castle_upgradeImm",
                      .type = MsgBoxType::eUseDiamond,
                      .prompt_key = "guild_godness_level_up",
                      .diamondNum = text::of(goddess[guild().god().lv].need_diamond)},
                     [](const MsgBoxAnswer& answer) {
                         // The order goes out only after a confirmation, but the box closes either
                         // way.
                         if (answer.confirmed) _GPHP<HGuildProxy>()->updateGodness();
                         answer.close();
                     });
    }

    void showVipNeeded(int level) {
        Layout& tip = add(Layout::load("MiniFrame1.layout"));
        tip.part<Label>("text").setText(_T("copy_tips11", level));
        // The handler belongs to a button inside the tip, so the reference lives as long as the
        // handler. Removing the tip has to stay the last step.
        tip.part<QVButton>("btnClose").onClicked([&tip] { tip.remove(); });
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    double askedAt_ = 0;  ///< the daily reset after which the guild was asked for
};

// `UPDATE_GUILD_HELP_VIEW` is the message by which the command's changes reach this screen;
// without it here the list would stay as it was when opened.
static const ScreenRow<Mediator<GuildGodHelpView, REMOVE_GUILD_GOD_HELP_VIEW, UPDATE_GUILD_HELP_VIEW>> row{
    ScreenTable::Common, 52};
