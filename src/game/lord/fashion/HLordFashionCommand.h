#pragma once

#include "game/lord/fashion/FashionActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// What the lord wears and what he rides.
class HLordFashionCommand : public HCommandBase {
public:
    /// Nothing before the login.
    std::optional<LordFashionDataStruct> getLordFashion() const;
    /// Nothing before the player has looked at his mounts.
    const std::optional<LordMountDataStruct>& getLordMount() const { return lordMount_; }

    void handleMsg(const Reply<Save_Fashion>& reply);
    void handleMsg(const Reply<Buy_Fashion>& reply);
    void handleMsg(const Reply<View_Mounts>& reply);
    void handleMsg(const Reply<Ride_Mount>& reply);
    void handleRefusal(const Reply<Ride_Mount>& reply);
    void handleMsg(const Reply<Advance_Mount>& reply);
    void handleMsg(const Reply<Exchange_Mount>& reply);

private:
    void ride(const std::string& mount_id);

    std::optional<LordMountDataStruct> lordMount_;
};

class HLordFashionProxy : public HttpProxyBase<HLordFashionCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void saveMassage(const FashionPieces& pieces) const;
    void buyMassage(const FashionPieces& pieces) const;
    void lordMountMassage() const;
    /// Any other type sends nothing.
    void nowLordMountMassage(int type, const std::string& mount_id = {}) const;
    void upOrder() const;
    void exchangeMassage(const std::string& mount_id) const;
};
