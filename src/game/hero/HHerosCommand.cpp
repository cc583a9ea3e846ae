/*
 * Keeps the player's heroes with two sets of ids, those marching and those in the city, and the
 * last NPC formation received. Login fills in the heroes, later changes come through setHero, and
 * setMarching moves an id between the sets. The proxy requests the formation and hands the reply
 * to the command, which stores it and then sends a notification.
 */
#include "game/hero/HHerosCommand.h"

#include "core/player/LoginStep.h"
#include "core/tables/ServerRecord.h"
#include "game/hero/HeroTable.h"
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
        if (!heroes.find(id)) return;  // the hero manager logs it
        const auto record = readServerEntry<HeroDataStruct>(hero);
        if (!record) return;
        allHeros_[std::string(id)] = *record;
        setMarching(std::string(id), hero["march"].whole() == 1);
    });
}

void HHerosCommand::setHero(const HeroDataStruct& hero) {
    // True for a hero that wasn't there before. A known one stays in its set, since a change of
    // its record says nothing about marching.
    const bool isNew = allHeros_.insert_or_assign(hero.heroId, hero).second;
    if (isNew) setMarching(hero.heroId, false);
}

void HHerosCommand::setMarching(const std::string& id, bool isMarching) {
    (isMarching ? heroInCity_ : heroMarching_).erase(id);
    (isMarching ? heroMarching_ : heroInCity_).insert(id);
}

void HHerosCommand::setNPCFormation(const Data& formation) {
    // Anything but a container, such as the empty answer of a refusal, becomes an empty map, so
    // readers find a container.
    NPCFormation_ = formation.isContainer() ? formation.clone() : Data::map();
    _GSN(UPDATE_NPC_FORMATION{});
}

/// A refusal empties the formation.
void HHeroProxy::requestNPCFprmation() const {
    gNetwork->request(getCommand().scope(), Get_NPC_Formation{},
                      [&command = getCommand()](const auto& reply) { command.handleMsg(reply); });
}
