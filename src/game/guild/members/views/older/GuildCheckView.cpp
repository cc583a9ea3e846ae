/*
 * Lists the applications to join the guild and lets an officer accept or refuse the ticked ones
 * together. The ticks live in selected_ as uids, not in the rows, so they survive each rebuild of
 * the list by showList(). Opening the view requests the applications; the reply decides whether
 * the list with its two buttons or the notice for an empty list is shown. decide() sends the
 * selection and afterwards drops the uids that are no longer among the applications.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/members/views/ApprovalBox.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <functional>
#include <set>
#include <vector>

namespace {

/// See `GuildCheck`.
class GuildCheckView : public GuildFrame {
public:
    GuildCheckView() : GuildFrame({.title = "word_examine"}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("guildCheckView.layout"));
        bindApproval(page_->part<CheckBox>("approval"), scope());
        page_->part<CheckBox>("selectAll").changed.connect(scope(), [this](bool isOn) {
            // Cleared in both cases: switching off ends with nobody selected, and switching on
            // starts from the current applications without leftovers.
            selected_.clear();
            if (isOn)
                for (const GuildApplyDataStruct& apply : guild().applyList()) selected_.insert(apply.uid);
            showList();
        });
        page_->part<QVButton>("btnAgree").onClicked([this] { decide(&GuildMembership::agreeJoin); });
        page_->part<QVButton>("btnRefuse").onClicked([this] { decide(&GuildMembership::refuseJoin); });
        page_->part<QVButton>("btnReturn").onClicked([this] { onClose(); });
        gGuildMgr->membership.getJoinList([this, alive = Weak<Node>(*this)](const auto& reply) {
            // The reply can arrive after the view has gone, so this check must come before any use
            // of its members.
            if (!alive) return;
            // A failed request is shown like an empty list.
            const bool hasAny = reply && !guild().applyList().empty();
            for (const char* part : {"btnAgree", "btnRefuse"}) page_->part(part).setVisible(hasAny);
            for (const char* part : {"nobody", "btnReturn"}) page_->part(part).setVisible(!hasAny);
            if (hasAny) showList();
        });
    }

    /// The newest applications first.
    void showList() {
        // A copy is sorted, which leaves the guild's own list in its order.
        std::vector<GuildApplyDataStruct> applies = guild().applyList();
        // Stable, so that applications with the same time keep their order from one rebuild to the
        // next.
        std::ranges::stable_sort(applies, std::greater(), &GuildApplyDataStruct::time);
        auto& list = page_->part<ListView>("list");
        list.removeRows();
        for (const GuildApplyDataStruct& apply : applies) list.addRow(createRow(apply));
    }

    std::unique_ptr<Node> createRow(const GuildApplyDataStruct& apply) {
        auto row = Layout::load("guildCheckLayout.layout");
        row->setName("apply_" + apply.uid);
        row->part("heroImg").add(newHeroImg(apply.img, apply.head)).align(anchor::centre, {});
        row->part<Label>("heroName").setText(Finished{apply.name});
        row->part<Label>("powerValue").setText(_N(apply.power));
        row->part<Label>("gradeValue").setText(Finished{text::of(_T("Lv_tips"), apply.lv)});
        auto& tick = row->part<CheckBox>("optionsDiag");
        // The references stay valid when the row is returned, since only the unique_ptr moves and
        // the layout stays where it is. The tick and the highlight are set together here so that
        // they can't disagree.
        const auto show = [&tick, &page = *row](bool isSelected) {
            tick.setChecked(isSelected);
            page.part("selectedBgPic").setVisible(isSelected);
        };
        // A rebuilt row takes its tick from selected_, which is why selecting all needs no more
        // than showList().
        show(selected_.contains(apply.uid));
        tick.changed.connect(scope(), [this, show, uid = apply.uid](bool isOn) {
            isOn ? void(selected_.insert(uid)) : void(selected_.erase(uid));
            show(isOn);
        });
        return row;
    }

    static bool hasApplied(const std::string& uid) {
        return std::ranges::count(guild().applyList(), uid, &GuildApplyDataStruct::uid) > 0;
    }

    /// Those about whom the server has decided leave the list.
    template <class Action>
    void decide(void (GuildMembership::*ask)(const std::vector<std::string>&, GuildAnswered<Action>) const) {
        // With nobody selected no request is sent.
        if (selected_.empty()) return;
        const std::vector<std::string> ids(selected_.begin(), selected_.end());
        (gGuildMgr->membership.*ask)(ids, whileOpen([this] {
                                         // With a and b selected and only b still among the
                                         // applications, a is erased and b stays ticked for
                                         // another try.
                                         std::erase_if(selected_, std::not_fn(hasApplied));
                                         showList();
                                     }));
    }

    Layout* page_ = nullptr;
    std::set<std::string> selected_;  ///< uids
};

const ViewRow<GuildCheckView> row{"app.View.Guild.GuildCheckView", GuildCheck{}};

}  // namespace
