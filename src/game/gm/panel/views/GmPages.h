#pragma once

#include "game/gm/panel/GmGifts.h"

#include <memory>

class Node;

// The pages beside the tabs of `GMView`.

std::unique_ptr<Node> createGiftPage(GmPage page);
/// The files and pictures that were looked up, the most wanted first.
std::unique_ptr<Node> createUsagePage();
/// All resource files with their sizes.
std::unique_ptr<Node> createFolderPage();
/// Shows a typed text as art text, which stays on the panel when another page is chosen.
std::unique_ptr<Node> createArtTextPage(Node& panel);
