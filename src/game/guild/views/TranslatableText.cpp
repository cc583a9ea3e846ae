/*
 * Puts a player's text into a list row and swaps in its translation on demand. A click shows a
 * translation that the chat command already holds, or else requests one; when MSG_TRANSLATE
 * reports the same message id, the row looks there again. Both texts go through the same routine,
 * which fits the row's height and has the lists around it lay themselves out anew.
 */
#include "game/guild/views/TranslatableText.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/general/HManagerCommand.h"
#include "game/platform/ShieldMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

void showText(Layout& row, const std::string& text, float leastHeight) {
    constexpr float belowText = 10;
    auto& label = row.part<Label>("text");
    label.setText(Finished{text});
    const Size size = row.size();
    // A label below the body's origin has a negative y: 100 high at -30, it needs 100 + 30 + 10 =
    // 140. The present height takes part too, so a shorter text doesn't shrink the row.
    const float height =
        std::max({size.height, leastHeight, label.size().height - label.position().y + belowText});
    Node& ground = row.part("bg");
    ground.setSize({ground.size().width, ground.size().height + height - size.height});
    // The body hangs from the top edge, so it has to move up as the row grows.
    row.part("body").setPosition({0, height});
    row.setSize({size.width, height});
    for (Node* parent = row.parent(); parent; parent = parent->parent())
        if (auto* list = dynamic_cast<ListView*>(parent)) list->layOut();
}

}  // namespace

void showTranslatable(Layout& row, const std::string& msgId, const std::string& text, float leastHeight) {
    showText(row, text, leastHeight);
    const bool canTranslate = !gShieldMgr->isHideTranslateBtn();
    auto& button = row.part<QVButton>("btnTranslate");
    button.setVisible(canTranslate);
    row.part("translate").setVisible(canTranslate);

    const auto showTranslation = [&row, msgId, text] {
        const auto* translation = _GPSC<SChatCommand>()->getTranslation(msgId);
        if (!translation || translation->source != text) return false;
        row.part<Label>("translate").setText("translated_d");
        showText(row, translation->content, 0);
        return true;
    };
    button.onClicked([showTranslation, msgId, text] {
        if (!showTranslation()) _GPHP<HManagerProxy>()->wordTranslate(msgId, text, gLanguage->getNowLang());
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    // The listener holds the row by reference, so it is bound to the row's scope.
    gNotificationCenter->addEventListener<MSG_TRANSLATE>(row.scope(),
                                                         [showTranslation, msgId](const auto& arrived) {
                                                             if (arrived.msgId == msgId) showTranslation();
                                                         });
}
