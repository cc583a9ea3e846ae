#pragma once

#include "base/Scope.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

/// A store reports a purchase when it likes: before anybody has logged in, twice in a row, or once more after
/// it was granted. Here each report waits until the player is in the city, and repeated ones are dropped.
///
/// A purchase goes by any text that no other purchase has. One that was not granted stays at the store, and
/// its next report is taken like the first.
class PurchaseInbox {
public:
    /// The purchase is under way as long as somebody holds this. The callback of its request does, so that it
    /// is free again however the request ends: refused, lost, or gone with the session.
    using Claim = std::shared_ptr<void>;
    using Deliver = std::function<void(const Claim&)>;

    PurchaseInbox();

    void take(const std::string& purchase, Deliver deliver);
    void setGranted(const std::string& purchase) { granted_.insert(purchase); }
    bool isUnderWay(const std::string& purchase) const;

private:
    std::vector<std::pair<Deliver, Claim>> waiting_;
    std::map<std::string, std::weak_ptr<void>> claims_;
    std::set<std::string> granted_;
    Scope::Watch player_;  ///< from the first sight of the city to the end of that login
    Scope scope_;
};
