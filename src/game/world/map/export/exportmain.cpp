#include "game/world/map/export/Exporters.h"

#include <cstdio>

/// Draws the land of the world map anew.
int main(int argc, char** argv) {
    if (argc != 2) {
        std::fputs("draw-world ASSETS\n", stderr);
        return 2;
    }
    return resetAllTiledMapData(argv[1]) ? 0 : 1;
}
