#pragma once

#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

/// What follows when the gate has taken the login, or refused it.
class SLoginCommand : public SCommandBase {
public:
    SLoginCommand();

    bool loginIsSuccess() const { return loginIsSuccess_; }

private:
    void onReceiveLoginSuccessed();
    void onReceiveLoginFailued();

    bool loginIsSuccess_ = false;
};

class SLoginProxy : public ProxyBase<SLoginCommand> {
public:
    using ProxyBase::ProxyBase;
    void sendLogin() const;
};
