#include "game/guild/views/TranslatableText.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/chat/ChatMessages.h"
#include "game/chat/SChatCommand.h"
#include "game/general/HManagerCommand.h"
#include "game/platform/ShieldMgr.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

void showTranslatable(Layout& cell, const std::string& msgId, const std::string& text) {
    cell.part<Label>("text").setText(Finished{text});
    const bool canTranslate = !gShieldMgr->isHideTranslateBtn();
    auto& button = cell.part<QVButton>("btnTranslate");
    button.setVisible(canTranslate);
    cell.part("translate").setVisible(canTranslate);

    const auto showTranslation = [&cell, msgId, text] {
        const auto* translation = _GPSC<SChatCommand>()->getTranslation(msgId);
        if (!translation || translation->source != text) return false;
        cell.part<Label>("translate").setText("translated_d");
        cell.part<Label>("text").setText(Finished{translation->content});
        return true;
    };
    button.onClicked([showTranslation, msgId, text] {
        if (!showTranslation()) _GPHP<HManagerProxy>()->wordTranslate(msgId, text, gLanguage->getNowLang());
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    gNotificationCenter->addEventListener<MSG_TRANSLATE>(cell.scope(),
                                                         [showTranslation, msgId](const auto& arrived) {
                                                             if (arrived.msgId == msgId) showTranslation();
                                                         });
}
