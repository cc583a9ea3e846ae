#pragma once

#include "game/lord/mount/Riding.h"

#include <memory>
#include <string>

class Layout;

/// A mount in a list, from a layout of the list's own. Its name is the mount's id.
std::unique_ptr<Layout> createMountCell(const char* layout, const std::string& id,
                                        const std::string& picture);
void showMountState(Layout& cell, MountState state);
/// "Grey Wolf"; the name of a normal mount has its grade behind it.
Finished nameOfRide(const RideRow& ride);
