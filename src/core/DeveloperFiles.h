#pragma once

#include "base/Data.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// Diagnostic dumps for developers. The files are written to the writable folder.

/// The pictures and other files requested since `logFileInfo`, by name: how often, and from where.
Data usedFiles();
void saveTableDataToJsonFile(const std::string& file, const Data& table);
/// All resource files by their paths below the resource folders, sorted, with their sizes in bytes.
std::vector<std::pair<std::string, std::uint64_t>> resourceSizes();
/// Logs the resource folders with their files and sizes.
void printFolderLog();
/// Appends a request or its answer to "debug/network.txt". Called while `ENABLE_NET_LOG` is on.
void logProxyURLToLocal(bool isRequest, const std::string& addressOrAnswer);
