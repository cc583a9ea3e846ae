#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

// The mailbox as it was before: its own mails, which are told by kinds, and its own server actions.

struct OlderMailKind {
    enum { System = 0, Mail = 1, GuildWide = 2, Group = 3, Activity = 4, GM = 5 };
};

struct OlderMessage {
    std::string sender;  ///< a lord's uid, or "GM"
    double date = 0;
    std::string content;
};

/// A mail, or all that the player and somebody else have written each other.
struct OlderMail {
    std::string id;   ///< under which its list has it; of a conversation the other lord's uid
    std::string key;  ///< the server's own id
    int type = 0;     ///< `OlderMailKind`
    std::string fname, fimg, fhead;
    double date = 0;
    std::string preview;  ///< a text key, or what was written last
    std::vector<std::string> arr_pre;
    std::string content;
    std::vector<std::string> arr_con;
    int fn = 0;         ///< 0 while it is unread
    int reward_fn = 0;  ///< 1 while its reward waits
    std::string sender;
    std::string w;  ///< the server on which the other lord is
    std::optional<Amounts<double>> reward;
    std::vector<OlderMessage> con;

    bool isConversation() const {
        return type == OlderMailKind::Mail || type == OlderMailKind::GuildWide || type == OlderMailKind::GM;
    }
};
using OlderMails = std::map<std::string, OlderMail>;

struct MailFriend {
    std::string id, fname, head, fimg, w;
    int type = OlderMailKind::Mail;
};

// --- What the server is asked

struct GetAllOlderMail {
    static constexpr auto action = "MailAction.getAllMail";
    struct Answer {
        std::map<int, OlderMails> mail;  ///< by kind
    };
    static Answer read(const Data& info);
};
struct GetOlderMailInfo {
    static constexpr auto action = "MailAction.getMailInfo";
    int type = OlderMailKind::Mail;
    int start = 0, num = 0;
    Data fields() const { return Data::map({{"type", type}, {"start", start}, {"num", num}}); }
    struct Answer {
        int count = 0;
        OlderMails mail;
    };
    static Answer read(const Data& info);
};
struct ReadOlderMail {
    static constexpr auto action = "MailAction.readMail";
    std::string mail;
    int type = 0;
    Data fields() const { return Data::map({{"mail", mail}, {"type", type}}); }
    using Answer = OlderMail;
    static Answer read(const Data& info);
};
struct WriteOlderMail {
    static constexpr auto action = "MailAction.writeMail";
    std::string content;
    int type = OlderMailKind::Mail;
    std::string fid;
    Data fields() const { return Data::map({{"content", content}, {"type", type}, {"fid", fid}}); }
    using Answer = OlderMail;
    static Answer read(const Data& info);
};
struct DeleteOlderMail {
    static constexpr auto action = "MailAction.delMail";
    int type = 0;
    std::vector<std::string> mails;
    Data fields() const;
    struct Answer {};
};
struct TakeOlderReward {
    static constexpr auto action = "MailAction.getMailReward";
    std::string mail;
    int type = 0;
    Data fields() const { return Data::map({{"mail", mail}, {"type", type}}); }
    struct Answer {
        int reward_fn = 0;
        Data reward;  ///< counts by code
    };
    static Answer read(const Data& info) { return {int(info["reward_fn"].whole()), info["reward"]}; }
};
struct GetMailFriends {
    static constexpr auto action = "FriendAction.run";
    struct Answer {
        std::vector<MailFriend> friends_game;
    };
    static Answer read(const Data& info);
};
