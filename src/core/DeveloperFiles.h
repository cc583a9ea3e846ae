#pragma once

#include "base/Data.h"

#include <string>

// Diagnostic dumps for developers. The files are written to the writable folder.

/// The pictures and other files requested since `logFileInfo`, by name: how often, and from where.
Data usedFiles();
void saveTableDataToJsonFile(const std::string& file, const Data& table);
/// Logs the resource folders with their files and sizes.
void printFolderLog();
/// Appends a request or its answer to "debug/network.txt". Called while `ENABLE_NET_LOG` is on.
void logProxyURLToLocal(bool isRequest, const std::string& addressOrAnswer);
