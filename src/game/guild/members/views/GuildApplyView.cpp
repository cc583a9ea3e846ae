/*
 * Lists the applications that HGuildCommand holds and sends the leaders' answers for the marked
 * ones. Opening the screen asks the server for the list; the command stores the reply and sends
 * UPDATE_GUILD_APPLY_VIEW, and the rows are built anew. The tick in a row only adds its uid to
 * `selected_` or takes it out, and the two buttons send that set. Neither button changes the list
 * itself: the answer reaches the command, which asks for the list again.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/members/views/ApprovalBox.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildScreen.h"
#include "game/redtips/RedTips.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <set>
#include <vector>

/// Who wants to join the guild. Its leaders say yes or no to those whom they have marked.
class GuildApplyView : public GuildScreen<SHOW_GUILD_APPLY_VIEW> {
public:
    void refershUI() override {
        // The rows that showed these marks are about to go; if kept, the marks would be sent
        // without a tick to show for them.
        selected_.clear();
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        const auto& applies = guild().applyList();
        for (const GuildApplyDataStruct& apply : applies) list.addRow(createRow(apply));
        page_->part("nobody").setVisible(applies.empty());
    }

private:
    static HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

    void build() override {
        removeBgLayer();
        page_ = &add(Layout::load("examineNode.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        bindApproval(page_->part<CheckBox>("approval"), contentScope());
        page_->part<QVButton>("btnAgree").onClicked([this] {
            if (selected_.empty()) return;
            _GPHP<HGuildProxy>()->requestAgreeJoin(selected());
            _GSN(PLAY_LVUP_MUSIC{});
        });
        page_->part<QVButton>("btnRefuse").onClicked([this] {
            if (!selected_.empty()) _GPHP<HGuildProxy>()->requestRefuseApplyJoin(selected());
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        // A new list takes the marks away. Who has lost his guild or grade hears of 0, and may not ask.
        gNotificationCenter->addEventListener<REDTIP_GUILD_APPLY_NUMS>(contentScope(), [this](const auto&) {
            if (selected_.empty() && gRedTips->guild.applyNums.get() > 0)
                _GPHP<HGuildProxy>()->requestApplyJoinGuild();
        });
        // The reply comes later, so refershUI first shows what the command already knows.
        _GPHP<HGuildProxy>()->requestApplyJoinGuild();
        refershUI();
    }

    // The request wants a vector, while the set keeps each uid once.
    std::vector<std::string> selected() const { return {selected_.begin(), selected_.end()}; }

    std::unique_ptr<Node> createRow(const GuildApplyDataStruct& apply) {
        auto row = Layout::load("guildApplyCell.layout");
        row->setName("apply_" + apply.uid);
        row->part("head").add(newHeroImg(apply.img, apply.head)).align(anchor::centre, {});
        row->part<Label>("name").setText(Finished{apply.name});
        row->part<Label>("power").setText(_N(apply.power));
        row->part<Label>("kills").setText(_N(apply.killNum));
        constexpr float tapTolerance = 10;  // a longer way scrolls the list
        // The uid is copied into the handlers, since the application it comes from goes when the
        // command takes a new list.
        row->part("touch").onTap([uid = apply.uid] { openLordProfile(uid); }, tapTolerance);
        row->part<CheckBox>("select").changed.connect(contentScope(), [this, uid = apply.uid](bool isOn) {
            isOn ? void(selected_.insert(uid)) : void(selected_.erase(uid));
        });
        return row;
    }

    Layout* page_ = nullptr;
    std::set<std::string> selected_;  ///< uids
};

// Names the messages that close and refresh the screen; the one that opens it is the view's own
// template argument.
static const ScreenRow<Mediator<GuildApplyView, REMOVE_GUILD_APPLY_VIEW, UPDATE_GUILD_APPLY_VIEW>> row{
    ScreenTable::Common, 49};
