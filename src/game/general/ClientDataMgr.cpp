/*
 * Keeps the player's client values in a local record that follows the server. Login fills the
 * record, and setData() and delData() change it only after the server has agreed. The two
 * AtNextRequest methods attach a value to the next request instead and wait for the ExtendData
 * event with its id. Data acts as a handle here: setting a value on a fetched part changes the
 * record itself.
 */
#include "game/general/ClientDataMgr.h"

#include "base/Log.h"
#include "core/LorwickConfig.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/player/LoginData.h"
#include "net/http/GameNetwork.h"

namespace {

const ModuleRow<ClientDataMgr> row{1, "clientDataMgr", "app.Mgr.ClientDataMgr", AtLogin::Yes};

constexpr const char* record = "clientData";

struct SetClientData {
    static constexpr auto action = "UserAction.setClientData";
    Data given;
    Data fields() const { return given; }
    struct Answer {};
};

struct DelClientData {
    static constexpr auto action = "UserAction.delClientData";
    std::string type, key;
    // An empty key is sent as an empty value, which stands for the whole type.
    Data fields() const { return Data::map({{"type", type}, {"key", key.empty() ? Data() : Data(key)}}); }
    struct Answer {};
};

/// The values of one type, made when there are none.
Data valuesOf(const std::string& type) {
    Data types = gUser->getModuleData(record);
    // Whatever is stored under the type but is no container gives way to an empty map.
    if (!types[type].isContainer()) types.set(type, Data::map());
    return types[type];
}

}  // namespace

void ClientDataMgr::onLogin(const LoginData& login, Done) {
    const Data section = login.sections["client_data"];
    // A login without this section still leaves an empty map, so that later answers have a record
    // to write to.
    gUser->updateModuleData(record, section ? section : Data::map());
}

Data ClientDataMgr::getData(const std::string& key, const std::string& type) const {
    return gUser->getModuleData(record)[type][key];
}

void ClientDataMgr::setData(const std::string& key, const Data& value, const std::string& type) {
    setDataEx(Data::map({{"key", key}, {"value", value}, {"type", type}}), key, value, type);
}

void ClientDataMgr::setDataEx(const Data& fields, const std::string& key, const Data& value,
                              const std::string& type, const std::optional<Undo>& undo) {
    // Captures copies, since the caller's references are gone when the answer comes. `held` isn't
    // read; it keeps the undo alive as long as this function.
    const auto store = [=, held = undo](const Reply<SetClientData>& reply) {
        if (!reply) return log::error("设置数据时服务器端返回错误", reply.msg);
        // Decided by the arguments and not by `fields`, which may hold something else.
        if (type.empty()) return;
        if (key.empty())
            gUser->getModuleData(record).set(type, value);
        else
            valuesOf(type).set(key, value);
    };
    gNetwork->request(scope(), SetClientData{fields}, store, {.mask = false});
}

void ClientDataMgr::delData(const std::string& type, const std::string& key) {
    const auto remove = [=](const Reply<DelClientData>& reply) {
        // Fetched when the answer arrives, so values stored in the meantime are covered too.
        Data values = gUser->getModuleData(record)[type];
        if (!reply || !values.isContainer()) return;
        if (key.empty())
            Data::map().updateTo(values);  // who is bound to it stays bound
        else
            values.set(key, {});
    };
    gNetwork->request(scope(), DelClientData{type, key}, remove, {.mask = false});
}

void ClientDataMgr::setDataAtNextRequest(const std::string& key, const Data& value) {
    // The value lands at the top level of the record, without a type, and "guide_id" is kept there
    // as "task".
    whenNextRequestSucceeds([key, value] {
        // A player without a lord has no record yet; his login will bring the value.
        if (Data values = gUser->getModuleData(record)) values.set(key == "guide_id" ? "task" : key, value);
    });
    gNetwork->setExtendData(key, value);
}

void ClientDataMgr::pushDataAtNextRequest(const std::string& key, const std::string& subkey,
                                          const Data& value) {
    whenNextRequestSucceeds([key, subkey, value] {
        // Unlike valuesOf(), this makes no container: if there is none under the key, the value
        // isn't kept locally.
        if (Data values = gUser->getModuleData(record)[key]; values.isContainer()) values.set(subkey, value);
    });
    gNetwork->pushExtendData(key, subkey, value);
}

void ClientDataMgr::whenNextRequestSucceeds(std::function<void()> store) {
    // The id is read now, so both callers must register before they hand over the value. Events
    // with other ids leave the listener in place; its own ends it, whether the request succeeded
    // or not.
    gEvent->addTaskListener<ExtendData>(
        scope(), [store = std::move(store), id = gNetwork->getExtendDataId()](const ExtendData& sent) {
            if (sent.id != id) return Listening::GoesOn;
            if (sent.response["msg"].text() == M_SUCCESS) store();
            return Listening::Ends;
        });
}
