/*
 * Describes each mail request in a struct of its own: action names it to the server, the members
 * are what is sent, fields() packs them and Answer is what comes back. HEmailProxy fills a struct
 * and sends it, and HEmailCommand gets a Reply with the answer and, where it needs it, the request
 * as asked. Get_All_Email and Get_Email_Reward take their answers apart with a read() of their
 * own.
 */
#pragma once

#include "base/Text.h"
#include "core/tables/CommonEnums.h"
#include "game/mail/MailRecords.h"
#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

using MailIds = std::vector<std::string>;

struct Get_All_Email {
    static constexpr HttpProxyCode action{"GET_ALL_EMAIL"};
    // HEmailCommand leaves it unset in its own requests for the lists.
    std::optional<double> update_time;
    Data fields() const { return Data::map({{"update_time", update_time}}); }
    struct Answer {
        /// By their lists.
        std::optional<std::map<std::string, std::vector<AllSystemMailDataStruct>>> mail;
    };
    static Answer read(const Data& info);
};
struct Read_Email {
    static constexpr HttpProxyCode action{"READ_EMAIL"};
    std::string mail;
    int type = 0;
    Data fields() const { return Data::map({{"mail", mail}, {"type", type}}); }
    using Answer = AM_ReadDataStruct;
};
struct Look_Email {
    static constexpr HttpProxyCode action{"LOOK_EMAIL"};
    int start = 0, num = 0, type = 0;
    Data fields() const { return Data::map({{"start", start}, {"num", num}, {"type", type}}); }
    struct Answer {};
};

struct Get_Email_Reward {
    static constexpr HttpProxyCode action{"GET_EMAIL_REWARD"};
    std::string mail;
    int type = 0;
    Data fields() const { return Data::map({{"mail", mail}, {"type", type}}); }
    struct Answer {
        std::string mail;
        Data reward;  ///< counts by their codes
    };
    // The reply's "mail" is a list here, and the id is its entry at index 1.
    static Answer read(const Data& info) { return {info["mail"][1].text(), info["reward"]}; }
};
struct Get_Multi_Mail_Reward {
    static constexpr HttpProxyCode action{"GET_MULTI_MAIL_REWARD"};
    MailIds mail;
    // Ids a and b are sent as "a,b", so an id must not contain a comma.
    Data fields() const { return Data::map({{"mail", text::join(mail, ",")}}); }
    struct Answer {
        Data getreward_arr;  ///< counts by their codes
    };
};

/// Ids by the lists that the mails stand in.
using MailsByType = std::map<std::string, MailIds>;
struct Delete_Email {
    static constexpr HttpProxyCode action{"DELETE_EMAIL"};
    MailsByType mails;
    Data fields() const;
    struct Answer {};
};
struct Mark_Emails_Read {
    static constexpr HttpProxyCode action{"ALL_MAIL_ISREAD"};
    MailsByType mails;
    Data fields() const;
    struct Answer {};
};

struct Write_Email {
    static constexpr HttpProxyCode action{"WRITE_EMAIL"};
    // The braces give it the enum's zero value until a type is chosen.
    W_E_Type tp{};
    std::string title;
    std::string content;
    std::optional<std::string> fidk;     ///< who gets it
    std::optional<std::string> mail_id;  ///< the one that it answers
    Data fields() const;
    struct Answer {
        // Together with type, what HEmailCommand needs to ask for the written mail.
        std::string id;
        int type = 0;
    };
};
struct Collect_Email {
    static constexpr HttpProxyCode action{"COLLECT_EMAIL"};
    std::string mail;
    int type = 0;
    Data fields() const { return Data::map({{"type", type}, {"mail", mail}}); }
    struct Answer {};
};
