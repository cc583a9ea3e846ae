/*
 * Builds the cells of mount lists, marks how far the lord is from each mount and puts together the
 * names shown for them.
 */
#include "game/lord/mount/views/MountCell.h"

#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"

std::unique_ptr<Layout> createMountCell(const char* layout, const std::string& id,
                                        const std::string& picture) {
    auto cell = Layout::load(layout);
    // The mounts screen finds a row again by this name.
    cell->setName(id);
    cell->part<Sprite>("icon").setPicture(picture);
    return cell;
}

void showMountState(Layout& cell, MountState state) {
    const bool isOwned = state == MountState::Owned;
    cell.part("lock").setVisible(state == MountState::Locked);
    // The next mount and a locked one share these; only the caption's words and the lock tell them
    // apart.
    for (const char* remark : {"band", "caption"}) cell.part(remark).setVisible(!isOwned);
    cell.part<Label>("caption").setText(state == MountState::Locked ? "word_locked" : "word_notActivated2");
    // A null shader takes the grey away again, so a cell can be marked anew when its state
    // changes.
    for (const char* picture : {"ground", "icon"})
        cell.part<Sprite>(picture).setShader(isOwned ? nullptr : Shader::grey());
}

Finished nameOfRide(const RideRow& ride) {
    const Finished name = _T("mount_name_" + ride.name);
    return ride.type == RideRow::Special ? name
                                         : Finished{name.text + " " + _TB("word_rank", ride.grade).text};
}
