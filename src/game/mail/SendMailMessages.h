#pragma once

#include "core/tables/CommonEnums.h"
#include "game/mail/MailRecords.h"

#include <optional>
#include <string>

/// A thread that the player answers: as its list shows it, and as it was last read.
struct MailThread {
    AllSystemMailDataStruct entry;
    AM_ReadDataStruct mail;
};

/// The screen on which the player writes a mail.
struct SHOW_SENDMAILVIEW {
    W_E_Type type = W_E_Type::Personal;
    std::string uid;  ///< of the player to whom it goes
    std::string name;
    std::optional<G_M_V_Source> source;
    std::optional<MailThread> thread;
};
struct REMOVE_SENDMAILVIEW {};
