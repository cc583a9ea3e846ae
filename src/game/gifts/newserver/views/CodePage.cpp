/*
 * Builds the page with two fields for codes, one for gifts and one for the inviter, and passes
 * what is typed to the manager's matching request; a tab of the reward centre shows the same page.
 */
#include "game/gifts/newserver/views/CodePage.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/TextField.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Sends what has been typed, by the button or the return key. An empty field sends nothing.
void sendFrom(const Layout& row, void (*send)(const std::string& code)) {
    auto& field = row.part<TextField>("field");
    // One handler serves both the return key and the button. It holds the field by reference, so
    // the field must live as long as the button can be pressed.
    const auto sendTyped = [&field, send] {
        if (!field.text().empty()) send(field.text());
    };
    field.returned.connect(field.scope(), sendTyped);
    row.part<QVButton>("button").onClicked(sendTyped);
}

std::unique_ptr<Node> createPage(const RewardCentreRoom&) { return createCodeArea("giftCodes.layout"); }
const RewardCentreTabs::Entry tab{"GIFT_CODE", {"word_GIFT_CODE", createPage}};

}  // namespace

std::unique_ptr<Layout> createCodeArea(const char* layout) {
    auto page = Layout::load(layout);
    page->part<Sprite>("words").setPicture(gLanguage->resourceOf("gift_code_words_%s.png"));
    sendFrom(page->part<Layout>("gift"),
             [](const std::string& code) { gNewServerActivityMgr->exchangeCode(code); });
    // The inviter's code goes out through the same action as a gift code, told apart by a flag.
    sendFrom(page->part<Layout>("inviter"),
             [](const std::string& code) { gNewServerActivityMgr->invitations.bindFriend(code); });
    return page;
}
