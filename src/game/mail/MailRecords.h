#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "game/mail/reports/ReportRecords.h"

#include <optional>
#include <string>
#include <vector>

// Mails as the server tells them. `readServerRecord<AM_ReadDataStruct>(data)` makes one. Times are seconds on
// its clock, sides are 1 for the attacker and 2 for the defender.

/// The lists that mails stand in.
struct MailType {
    enum { System = 0, Player = 1, Report = 6, Saved = 7 };
};

/// A text key and its arguments, as the server sends them; `MailTexts.h` makes texts of it. What players have
/// written stands in `key` as it is.
struct MailText {
    std::string key;
    std::vector<std::string> value;
};
/// A key can come as a list, whose first entry counts.
bool readValue(MailText& text, const Data& data, Reading& reading);

/// A mail as a list shows it.
struct AllSystemMailDataStruct {
    int type = 0;
    int smallType = 0;   ///< which kind of report or notice
    int sourceType = 0;  ///< of a saved mail that is opened: its own type, as `type` is 7 then
    int isRead = 0;
    std::string id;
    int haveAnnex = 0;  ///< 1 as long as its reward waits
    int count = 0;
    double time = 0;
    std::string uid = "0";
    MailText msnKey, msgKey, msdKey;
    MailText msmKey;  ///< of the content
};

/// The same in short, for notices of the game.
struct AM_SystemDataStruct {
    int type = 0;
    int smallType = 0;
    int isRead = 0;
    std::string id;
    int haveAnnex = 0;
    MailText msgKey;
    double time = 0;
};

// --- An opened mail

/// What two players write each other stands in one mail.
struct MailMessage {
    std::string sender;
    double date = 0;
    std::string content;
    std::string head, img;
};

/// Of the reports only the one is there that the mail brings.
struct AM_ReadDataStruct {
    int type = 0;
    int smallType = 0;
    int isRead = 0;
    std::string mail;  ///< its id
    double time = 0;
    Data param;
    std::optional<Amounts<double>> rewardList;
    int isGetReward = 0;  ///< 0 once the reward has been taken
    int map_type = 0;     ///< `TerrainType` of the place that a report is about
    int side = 0;         ///< the player's
    MailText mssKey, msgKey, msdKey;
    MailText conKey;  ///< of the content

    Data content_arr;                       ///< what a report or notice is made of
    std::string rewardKey;                  ///< what a gift is worth
    std::optional<Amounts<double>> payKey;  ///< what was bought
    std::vector<GatheringReport> collectKey;
    std::vector<TransportReport> transKey;
    std::optional<ScoutingReport> investigateKey;
    std::optional<ScoutedReport> invesKey;
    std::optional<BattleReport> battleReportContent;
    std::optional<ReportLosses> BattleFildKey;  ///< of an attack that has failed
    std::optional<HuntReport> CreepKey;

    // of mails from player to player
    std::string sender, sender_name, sender_gname;
    std::string receiver, receiver_name, receiver_gname;
    std::string head;
    std::vector<MailMessage> content;

    void completed();

private:
    bool isReport() const;  ///< saved mails may be either
    void readNotice();
    void readReport();
};
