#pragma once

#include <string>

// What the server tells of the chat. `readServerRecord<ChatDataStruct>(data)` makes one.

struct ChatDataStruct {
    std::string msgId;
    int channel = 1;  ///< 1 world, 2 guild
    std::string content;
    std::string lang = "zh";  ///< of the content
    double time = 0;          ///< in milliseconds, on the server's clock
    std::string uid;
    std::string name, nickname;
    std::string head, img;
    std::string k;  ///< the author's kingdom
    std::string gid;
    std::string gSN, gFN;  ///< short and full name of his guild
    std::string vipActive = "0";
    int vipLv = 1;
    std::string title;
    std::string grade = "1";
};

/// Without a content nobody needs to hear of it.
struct MsgTranslateDataStruct {
    std::string msgId;
    std::string content;
    std::string source;  ///< the text that was translated
};

/// Somebody whose messages the player does not want to read.
struct BlackListPeopleMassageStruct {
    std::string uidk;
    std::string name, nikename;
    std::string head = "0";
    std::string img;
    int lv = 1;
    double sword = 0;
    double kill_num = 0;
    std::string k;
    int x = 0, y = 0;
};
