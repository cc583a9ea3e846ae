#pragma once

/// While parts of the game's files are missing, opens their download in the place of a screen whose pictures
/// come with them. False when all are there:
///
///     if (!openPackageDownload()) gLordMgr->openView(CheckLord{uid});
bool openPackageDownload();
