/*
 * Declares the store for the ruler's data and the proxy that asks for it. A request returns
 * nothing; its answer arrives later at the handleMsg() overload for that reply type, which fills
 * part of one Kingdom record. Views wait for the notification and then read the record through
 * getData().
 */
#pragma once

#include "game/world/kingdom/KingActions.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// The ruler of the kingdom, and what he does for it.
class HKingCommand : public HCommandBase {
public:
    // The parts are filled independently, each by its own reply, so one may be loaded while
    // another is still empty.
    struct Kingdom {
        // Empty until the first reply with info, so test it before use.
        std::optional<WonderViewDataStruct> wonderViewData;
        // Empty before the first reading as well as when the notice itself is empty.
        std::string noticeMessage;
        // A list for each title, since several lords can hold the same one.
        std::map<std::string, std::vector<KingdomTitleDataStruct>> kingdomTiles;  ///< holders by title
        int selfTitleId = 0;  ///< the player's own; 1 is the ruler's
        std::map<int, KingdomGrantDataStruct> kingGrantData;
        std::map<std::string, KingEnchanceDataStruct> enchanceData;
        Thumbnail_Data::Answer thumbnailData;
    };

    // Refers to the live record, which later replies change. Do not keep iterators into its maps:
    // a new reading of titles or enhancements clears them.
    const Kingdom& getData() const { return data_; }
    int getSelfTitleId() const { return data_.selfTitleId; }
    /// Whether the player rules his kingdom. Only then the server takes what he writes.
    bool isKing() const { return data_.selfTitleId == 1; }
    // The only place that writes the id; the replies below leave it alone, so isKing() depends on
    // this call alone.
    void setSelfTitleId(const Data& id) { data_.selfTitleId = static_cast<int>(id.whole()); }

    void handleMsg(const Reply<Get_King_View>& reply);
    void handleMsg(const Reply<Read_King_Notice>& reply);
    void handleMsg(const Reply<Set_King_Notice>& reply);
    void handleMsg(const Reply<Read_King_Grant>& reply);
    void handleMsg(const Reply<Set_King_Grant>& reply);
    void handleMsg(const Reply<Get_King_Title>& reply);
    void handleMsg(const Reply<Set_King_Title>& reply);
    void handleMsg(const Reply<Cancle_King_Title>& reply);
    void handleMsg(const Reply<Read_King_Enhance>& reply);
    void handleMsg(const Reply<Set_King_Enhance>& reply);
    // Accepted without effect: the record stays as it is and no view is notified.
    void handleMsg(const Reply<King_Amnesty>&) {}
    void handleMsg(const Reply<Thumbnail_Data>& reply);
    void handleMsg(const Reply<Thumbnail_Set_Guild_Data>&) {}

private:
    Kingdom data_;
};

// Keeps no results itself, and its methods return none: whoever calls one has to wait for the
// notification that the command sends.
class HKingProxy : public HttpProxyBase<HKingCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestKingViewData(std::optional<int> wonderId, std::optional<int> k) const;
    void requestGetKingNotice(std::optional<int> k) const;
    void requestSetKingNotice(const std::string& msg) const;
    void requestReadKingGrant(std::optional<int> k) const;
    void requestKingGrant(int id, const std::string& uid) const;
    void requestKingTitle(std::optional<int> k) const;
    void requestSetKingTitle(const std::string& id, const std::string& uid) const;
    void requestKingCancleTitle(const std::string& id) const;
    void requestReadKingEnhance(std::optional<int> k) const;
    void requestSetKingEnhance(int k, const std::string& id) const;
    void requestAmnesty(std::optional<int> k) const;
    void requestThumbnailData() const;
    void requestThumbnailSetGuildData(int view) const;
};
