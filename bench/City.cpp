/*
 * Measures the frames of a scene in which a single node zooms without end while hundreds of
 * sprites below it change their colour. The zoom is one action on the parent, whereas the tint
 * starts an action on each sprite, so both kinds of change are in the figure.
 */
#include "Stage.h"

#include "engine/nodes/Sprite.h"

#include <random>

namespace {

/// 45 large tiles and 1,000 nodes on them, zoomed in and out, and tinted as a whole every two seconds.
void city(benchmark::State& state) {
    Stage stage(state);
    Node& city = stage.scene().make<Node>();
    std::vector<Node*> nodes;
    const std::vector<std::string> tiles = stage.makeSheets("ground", 45, 1, 510, 510);
    for (int i = 0; i < 45; ++i) {
        nodes.push_back(&city.make<Sprite>(framesOf(tiles[i], 1).front()));
        // Nine columns and five rows around the middle: tile 0 lies at (-2040, -1020) and tile 22
        // at the origin.
        nodes.back()->setPosition({float(i % 9 - 4) * 510, float(i / 9 - 2) * 510});
    }
    std::vector<std::vector<Picture>> buildings;
    for (const std::string& sheet : stage.makeSheets("building", 8, 9, 110, 110))
        buildings.push_back(framesOf(sheet, 9));
    std::minstd_rand random;
    for (int i = 0; i < 250; ++i) {
        Node& building = city.make<Node>();
        building.setPosition({float(random() % 4500) - 2250, float(random() % 2500) - 1250});
        for (int part = 0; part < 3; ++part) {
            nodes.push_back(&building.make<Sprite>(buildings[random() % 8][random() % 9]));
            nodes.back()->setPosition({float(part) * 30, float(part) * 20});
        }
    }

    city.setPosition({568, 320});
    city.run(act::forever(act::sequence({act::scaleTo(1.5f, 0.6f), act::scaleTo(1.5f, 1.5f)})));
    city.every(2, [&, night = false]() mutable {
        night = !night;
        // The list holds the sprites alone, 45 tiles and 750 parts, without the 250 nodes that
        // group them.
        for (Node* node : nodes) node->run(act::tintTo(0.1f, night ? Color{90, 90, 160} : Color{}));
    });
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(city)->Apply(Stage::seconds<10>);
