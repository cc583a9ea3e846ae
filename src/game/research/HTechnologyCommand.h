#pragma once

#include "base/Signal.h"
#include "game/city/BuildingCommand.h"
#include "game/city/CityRecords.h"
#include "game/research/TechnologyActions.h"
#include "game/research/TechnologyMessages.h"
#include "net/http/HttpProxyBase.h"

/// What the player has researched, and what the institute is working on.
class HTechnologyCommand : public BuildingCommand {
public:
    struct Technology {
        std::map<std::string, AllTechnologyDataStruct> alreadyHaveTechnology;
        std::map<std::string, TechnolohyQueueDataStruct> technologyQueue;  ///< one at most
    };

    HTechnologyCommand();

    const Technology& getData() const { return data_; }

    /// A level counts from the start of its research; screens show `TechnologyMgr::shownLevel`.
    int levelOf(const std::string& tech_id) const;
    /// The running research; null while the institute rests.
    const TechnolohyQueueDataStruct* getResearch() const;
    /// The timer that counts a research down, in every scene. A city has one institute.
    static std::string getTimerID(const std::string& tech_id) { return "InsituteBuildingTech" + tech_id; }
    Signal<> changed;  ///< emitted when a research begins or ends

    void onRecvAllTechnologyData(const std::map<std::string, int>& tech);
    /// Somebody has hurried the research.
    void hurryResearch(double end_time);

    void handleMsg(const Reply<Get_All_Technology>& reply);
    void handleMsg(const Reply<Study_Technology>& reply);
    void handleMsg(const Reply<Study_Technology_At_Once>& reply);

private:
    /// What the institute works on, as a fresh city record tells it; without a technology it rests.
    void takeResearch();
    void beginResearch(const TechnolohyQueueDataStruct& research);
    void endResearch();
    /// Never lowers or counts up, so a list that has brought the level already does no harm.
    void reach(const TechnolohyQueueDataStruct& research);

    Technology data_;
};

class HTechnologyProxy : public HttpProxyBase<HTechnologyCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestAllTechnologyData() const;
    void requestStudyTechnology(const StudyTechnology& study) const;
    void requestImmediatelyStudyTechnology(const StudyTechnology& study) const;
};
