#include "Stage.h"

#include "base/Text.h"
#include "engine/nodes/Animations.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"

#include <random>

namespace {

constexpr int sheets = 50;
constexpr int framesInSheet = 16;

class Battle {
public:
    Battle(Stage& stage) : field_(stage.scene().make<Node>()) {
        for (const std::string& sheet : stage.makeSheets("soldier", sheets, framesInSheet, 100, 100))
            animations_.push_back(
                std::make_shared<Animation>(Animation{.frames = framesOf(sheet, framesInSheet)}));
        const std::vector<Picture> bar = framesOf(stage.makeSheets("bar", 1, 2, 40, 5).front(), 2);
        for (int i = 0; i < 270; ++i) addFigure(i, bar);
        for (int i = 0; i < 140; ++i) addMissile();
        for (int i = 0; i < 72; ++i) addSkill(i);
        field_.every(0, [this] {
            for (Node* figure : figures_) figure->setOrder(int(1000 - figure->position().y));
        });
        field_.every(0.1f, [this] {
            for (int i = 0; i < 5; ++i) addNumber();
        });
    }

private:
    Vec2 somewhere() { return {float(random_() % 1136), float(random_() % 500)}; }

    Node& play(int animation) {
        auto& sprite = field_.make<Sprite>(animations_[animation % sheets]->frames.front());
        sprite.run(act::forever(act::play(animations_[animation % sheets])));
        return sprite;
    }

    void addFigure(int i, const std::vector<Picture>& bar) {
        Node& figure = play(i);
        figure.setPosition(somewhere());
        const Vec2 way{60, float(random_() % 40)};
        figure.run(act::forever(act::sequence({act::moveBy(2, way), act::moveBy(2, way * -1)})));
        figure.make<Sprite>(bar[0]).setPosition({50, 104});
        auto& health = figure.make<Bar>(bar[1]);
        health.setPosition({30, 101});
        health.setShare(float(i % 10) / 10);
        figures_.push_back(&figure);
    }

    void addMissile() {
        auto& missile = field_.make<Sprite>(animations_[0]->frames.front());
        missile.setScale(0.2f);
        missile.setOrder(2000);
        const Vec2 from = somewhere(), to = somewhere();
        missile.run(act::forever(act::sequence(
            {act::place(from), act::bezierTo(0.8f, from + Vec2{0, 200}, to + Vec2{0, 200}, to)})));
    }

    void addSkill(int i) {
        Node& skill = play(i * 7);
        skill.setPosition(somewhere());
        skill.setOrder(1500);
        static_cast<Sprite&>(skill).setBlend(Blend::Additive);
    }

    /// 50 at a time: each lives for a second.
    void addNumber() {
        auto& number = field_.make<Label>(LabelOptions{
            .text = Finished{text::of("-", random_() % 100000)}, .color = {255, 80, 40}, .outline = Color{}});
        number.setPosition(somewhere());
        number.setOrder(3000);
        number.run(
            act::sequence({act::together({act::moveBy(1, {0, 60}), act::scaleTo(1, 1.5f), act::fadeOut(1)}),
                           act::remove()}));
    }

    Node& field_;
    std::vector<std::shared_ptr<const Animation>> animations_;
    std::vector<Node*> figures_;
    std::minstd_rand random_;
};

/// 18 teams of 15 soldiers at once; most battles have 156 figures.
void battle(benchmark::State& state) {
    Stage stage(state);
    Battle battle(stage);
    for (auto _ : state) stage.frame();
}

}  // namespace

BENCHMARK(battle)->Apply(Stage::seconds<10>);
