#pragma once

#include "base/Undo.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"

#include <optional>
#include <string>

/// Small values of the client that the game server keeps for the player: by type and key, in the record
/// "clientData".
class ClientDataMgr : public ModuleBase {
public:
    void onLogin(const LoginData& login, Done done) override;

    /// Nothing when there is no such value.
    Data getData(const std::string& key, const std::string& type) const;
    /// The record changes when the server has the value.
    void setData(const std::string& key, const Data& value, const std::string& type);
    /// With fields of the caller's own. Without a key the value takes the place of the whole type, and
    /// without a type the record stays as it is. `undo` is held until the answer.
    void setDataEx(const Data& fields, const std::string& key, const Data& value, const std::string& type,
                   const std::optional<Undo>& undo = {});
    /// Without a key the whole type goes.
    void delData(const std::string& type, const std::string& key = {});

    /// The value travels with whatever request comes next. When that fails it is neither kept nor sent again.
    void setDataAtNextRequest(const std::string& key, const Data& value);
    void pushDataAtNextRequest(const std::string& key, const std::string& subkey, const Data& value);

private:
    void whenNextRequestSucceeds(std::function<void()> store);
};

inline constexpr Module<ClientDataMgr> gClientData;
