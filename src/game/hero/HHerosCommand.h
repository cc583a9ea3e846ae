#pragma once

#include "game/army/ArmyRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <set>
#include <string>

struct Get_NPC_Formation {
    static constexpr HttpProxyCode action{"Get_NPC_Formation"};
    struct Answer {
        Data formation;
    };
};

/// The player's heroes as marches see them: who is there, and who is out.
class HHerosCommand : public HCommandBase {
public:
    const std::map<std::string, HeroDataStruct>& allHeros() const { return allHeros_; }
    const std::set<std::string>& heroMarching() const { return heroMarching_; }
    const std::set<std::string>& heroInCity() const { return heroInCity_; }
    const Data& NPCFormation() const { return NPCFormation_; }

    void onReceiveHeroDataOnLogin(const Data& heroView);
    /// The hero manager calls it with every change of a hero. A new one is in the city.
    void setHero(const HeroDataStruct& hero);
    void setMarching(const std::string& id, bool isMarching);

    void setNPCFormation(const Data& formation);
    void handleMsg(const Reply<Get_NPC_Formation>& reply) { setNPCFormation(reply.answer.formation); }

private:
    std::map<std::string, HeroDataStruct> allHeros_;
    std::set<std::string> heroMarching_, heroInCity_;
    Data NPCFormation_ = Data::map();
};

class HHeroProxy : public HttpProxyBase<HHerosCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestNPCFprmation() const;
};
