#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/guild/GoddessTable.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/help/views/GuildGodHelpCell.h"
#include "game/guild/views/GuildScreen.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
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

constexpr float beforeHelp = 0.5f;  ///< seconds in which its sound is heard

HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }
int maxLv() { return int(goddess.size()); }

void requestGoddessDesc() {
    SHOW_GUILD_GOD_HELP_DESC_VIEW rules;
    for (int i = 1; i <= 5; ++i) rules.content.push_back(_T(text::of("goddess_tips", i)).text);
    for (int lv = 1; lv <= maxLv(); ++lv)
        rules.content.push_back(
            text::of("    ", _T("goddess_tips6", lv, goddess[lv].help_num, goddess[lv].time_reduce), "s"));
    _GSN(rules);
}

void requestCoinDesc() { _GSN(SHOW_GUILD_GOD_HELP_DESC_VIEW{{_T("clan_function_45").text}, true}); }

/// The player's own first, then who asked first.
std::vector<GuildHelpDataStruct> requests() {
    std::vector<GuildHelpDataStruct> list;
    for (const auto& [id, request] : guild().getHelpList()) list.push_back(request);
    std::ranges::stable_sort(list, {}, [](const GuildHelpDataStruct& request) {
        return std::pair(!guild().isOwn(request), request.startTime);
    });
    return list;
}

}  // namespace

/// The requests of the guild's members, and the goddess who helps them too.
class GuildGodHelpView : public GuildScreen<SHOW_GUILD_GOD_HELP_VIEW> {
public:
    void refershUI() override {
        refershScroll();
        refreshGodProgressBar();
        const auto& god = guild().god();
        showRate("goldBar", god.group_gold_cur, god.group_gold_max,
                 god.group_gold_max > 0 ? god.group_gold_cur / god.group_gold_max : 0);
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
        page_->part<QVButton>("btnHelpAll").onClicked([this] {
            _GPHP<HGuildProxy>()->requestHelpAll();
            gMusic->playEffect("harvest_B11.mp3");
            after(beforeHelp, [this] { flyGold(); });
        });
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
        const int others = guild().getHelpNums();
        gRedTips->guild.helpNums.set(others);
        page_->part("noHelp").setVisible(guild().getHelpList().empty());
        page_->part<QVButton>("btnHelpAll").setIsEnabled(others > 0);
        list_->clearBindItem();
        for (const GuildHelpDataStruct& request : requests())
            list_->addBindNode(request.getId(),
                               std::make_unique<GuildGodHelpCell>(
                                   request, guild().isOwn(request) ? std::function<void()>()
                                                                   : [this, request] { help(request); }));
        list_->layout(QVScrollList::Then::KeepOffset);
    }

    /// The row may be gone before the help is sent.
    void help(const GuildHelpDataStruct& request) {
        gMusic->playEffect("harvest_B11.mp3");
        after(beforeHelp, [this, request] {
            flyGold();
            _GPHP<HGuildProxy>()->requestHelpOne(request.userId, request.type, request.idu);
        });
    }

    void flyGold() {
        constexpr double amount = 100;
        const Vec2 middle = engine().screen().at(anchor::centre);
        gSceneMgr->addTopView(std::make_unique<HarvestView>(
            "GROUP_GOLD", amount, [middle] { return middle; }, page_->part("goldIcon").screenPosition()));
    }

    void refreshGodProgressBar() {
        const auto& god = guild().god();
        const GoddessRow& row = goddess[god.lv];
        const double need = goddess[god.lv + 1].exp_need;
        page_->part<Label>("level").setText(Finished{text::of(_T("Lv_tips"), god.lv)});
        page_->part<Label>("helpNumber")
            .setText(Finished{text::of(_T("goddess_helpNumber"), ": ", row.help_num)});
        page_->part<Label>("reductionTime")
            .setText(Finished{text::of(_T("goddess_reductionTime"), ": ", row.time_reduce, "s")});
        showRate("godBar", god.exp, need, need > 0 ? god.exp / need : 1);
    }

    void showRate(const char* part, double count, double total, double share) {
        auto& bar = page_->part<QVProgressBar>(part);
        bar.updateSale(float(share));
        bar.setRate(count, total);
    }

    void tick() {
        const auto& god = guild().god();
        const double now = getServerTime();
        page_->part<Label>("resetTime").setText(Finished{getTimeString(std::max(0.0, god.reset_time - now))});
        // Once for each end: a server whose clock is behind would be asked every second.
        if (god.reset_time < now && god.reset_time != askedAt_) {
            askedAt_ = god.reset_time;
            _GPHP<HGuildProxy>()->requestSelfInfo();
        }
        const bool canRaise = guild().isLeading() && god.lv < maxLv();
        const double rests = canRaise ? std::floor(god.cdTime - now) : 0;
        auto& button = page_->part<QVButton>("btnLevelUp");
        button.setIsEnabled(canRaise && rests <= 0);
        button.setText(rests > 0 ? Words(Finished{getTimeString(rests)}) : Words("word_upgrade"));
    }

    void raiseGoddess() {
        constexpr int vipNeeded = 4;
        if (!guild().isLeading()) return showMsg("goddess_operatingAuthority");
        if (gLordMgr->getLordVipLv() < vipNeeded) return showVipNeeded(vipNeeded);
        createMsgBox(contentScope(),
                     {.text = "castle_upgradeImm",
                      .type = MsgBoxType::eUseDiamond,
                      .prompt_key = "guild_godness_level_up",
                      .diamondNum = text::of(goddess[guild().god().lv].need_diamond)},
                     [](const MsgBoxAnswer& answer) {
                         if (answer.confirmed) _GPHP<HGuildProxy>()->updateGodness();
                         answer.close();
                     });
    }

    void showVipNeeded(int level) {
        Layout& tip = add(Layout::load("MiniFrame1.layout"));
        tip.part<Label>("text").setText(_T("copy_tips11", level));
        tip.part<QVButton>("btnClose").onClicked([&tip] { tip.remove(); });
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    double askedAt_ = 0;  ///< the daily reset after which the guild was asked for
};

static const ScreenRow<Mediator<GuildGodHelpView, REMOVE_GUILD_GOD_HELP_VIEW, UPDATE_GUILD_HELP_VIEW>> row{
    ScreenTable::Common, 52};
