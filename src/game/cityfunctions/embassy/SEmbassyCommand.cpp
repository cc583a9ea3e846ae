/*
 * Keeps what the server pushes about other lords' forces in the city, and sends the requests to
 * tell of them or send them home. A push first updates the stored formations, the bound haveArmy
 * and the lord, and then REFERSH_EMBASSYDATA lets the screens read them.
 */
#include "game/cityfunctions/embassy/SEmbassyCommand.h"

#include "game/cityfunctions/CityFunctionMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const SocketRow<SEmbassyCommand, SEmbassyProxy> row{7};

constexpr const char* haveArmy = "haveArmy";

struct Ack_Embass_Data {
    static constexpr STPCODE code{"Ack_Embass_Data"};
    static constexpr auto needs = PushBody::Any;
    std::optional<FormationDataStruct> helpFormation, holdFormation;
    Data holdLord;
};

/// Nowhere is told as a place of zeros.
bool isPlace(const Data& lord) {
    // A single zero is enough: k = 1, x = 0 and y = 55 is no place either.
    return lord["k"].text() != "0" && lord["x"].text() != "0" && lord["y"].text() != "0";
}

}  // namespace

template <>
Fields<Ack_Embass_Data> fieldsOf() {
    return {{"helpFormation", &Ack_Embass_Data::helpFormation},
            {"holdFormation", &Ack_Embass_Data::holdFormation},
            {"holdLord", &Ack_Embass_Data::holdLord}};
}

SEmbassyCommand::SEmbassyCommand() {
    // Set before the first push, so whoever binds early finds a value.
    bindData_.set(haveArmy, false);
    on<Ack_Embass_Data>([this](const Ack_Embass_Data& push) {
        bool hasSoldiers = false;
        const auto take = [&](FormationDataStruct& mine, const std::optional<FormationDataStruct>& told) {
            // A formation left out of the push keeps its stored state, while one that is sent
            // empty replaces it.
            if (!told) return;
            mine = *told;
            hasSoldiers |= !mine.soldier.empty();
        };
        take(refinForceFormation_, push.helpFormation);
        take(stationFormation_, push.holdFormation);
        bindData_.set(haveArmy, hasSoldiers);
        if (push.holdLord.size() && isPlace(push.holdLord))
            stationLordData_ = readServerRecord<StationedLordDataStruct>(push.holdLord);
        // Sent last, so that a listener finds the formations and the lord of the same push.
        _GSN(REFERSH_EMBASSYDATA{});
    });
}

void SEmbassyProxy::requestEmbassyData() const { sendMsg({"Req_Embass_Data"}); }
bool SEmbassyProxy::requestRepatriate(Repatriate type) const {
    // The enum's number goes to the server as it is, so the values 1 and 2 must stay.
    return sendOrder({"Req_Repatriate_Embass_Data"}, Data::map({{"type", int(type)}}));
}
