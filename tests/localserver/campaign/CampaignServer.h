#pragma once

#include "base/Text.h"
#include "localserver/campaign/BattleReport.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

namespace localserver {

class CampaignServer : public LordServer {
public:
    using LordServer::LordServer;

    Data campaign() { return ask("AttackAction.dungeonView").info; }
    Data lord() { return state()["lord"]; }
    Data bag() { return state()["bagView"]["item_list"]; }
    Data owned() { return Data::list({bag(), state()["user_info"]["score"], lord()["power"]}).clone(); }

    void trainHeroes(int level, int rank) {
        for (Data hero : state()["heroView"]["had"].values()) {
            hero.set("lv", level);
            hero.set("military_lv", rank);
        }
    }

    /// Fights a normal stage.
    Data fight(const std::string& stage) {
        return fightBy(text::of(R"({"pk_type": 4, "type": 1, "index": ")", stage, "\"}"));
    }
    /// Fights the battle of these fields with the first preset under auto-fight, and reports it. `offered` is
    /// its record.
    Data fightBy(const std::string& fields) {
        const Answer offer = ask("AttackAction.attackPreInfo", fields);
        EXPECT_EQ(offer.msg, "success") << fields;
        return finish(offered = offer.info);
    }
    /// The same for a battle that has been offered.
    Data finish(const Data& record) { return ask("AttackAction.attack", writeJson(reportOf(record))).info; }

    Data offered;
};

}  // namespace localserver
