#include "game/hero/HHerosCommand.h"

#include "core/player/LoginStep.h"
#include "core/tables/ServerRecord.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HHerosCommand, HHeroProxy> row{5};
const LoginStep step{LoginOrder::Heroes, "heroes", [](const Data& info) {
                         _GPHC<HHerosCommand>()->onReceiveHeroDataOnLogin(info["heroView"]);
                     }};

}  // namespace

template <>
Fields<Get_NPC_Formation::Answer> fieldsOf() {
    return {{"formation", &Get_NPC_Formation::Answer::formation}};
}

void HHerosCommand::onReceiveHeroDataOnLogin(const Data& heroView) {
    heroView["had"].each([&](std::string_view id, const Data& hero) {
        allHeros_[std::string(id)] = readServerRecord<HeroDataStruct>(hero);
        setMarching(std::string(id), hero["march"].whole() == 1);
    });
}

void HHerosCommand::addHero(const std::string& id, const HeroDataStruct& hero) {
    allHeros_[id] = hero;
    setMarching(id, false);
}

void HHerosCommand::setMarching(const std::string& id, bool isMarching) {
    (isMarching ? heroInCity_ : heroMarching_).erase(id);
    (isMarching ? heroMarching_ : heroInCity_).insert(id);
}

template <class Value>
void HHerosCommand::change(const std::string& id, Value HeroDataStruct::*member, Value value) {
    if (const auto hero = allHeros_.find(id); hero != allHeros_.end()) hero->second.*member = value;
}

void HHerosCommand::setHeroQuality(const std::string& id, int quality) {
    change(id, &HeroDataStruct::quality, quality);
}
void HHerosCommand::setLvByHeroId(const std::string& id, int lv) { change(id, &HeroDataStruct::lv, lv); }
void HHerosCommand::setStarByHeroId(const std::string& id, int star) {
    change(id, &HeroDataStruct::star, star);
}
void HHerosCommand::setMilitaryLvByHeroId(const std::string& id, int lv) {
    change(id, &HeroDataStruct::military_lv, lv);
}

void HHerosCommand::setNPCFormation(const Data& formation) {
    NPCFormation_ = formation.isContainer() ? formation.clone() : Data::map();
    _GSN(UPDATE_NPC_FORMATION{});
}

/// A refusal empties the formation.
void HHeroProxy::requestNPCFprmation() const {
    gNetwork->request(getCommand().scope(), Get_NPC_Formation{},
                      [&command = getCommand()](const auto& reply) { command.handleMsg(reply); });
}
