/*
 * Shows the members of the own or another guild in four groups and offers what the player may do
 * with them. What is offered depends on opened_: isFull() allows dragging, removal and transfer,
 * and openType picks the button in each row. loadMembers() requests the records, and showMembers()
 * regroups them for the list and the drag's headers. Removal and changes of grade end in
 * showMembers() again, while a transfer closes the view. MemberDrag lies over the list and learns
 * of each row in createRow().
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildTables.h"
#include "game/guild/members/views/GuildMemberClass.h"
#include "game/guild/members/views/GuildMemberList.h"
#include "game/guild/members/views/older/MemberDrag.h"
#include "game/guild/members/views/older/MemberMenu.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildFrame.h"
#include "game/mail/SendMailMessages.h"
#include "ui/dialogs/QVCommonVertifyFrame.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/RulesView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <map>

namespace {

/// The groups of this screen. An elite stands among the members.
struct GradeGroup {
    G_M_Status status;
    const char* icon;
};
// The order here is the order of the groups on the screen and of the headers in the drag.
constexpr GradeGroup gradeGroups[] = {{G_M_Status::Leader, "guild_president_img.png"},
                                      {G_M_Status::DeputyLeader, "guild_vice_president_img.png"},
                                      {G_M_Status::Controller, "guild_manager_img.png"},
                                      {G_M_Status::Member, "guild_member_img.png"}};

// Counts characters rather than bytes, so a letter of several bytes is never cut in half. A name
// of 12 characters stays as it is; one of 13 becomes its first 12 and three dots.
std::string shortened(const std::string& name) {
    constexpr std::size_t most = 12;
    std::vector<std::string> letters = text::characters(name);
    if (letters.size() <= most) return name;
    letters.resize(most);
    return text::join(letters, "") + "...";
}

/// See `GuildMember`.
class OldGuildMemberView : public GuildFrame {
public:
    explicit OldGuildMemberView(GuildMember opened)
        : GuildFrame({.title = "guild_title_6", .hasBackground = false}), opened_(std::move(opened)) {}

private:
    bool isForAll() const override { return opened_.gid.has_value(); }
    // True only for the own guild opened for more than reading. The drag, the rules button, the
    // status text and the graver menu items depend on it.
    bool isFull() const { return !opened_.isReadOnly && !opened_.gid; }

    void createBase() override {
        Layout& page = content().add(Layout::load("oldGuildMember.layout"));
        Node& place = page.part("list");
        list_ = &place.make<GuildMemberList>(place.size(),
                                             [this](const auto& member) { return createRow(member); });
        // Must come before the first showMembers(), which writes the counts into the drag's
        // headers, and after list_ is set, which the drag refers to.
        if (isFull()) addDrag(place);
        // Empty groups with a count of 0 stand there until the reply comes, in place of members
        // stored earlier.
        showMembers(HGuildCommand::Members());
        loadMembers();
        if (opened_.onOpened) opened_.onOpened();
        page.part("btnRules").setVisible(isFull());
        page.part<QVButton>("btnRules").onClicked([] {
            showRules({.data = {"union_member_tips1", "union_member_tips2", "union_member_tips3"}});
        });
    }

    void loadMembers() {
        gGuildMgr->membership.getMemberList(opened_.gid, opened_.s_id, whileOpen([this] { showMembers(); }));
    }
    void showMembers() { showMembers(guild().membersData()); }

    // Takes the records by value, since the merge below changes them and the guild's data must
    // keep its elites apart.
    void showMembers(HGuildCommand::Members all) {
        all[G_M_Status::Member].merge(all[G_M_Status::Elite]);
        std::vector<GuildMemberList::Group> groups;
        for (const auto& [status, icon] : gradeGroups) {
            const GuildGrade& grade = guildGrade(status);
            auto members = inOrder(all[status]);
            std::string count = text::of(members.size());
            // The drag's header gets the bare count, for instance 3, before the seats are added
            // for the list, which then shows 3/5.
            if (drag_) targets_.at(status)->setTotalNum(count);
            // Ordinary members have no number of seats in their header.
            if (status != G_M_Status::Member) count += text::of("/", guildRules::getNumberByStatus(status));
            groups.push_back({"grade_" + grade.code(), icon, grade.name, count, std::move(members)});
        }
        list_->show(std::move(groups));
    }

    std::unique_ptr<Node> createRow(const GuildMemberDataStruct& member) {
        auto row = Layout::load("oldGuildMemberItem.layout");
        row->setName("member_" + member.uid);
        row->part("head").add(newHeroImg(member.img, member.head)).align(anchor::centre, {});
        row->part<Label>("heroName").setText(Finished{shortened(member.name)});
        row->part<Label>("powerValue").setText(_N(member.power));
        row->part<Label>("gradeValue").setText(_N(member.killNum));
        auto& status = row->part<Label>("statusDes");
        status.setVisible(isFull());
        // A member who is online keeps the text and colour from the layout; for others the time
        // since the last login is shown.
        if (member.isOnline != 1) {
            status.setText(Finished{changeTimeFormat(getServerTime() - member.lastLoginTime)});
            status.setColor(QVColor::ricewhite);
        }
        // The player's own row gets no button, nor does any row when the view was opened without a
        // type.
        if (opened_.openType && !guild().isOwn({.userId = member.uid})) showControl(*row, member);
        // The list creates its rows from builders, so each new node has to be registered here, or
        // it couldn't be picked up.
        if (drag_) drag_->addRow(*row, member);
        return row;
    }

    /// The three buttons for marches do nothing.
    void showControl(const Layout& row, const GuildMemberDataStruct& member) {
        // The numeric value of the open type is the index, so the order must follow that enum and
        // a new type needs an entry here.
        constexpr const char* parts[] = {"btnOther", "btnTransport", "btnHelp", "btnStation"};
        auto& button = row.part<QVButton>(parts[static_cast<int>(*opened_.openType)]);
        button.setVisible(true);
        // The closure copies the member, because the menu may be opened after the records were
        // regrouped.
        if (*opened_.openType == GuildMember::OpenType::Check)
            button.onClicked([this, &button, member] { openMenu(button, member); });
    }

    // --- What can be done about a member

    void openMenu(const Node& button, const GuildMemberDataStruct& member) {
        std::vector<MemberMenu::Item> items = {
            {"guild_member_look.png", "island_see", [member] { openLordProfile(member.uid); }},
            {"guild_member_email.png", "word_mail",
             [member] { _GSN(SHOW_SENDMAILVIEW{.uid = member.uid, .name = member.name}); }}};
        // May be empty, in which case both comparisons below fail and only looking and writing
        // remain.
        const auto own = guild().status();
        if (isFull() && own == G_M_Status::Leader && member.status != G_M_Status::Leader)
            items.push_back(
                {"guild_member_transfer.png", "word_transfer", [this, member] { askToTransfer(member); }});
        // The first comparison fails for an empty status, so own is read only when it has a value.
        // The last one demands a strictly lower grade: a deputy gets no item for removing another
        // deputy.
        if (isFull() && own >= G_M_Status::DeputyLeader && member.status < *own)
            items.push_back(
                {"guild_member_remove.png", "word_remove", [this, member] { askToExpel(member); }});
        constexpr float roomBelow = 120;
        // Measured in the list's own coordinates: a button at 80 is too near the lower edge, so
        // its menu opens upward; at 200 it opens downward.
        const bool isLow = list_->fromScreen(button.toScreen({})).y < roomBelow;
        add(std::make_unique<MemberMenu>(*this, button, items, isLow), 1);
    }

    void askToExpel(const GuildMemberDataStruct& member) {
        createMsgBox(scope(), {.text = "guild_tips17"}, [this, member](const MsgBoxAnswer& answer) {
            answer.close();
            // The box closes on either answer, but only a confirmation sends the request.
            if (answer.confirmed)
                gGuildMgr->membership.doKick(member.uid, whileOpen([this] { showMembers(); }));
        });
    }

    void askToTransfer(const GuildMemberDataStruct& member) {
        // The prompt is opened by the scene and not by this view, so it can outlive it; the weak
        // reference tells whether this is still usable.
        gSceneMgr->getScene().openView(TypedConfirmation{
            .prompt = "guild_downgradeYes",
            .answered = [this, alive = Weak<Node>(*this), member](bool typed) {
                if (alive && typed)
                    gGuildMgr->membership.doTransfer(member.uid, whileOpen([this] { onClose(); }));
            }});
    }

    void addDrag(Node& place) {
        drag_ =
            &place.make<MemberDrag>(*list_, [this](const GuildMemberDataStruct& member, G_M_Status grade) {
                // The list isn't changed at the drop itself. The member appears under the new
                // grade once the answer has come and the groups are built again.
                gGuildMgr->membership.setGrade(member.uid, grade, whileOpen([this] {
                                                   showMsg("guild_tips15");
                                                   showMembers();
                                               }));
            });
        // Elites have no header, so nobody can be dragged to that grade. An elite dropped on the
        // members' header does count as a change, since the two grades differ.
        for (const auto& [status, icon] : gradeGroups) {
            const GuildGrade& grade = guildGrade(status);
            auto header = std::make_unique<GuildMemberClass>(
                GuildMemberClass::Options{.icon = icon, .name = grade.name, .callback = [](bool) {}});
            header->setName("drop_" + grade.code());
            // The pointer is taken before the move; the drag owns the header from then on, and
            // targets_ only refers to it.
            targets_[status] = header.get();
            drag_->addTarget(std::move(header), status);
        }
    }

    const GuildMember opened_;
    GuildMemberList* list_ = nullptr;
    MemberDrag* drag_ = nullptr;                       ///< only where grades can be changed
    std::map<G_M_Status, GuildMemberClass*> targets_;  ///< of the drag
};

const ViewRow<OldGuildMemberView> row{"app.View.Guild.GuildMemberView",
                                      GuildMember{.openType = GuildMember::OpenType::Check}};

}  // namespace
