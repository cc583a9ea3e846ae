#pragma once

#include "game/mail/MailRecords.h"

#include <optional>
#include <string>

struct SHOW_SYSTEMREWARDVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_SYSTEMPAYVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_SYSTEMMAILVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_PERSONALMAILVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_FIGHTVICTORYVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_MONSTERVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_FIGHTFILDVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_INVESTIGATEVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_COLLECTIONVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_TRANSPORTVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_INVESTIGATEDVIEW {
    AllSystemMailDataStruct options;
};
struct SHOW_BATTLE_INVESTIGATEFILDVIEW {
    AllSystemMailDataStruct options;
};

/// All mails.
struct SHOW_FRAMEVIEW {};

// --- The pages of that window
struct SHOW_MAILMAINVIEW {};
struct REMOVE_MAILMAINVIEW {};
struct SHOW_BATTLEMAILVIEW {};
struct REMOVE_BATTLEMAILVIEW {};
struct SHOW_PLAYERMAILVIEW {};
struct REMOVE_PLAYERMAILVIEW {};
struct SHOW_COLLECTMAILVIEW {};
struct REMOVE_COLLECTMAILVIEW {};
struct SHOW_GMVIEW {};
struct REMOVE_GMVIEW {};

// --- For the mail screens, which read the mails from the mail command
struct REFRESH_ALL_MAIL_VIEW {};
struct REFRESH_MAIL {};  ///< the one that the player reads is there
struct REFRESH_FRAMEVIEW {};
struct REFRESH_EMAIL_REWARD_STATE {
    std::optional<std::string> mailId;  ///< nothing: those of all mails were taken
};
struct REFRESH_EMAIL_ALL_SELECTED_STATE {};
/// One is no longer unread.
struct REDTIP_READ_MAIL {
    std::string mailId;
};
