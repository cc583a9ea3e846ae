#pragma once

#include "game/mail/MailActions.h"
#include "game/mail/SendMailMessages.h"

#include <string>

/// A mail before the player has written it.
struct MailDraft {
    std::string recipient;  ///< as it is shown
    bool canEditTitle = true;
    Write_Email mail;  ///< with everything but the content
};

/// `ownKey` is the player's own uidk.
MailDraft draftFor(const SHOW_SENDMAILVIEW& open, const std::string& ownKey);
