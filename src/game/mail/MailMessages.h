#pragma once

#include <optional>
#include <string>

/// What tells the readers of mails apart. They take the mail itself from the mail command.
struct MailToRead {
    std::string id;
    int type = 0;  ///< 0 system, 1 player, 6 report, 7 saved by the player
    int smallType = 0;
    int sourceType = 0;  ///< of a saved mail: its type before
};

/// Opens the reader for a mail.
struct READ_MAIN_MAIL {
    MailToRead options;
};

struct SHOW_SYSTEMREWARDVIEW {
    MailToRead options;
};
struct SHOW_SYSTEMPAYVIEW {
    MailToRead options;
};
struct SHOW_SYSTEMMAILVIEW {
    MailToRead options;
};
struct SHOW_PERSONALMAILVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_FIGHTVICTORYVIEW {
    MailToRead options;
};
struct SHOW_MONSTERVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_FIGHTFILDVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_INVESTIGATEVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_COLLECTIONVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_TRANSPORTVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_INVESTIGATEDVIEW {
    MailToRead options;
};
struct SHOW_BATTLE_INVESTIGATEFILDVIEW {
    MailToRead options;
};

/// All mails.
struct SHOW_FRAMEVIEW {};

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
