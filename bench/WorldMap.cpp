#include "Stage.h"

#include "engine/nodes/Sprite.h"

#include <array>
#include <chrono>
#include <cmath>
#include <random>

namespace {

constexpr int columns = 12;
constexpr int rows = 15;
constexpr int layers = 45;
constexpr int kinds = 40;
constexpr Size tile{254, 128};

/// The map as its view handles it: cells that leave on one side come back on the other with sprites from a
/// pool, and what the pool holds stays hidden where it was.
class Map {
public:
    Map(Node& scene, const std::vector<std::string>& sheets, int parked) : ground_(scene.make<Node>()) {
        for (const std::string& sheet : sheets)
            for (const Picture& picture : framesOf(sheet, kinds / int(sheets.size())))
                pictures_.push_back(picture);
        for (int layer = 0; layer < layers; ++layer) layers_.push_back(&ground_.make<Node>());
        for (int i = 0; i < parked; ++i) park(newSprite(i % kinds));
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) fill(column, row);
    }

    void scroll(Vec2 way) {
        offset_ += way;
        ground_.setPosition(offset_);
        const int column = int(std::floor(-offset_.x / tile.width));
        const int row = int(std::floor(-offset_.y / tile.height));
        for (; firstColumn_ != column; firstColumn_ += column > firstColumn_ ? 1 : -1)
            for (int i = 0; i < rows; ++i)
                fill(column > firstColumn_ ? firstColumn_ + columns : firstColumn_ - 1, firstRow_ + i);
        for (; firstRow_ != row; firstRow_ += row > firstRow_ ? 1 : -1)
            for (int i = 0; i < columns; ++i)
                fill(firstColumn_ + i, row > firstRow_ ? firstRow_ + rows : firstRow_ - 1);
    }

    double slowestCell() const { return slowestCell_; }

private:
    struct Piece {
        Sprite* sprite;
        int kind;
    };

    Piece newSprite(int kind) { return {&layers_[kind % layers]->make<Sprite>(pictures_[kind]), kind}; }

    void park(Piece piece) {
        piece.sprite->setVisible(false);
        pool_[piece.kind].push_back(piece.sprite);
    }

    void fill(int column, int row) {
        const auto start = std::chrono::steady_clock::now();
        auto& cell = cells_[(row % rows + rows) % rows * columns + (column % columns + columns) % columns];
        for (const Piece piece : cell) park(piece);
        cell.clear();
        for (unsigned count = random_() % 10 + 1; count > 0; --count) {
            const int kind = int(random_() % kinds);
            Piece piece{nullptr, kind};
            if (auto& parked = pool_[kind]; !parked.empty()) {
                piece.sprite = parked.back();
                parked.pop_back();
            } else {
                piece = newSprite(kind);
            }
            piece.sprite->setVisible(true);
            piece.sprite->setPosition({(column + row % 2 * 0.5f) * tile.width, row * tile.height});
            cell.push_back(piece);
        }
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - start;
        slowestCell_ = std::max(slowestCell_, took.count());
    }

    Node& ground_;
    std::vector<Node*> layers_;
    std::vector<Picture> pictures_;
    std::array<std::vector<Piece>, rows * columns> cells_;
    std::array<std::vector<Sprite*>, kinds> pool_;
    Vec2 offset_;
    int firstColumn_ = 0;
    int firstRow_ = 0;
    double slowestCell_ = 0;
    std::minstd_rand random_;
};

/// Flings of one screen width a second, to the side and then up or down. The number is that of parked
/// sprites.
void worldMap(benchmark::State& state) {
    Stage stage(state);
    Map map(stage.scene(), stage.makeSheets("tile", 4, kinds / 4, int(tile.width), int(tile.height)),
            int(state.range(0)));
    int frame = 0;
    stage.scene().every(0, [&] {
        const int direction = frame++ / 60 % 4;
        const float way = engine().screen().width / 30;
        map.scroll(std::array<Vec2, 4>{{{-way, 0}, {0, -way}, {way, 0}, {0, way}}}[direction]);
    });
    for (auto _ : state) stage.frame();
    state.counters["cell_worst"] = map.slowestCell();
}

}  // namespace

BENCHMARK(worldMap)->Arg(0)->Arg(5000)->Apply(Stage::seconds<10>);
