#pragma once

#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

/// Handles the gate's answer to the login request.
class SLoginCommand : public SCommandBase {
public:
    SLoginCommand();

    /// On the present connection.
    bool loginIsSuccess() const { return loginIsSuccess_; }

private:
    void onReceiveLoginSuccessed();
    void onReceiveLoginFailued();

    bool loginIsSuccess_ = false;
    bool hasBeenThere_ = false;  ///< on an earlier connection
};

/// Whether the gate can be reached. If not, it says why and begins whatever is missing.
bool checkCanEnterWorld();

class SLoginProxy : public ProxyBase<SLoginCommand> {
public:
    using ProxyBase::ProxyBase;
    void sendLogin() const;
};
