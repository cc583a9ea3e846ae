#include "Stage.h"

#include "base/Text.h"
#include "engine/drawing/Pictures.h"
#include "engine/nodes/Animations.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"

#include <random>

namespace {

/// 50 players whose avatars have five layers each, while the large sheets of others arrive.
void bossMap(benchmark::State& state) {
    Stage stage(state);
    std::vector<std::shared_ptr<const Animation>> layers;
    for (const std::string& sheet : stage.makeSheets("avatar", 10, 24, 120, 120))
        layers.push_back(std::make_shared<Animation>(Animation{.frames = framesOf(sheet, 24)}));
    const Picture shadow = framesOf(stage.makeSheets("shadow", 1, 1, 80, 30).front(), 1).front();

    std::minstd_rand random;
    for (int player = 0; player < 50; ++player) {
        Node& avatar = stage.scene().make<Node>();
        avatar.setPosition({float(random() % 1100), float(random() % 560)});
        avatar.run(act::forever(act::sequence({act::moveBy(3, {80, 0}), act::moveBy(3, {-80, 0})})));
        avatar.make<Sprite>(shadow);
        for (int layer = 0; layer < 5; ++layer) {
            const auto& animation = layers[random() % layers.size()];
            avatar.make<Sprite>(animation->frames.front()).run(act::forever(act::play(animation)));
        }
        for (int line = 0; line < 2 + player % 3; ++line)
            avatar
                .make<Label>(LabelOptions{.text = Finished{text::of("Lord ", player, " line ", line)},
                                          .size = 16,
                                          .outline = Color{}})
                .setPosition({-40, 70 + 20 * float(line)});
    }

    const std::vector<std::string> arriving = stage.makeSheets("mount", 6, 300, 100, 100);
    stage.scene().every(1, [&, next = std::size_t(0)]() mutable {
        if (next < arriving.size())
            engine().pictures().load(stage.scene().scope(), {arriving[next++]}, [](int, int) {});
    });
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(bossMap)->Apply(Stage::seconds<10>);
