#pragma once

#include "game/lord/LordRecords.h"

#include <string>

class Layout;
class ListView;

/// The right side of the mount screen: what the mounts do, and how the lord comes by the next one.
class MountPanels {
public:
    explicit MountPanels(ListView& list) : list_(list) {}

    void showNormal(const LordMountDataStruct& mounts);
    /// `fillExchange` follows.
    void showSpecial(const LordMountDataStruct& mounts);
    /// There are more items for an advance than before.
    void showAdvanceItems(const LordMountDataStruct& mounts);
    /// Offers the special mount for its shards, or says that it is owned.
    void fillExchange(const std::string& ride, const LordMountDataStruct& mounts);

private:
    void start(const char* actions);

    ListView& list_;
    Layout* actions_ = nullptr;  ///< the last panel, with the buttons
    std::string offered_;        ///< the special mount that it offers
};
