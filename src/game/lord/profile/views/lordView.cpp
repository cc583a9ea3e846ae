/*
 * Builds the lord's page of a profile from one ProfileLord record. lordView loads the layout, then
 * three helpers fill it in turn: the figure with name and level, the buttons, and the statistics
 * with the title. They share nothing but the page and the record. The callback closeProfile is
 * passed down to the guild button, whose click runs it.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/chat/InteractMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/guild/HGuildProxy.h"
#include "game/lord/profile/views/ProfilePages.h"
#include "game/lord/title/views/TitlePlate.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/KingdomTitleIcon.h"
#include "game/lord/views/LordLabels.h"
#include "game/lord/views/StatisticsList.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Only the officers of his own guild learn where a lord lives.
bool showsCoordinates(const ProfileLord& lord) {
    const auto& own = _GPHC<HGuildCommand>()->selfGuild();
    // Needs the same guild, member data with a status of Controller or above, and k, x and y all
    // set. own.data is tested before its status is read, and showFigure dereferences the three
    // coordinates relying on this check.
    return lord.gid == own.guildId && own.data && own.data->status >= G_M_Status::Controller && lord.k &&
           lord.x && lord.y;
}

void showFigure(Layout& page, const ProfileLord& lord) {
    page.part<Label>("labelName").setText(Finished{lord.name});
    page.part<Label>("labelLv").setText(_T("castle_tips14", "", lord.lv));
    if (showsCoordinates(lord))
        page.part<Label>("labelPlace")
            .setText(Finished{text::of("K:", *lord.k, " X:", *lord.x, " Y:", *lord.y)});
    addSwordNum(page.part("sword"), lord.sword);
    page.part("figure").make<FashionCell>(FashionOptions{lord.fashion, lord.weapon, lord.wing});
    if (lord.kingdom_title != 0) page.part("kingdomTitle").make<KingdomTitleIcon>(lord.kingdom_title);
}

void bindButtons(Layout& page, const ProfileLord& lord, std::function<void()> closeProfile) {
    page.part("btnGuild").setVisible(lord.gid.has_value());
    // Runs after the visibility is set, so that the box is arranged with the guild button already
    // shown or hidden.
    page.part<LayoutBox>("buttons").layOut();
    const std::string gid = lord.gid.value_or("");
    // The click handlers run long after this call, so they keep copies of the ids and the name
    // instead of a reference to the record.
    page.part<QVButton>("btnGuild").onClicked([gid, closeProfile = std::move(closeProfile)] {
        _GPHP<HGuildProxy>()->requestPublicMsg(gid);
        closeProfile();
    });
    page.part<QVButton>("btnMail").onClicked([uid = lord.uidk, name = lord.name] {
        _GSN(SHOW_SENDMAILVIEW{.uid = uid, .name = name, .source = G_M_V_Source::GMV_OpenInformation});
    });
    page.part<QVButton>("btnMore").onClicked([uid = lord.uidk, gid] { _GSN(SHOW_INTERACT_VIEW{uid, gid}); });
}

/// Without a title the list takes that room too.
void showStatistics(Layout& page, const ProfileLord& lord) {
    const bool hasTitle = !lord.title.empty();
    // Just the chosen list is made visible here; the other one stays as the layout has it.
    auto& list = page.part<ListView>(hasTitle ? "shortList" : "longList");
    list.setVisible(true);
    addStatistics(list, lord.stat);
    list.addRow(createListLine(list.size().width, Finished{"uid"}, {lord.uid}));
    list.scrollToTop();
    page.part("titleSection").setVisible(hasTitle);
    if (hasTitle) page.part("title").make<TitlePlate>(lord.title);
}

}  // namespace

std::unique_ptr<Node> checkLord::lordView(const ProfileLord& lord, std::function<void()> closeProfile) {
    auto page = Layout::load("checkLordPage.layout");
    showFigure(*page, lord);
    bindButtons(*page, lord, std::move(closeProfile));
    showStatistics(*page, lord);
    return page;
}
