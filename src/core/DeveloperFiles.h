#pragma once

#include "base/Data.h"

#include <string>

// What developers have written down to look at. Files land in the writable folder.

/// Pictures and other files that were wanted since `logFileInfo`, by their names: how often, and from where.
Data usedFiles();
void saveTableDataToJsonFile(const std::string& file, const Data& table);
/// The folders of the resources with their files and sizes, into the log.
void printFolderLog();
/// A request or what came back, into "debug/network.txt". Called while `ENABLE_NET_LOG` is on.
void logProxyURLToLocal(bool isRequest, const std::string& addressOrAnswer);
