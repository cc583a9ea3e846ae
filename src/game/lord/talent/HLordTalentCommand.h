/*
 * Declares the three talent requests with their answers, the command that stores what comes back,
 * and the proxy that sends them. Calls go out through the proxy, replies come in through the
 * handleMsg() overloads, and other code reads the result from the command's two getters. Nothing
 * is raised locally when a request is sent.
 */
#pragma once

#include "game/lord/LordRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <optional>
#include <string>

struct Get_All_Talent {
    static constexpr HttpProxyCode action{"GET_All_Talent_Data"};
    struct Answer {
        std::map<std::string, int> genius;  ///< levels
        int genius_point = 0;
    };
};
struct Study_Talent {
    static constexpr HttpProxyCode action{"Study_Talent"};
    std::string genius_id;
    int type = 0;         ///< the tree
    bool unlock = false;  ///< raises whatever a locked talent needs, instead of the talent itself
    bool max = false;     ///< as far as the points reach
    Data fields() const;
    struct Answer {
        int genius_point = 0;
    };
};
struct Reset_All_Talent {
    static constexpr HttpProxyCode action{"Reset_All_Talent"};
    int type = 1;  ///< 1 for an item, 2 for diamonds
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Study_Talent::Answer;
};

/// The lord's talents, and the points for more.
class HLordTalentCommand : public HCommandBase {
public:
    HLordTalentCommand();

    // Hands out the map itself, not a copy: later replies change it and a reset empties it. A
    // talent that isn't in it counts as level 0.
    const std::map<std::string, TalentDataStruct>& alreadyHaveTalent() const { return alreadyHaveTalent_; }
    int getLordTalentPoints() const { return geniusPoints_; }
    // Replaces the points, it doesn't add to them, and runs the talent check afterwards.
    void setLordTalentPoints(int points);

    void handleMsg(const Reply<Get_All_Talent>& reply);
    void handleMsg(const Reply<Study_Talent>& reply);
    void handleMsg(const Reply<Reset_All_Talent>& reply);

private:
    std::map<std::string, TalentDataStruct> alreadyHaveTalent_;
    int geniusPoints_ = 0;
};

class HLordTalentProxy : public HttpProxyBase<HLordTalentCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestAllTalent() const;
    // With unlock set, the request is about the talents that genius_id needs; max matters to
    // raising the talent itself.
    void requestStudyTalent(const std::string& genius_id, bool unlock, bool max = false) const;
    void requestResetAllTalent(int type) const;
};
