/*
 * Asks the updater whether a package is still missing and, if so, opens BigPackageMain over the
 * current scene.
 */
#include "game/update/MissingPackage.h"

#include "game/platform/PlatformMessages.h"
#include "game/update/Updater.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

bool openPackageDownload() {
    const bool isMissing = gUpdater->isNeedDownloadPackage();
    if (isMissing) gSceneMgr->getScene().openView(BigPackageMain{});
    return isMissing;
}
