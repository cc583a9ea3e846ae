/*
 * Paints maps with a road, whole or cell by cell, and two smaller pictures: a mound with a sign
 * and a ring of flames. For a map, the words of the wanted picture yield stops, rivers and a
 * coast, and the road is laid through the stops before the distant ones are dropped. Soil, plants
 * and mountains are then worked out from places on the whole map, so that water, road and stops
 * stay clear. Painting goes from the ground up: soil, litter, road, mountains, trees.
 */
#include "engine/standins/Lands.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"
#include "engine/standins/Scenery.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>

namespace {

constexpr Color deepWater{52, 104, 150}, shallowWater{104, 170, 196}, beach{214, 198, 150};
constexpr Color roadColor{212, 180, 130}, planks{150, 104, 62};
// Far enough to be out of play: a coast this far down leaves the map without sea.
constexpr float farAway = 10'000;

float lengthOf(Vec2 way) { return std::sqrt(way.x * way.x + way.y * way.y); }
// Also falls when `from` is the greater: from 150 to 30 it gives 0 at 150, 0.5 at 90 and 1 at 30.
// The two must differ.
float ramp(float value, float from, float to) { return std::clamp((value - from) / (to - from), 0.0f, 1.0f); }

/// A map with a road, or one cell of it. All places count from the top left of the whole map.
class Country {
public:
    explicit Country(Board& board) : board_(board), area_(board.box) {
        const std::vector<int> numbers = board.wanted.numbers();
        // The last number is the column and the one before it the row: 2 and 3 with a box of 500
        // by 400 start the cell at {1500, 800}.
        if (board.wanted.has("cells") && numbers.size() >= 2) {
            area_.x = float(numbers.back()) * area_.width;
            area_.y = float(numbers[numbers.size() - 2]) * area_.height;
            scale_ = 0.55f;
        }
        // Noise depends on this and the place on the map, so cells with the same first number
        // match at their edges.
        seed_ = board.wanted.firstNumber() % 97 * 13;
        readWords();
        layRoad();
        // Only after the road is laid, which needs the distant stops for its course. The soil goes
        // through the remaining ones for each point.
        std::erase_if(stops_, [this](const Stop& stop) { return !isNear(stop.at, 600); });
        // `nearestStop` needs at least one stop. A lone one, however distant, gives its land to
        // the whole picture.
        if (stops_.empty()) stops_.push_back({{-farAway, 0}, &landOf(board.wanted)});
    }

    void draw() {
        board_.sketch.cover([this](Vec2 p) { return soil(p + origin()); }, 2);
        scatterOver(area_, {26, 16, seed_}, [this](Vec2 foot, unsigned luck) { litter(foot, luck); });
        drawRoad();
        scatterOver(area_, {int(96 * scale_), 120, seed_},
                    [this](Vec2 foot, unsigned luck) { peak(foot, luck); });
        Clay clay(0.5f);
        scatterOver(area_, {int(46 * scale_), 80, seed_}, [&](Vec2 foot, unsigned luck) {
            const Vec2 p = foot + origin();
            // Woods thicken with the noise: up to 0.3 about 7 places in 100 get a tree, at 0.5
            // about 57, from 0.7 on all of them, if nothing else stands against it.
            if (float(luck % 100) > 100 * ramp(noise(p, 130), 0.3f, 0.7f) + 6) return;
            if (isMountainous(p) || !isFree(p, 26 * scale_, 70 * scale_)) return;
            grow(clay, board_.sketch, landAt(p), {foot, p.y, luck / 100, 0.85f * scale_});
        });
        clay.drawOn(board_.image, {0, 0, 0, 0});
    }

private:
    struct Stop {
        Vec2 at;
        const Land* land;
    };

    // A land's name holds for the stops after it, until another name comes. "120x340" is a stop,
    // "river200" adds a river around x = 200, and "coast900" puts the sea below y = 900; a later
    // coast replaces an earlier one.
    void readWords() {
        const Land* land = &landOf(board_.wanted);
        for (const std::string& word : board_.wanted.words) {
            int x = 0, y = 0;
            if (const Land* named = findLand(word)) land = named;
            if (std::sscanf(word.c_str(), "%5dx%5d", &x, &y) == 2)
                stops_.push_back({{float(x), float(y)}, land});
            if (std::sscanf(word.c_str(), "river%5d", &x) == 1) rivers_.push_back(float(x));
            if (std::sscanf(word.c_str(), "coast%5d", &y) == 1) coast_ = float(y);
        }
    }

    /// A smooth curve through the stops, as points a few pixels apart. Those far from the picture are left
    /// out.
    void layRoad() {
        // The first and last stop stand in for the neighbours they lack.
        const auto stop = [this](int i) {
            return stops_[std::size_t(std::clamp(i, 0, int(stops_.size()) - 1))].at;
        };
        for (int i = 0; i + 1 < int(stops_.size()); ++i) {
            const Vec2 from = stop(i), to = stop(i + 1);
            // Both handles at a stop follow the line between its neighbours, so the road passes
            // without a kink. For stops at x = 0, 100 and 200 the handles of the middle one lie at
            // 60 and 140.
            const Vec2 out = from + (to - stop(i - 1)) * 0.2f, in = to - (stop(i + 2) - from) * 0.2f;
            // A distance of 212 makes 43 steps. Two stops at the same place make none, so nothing
            // is divided by zero.
            const float steps = std::ceil(lengthOf(to - from) / 5);
            for (float step = 0; step < steps; ++step) {
                const float t = step / steps, u = 1 - t;
                const Vec2 p =
                    from * (u * u * u) + out * (3 * u * u * t) + in * (3 * u * t * t) + to * (t * t * t);
                if (isNear(p, 320)) road_.push_back(p);
            }
        }
    }

    Vec2 origin() const { return {area_.x, area_.y}; }
    bool isNear(Vec2 p, float margin) const { return inset(area_, -margin).contains(p); }
    float noise(Vec2 p, float size) const { return spots(p.x / size + float(seed_), 1.5f * p.y / size); }

    /// Borders between lands are frayed, so each is measured from a place a little aside.
    Vec2 frayed(Vec2 p) const {
        // The second noise is read 500 further on, so that the shifts in x and y don't run alike.
        return p + Vec2{noise(p, 70) - 0.5f, noise(p + Vec2{500, 0}, 70) - 0.5f} * 70;
    }
    const Stop& nearestStop(Vec2 p) const {
        return *std::ranges::min_element(stops_, {}, [p](const Stop& stop) { return lengthOf(stop.at - p); });
    }
    const Land& landAt(Vec2 p) const { return *nearestStop(frayed(p)).land; }

    /// How far a place lies within river or sea; below 0 on land.
    float wetness(Vec2 p) const {
        // The sea lies below the coast, whose line is shifted by a broad and a fine noise.
        float wet = p.y - coast_ + 60 * (noise(p, 190) - 0.5f) + 14 * (noise(p, 40) - 0.5f);
        for (const float river : rivers_) {
            const float middle = river + 20 * std::sin(p.y / 52 + river) + 9 * std::sin(p.y / 23);
            // Rivers widen downwards: at y = 350 with a noise of 0.5 the half width is 14.5, so a
            // place 10 from the middle lies 4.5 deep. Taking the greater value lets river and sea
            // run together.
            wet = std::max(wet, 7 + p.y / 70 + 5 * noise(p, 45) - std::abs(p.x - middle));
        }
        return wet;
    }

    Color soil(Vec2 p) const {
        const float height = 0.5f * noise(p, 170) + 0.3f * noise(p, 48) + 0.2f * noise(p, 11);
        const Vec2 aside = frayed(p);
        const float least = lengthOf(nearestStop(aside).at - aside);
        Color ground{};
        float weights = 0;
        for (const Stop& stop : stops_) {
            // The nearest stop weighs 1, one that is 35 further away 0.25, and one 70 or more
            // further nothing, so lands blend only near their borders.
            const float weight = std::pow(ramp(lengthOf(stop.at - aside), least + 70, least), 2.0f);
            if (weight == 0) continue;
            weights += weight;
            // Keeps a running average. The first share is 1 and wipes out the empty colour;
            // weights of 1 and 0.25 give the second land a share of 0.2.
            ground = mix(ground, mix(stop.land->low, stop.land->high, height), weight / weights);
        }
        const float slope = noise(p, 90) - noise(p + Vec2{5, 7}, 90);  // hills, lit from the upper left
        ground = slope < 0 ? lighter(ground, -slope * 0.5f) : darker(ground, slope * 0.7f);

        const float wet = wetness(p);
        const Color water = mix(shallowWater, deepWater, 0.8f * ramp(wet, 0, 45) + 0.2f * noise(p, 16));
        return mix(mix(ground, beach, 0.8f * ramp(wet, -9, -3)), water, ramp(wet, -1, 1));
    }

    /// Whether something so broad and tall may stand there without hiding road, water or a stop.
    bool isFree(Vec2 foot, float halfWidth, float height) const {
        // The broader the thing, the further from water: a half width of 20 needs more than 18 of
        // dry land.
        if (wetness(foot) > -8 - halfWidth / 2) return false;
        // Tested at the foot and at 0.7 of the height above it, because a tall thing hides what
        // lies behind it.
        for (const Vec2 p : {foot, foot - Vec2{0, height * 0.7f}}) {
            if (lengthOf(nearestStop(p).at - p) < 52 + halfWidth) return false;
            if (std::ranges::any_of(road_, [&](Vec2 step) { return lengthOf(step - p) < 12 + halfWidth; }))
                return false;
        }
        return true;
    }

    bool isMountainous(Vec2 p) const {
        const float rocky = landAt(p).growth == Growth::Crag ? 0.25f : 0;
        // Plain land needs a noise above 0.88, crags above 0.63. Towards the upper edge of the map
        // less is enough: from y = 30 upwards 0.33, or 0.08 for crags.
        return noise(p + Vec2{0, 900}, 210) + rocky + ramp(p.y, 150, 30) * 0.55f > 0.88f;
    }

    void litter(Vec2 foot, unsigned luck) {
        const Vec2 p = foot + origin();
        // Waves appear only well inside the water and plants only well away from it; the strip
        // between stays bare.
        const float wet = wetness(p);
        if (wet > 14 && luck % 4 == 0)
            board_.sketch.fill(shape::line(foot, foot + Vec2{11, 0}, 1.5f),
                               faded(Color{255, 255, 255}, 0.3f));
        if (wet > -10) return;
        if (luck % 5 == 0) tuft(board_.sketch, foot, faded(darker(landAt(p).low, 0.16f), 0.5f));
        if (luck % 11 != 1) return;
        for (const Vec2 petal : {Vec2{0, 0}, {6, 3}, {-3, 5}})
            board_.sketch.fill(shape::circle(foot + petal, 1.4f), faded(landAt(p).blossom, 0.8f));
    }

    /// Over water it is a bridge.
    void drawRoad() {
        // The root makes the road shrink less than trees do: a scale of 0.8 gives a radius of
        // about 11.6, and 0.55 still 9.6.
        const float radius = 13 * std::sqrt(scale_);
        // The whole verge comes first. Drawn point by point with the road, each dark rim would
        // cover the piece before it.
        for (const bool isVerge : {true, false})
            for (const Vec2 p : road_) {
                if (!isNear(p, 2 * radius)) continue;
                const bool isBridge = wetness(p) > -5;
                const Color color = isBridge ? planks : darker(roadColor, 0.1f * noise(p, 25));
                board_.sketch.fill(shape::circle(p - origin(), radius + (isVerge ? 2.5f : 0)),
                                   isVerge ? darker(color, isBridge ? 0.6f : 0.45f) : color, 1.5f);
            }
        for (const Vec2 p : road_) {
            const unsigned luck = scatter(int(p.x), int(p.y));
            // Shifts by at most 4 each way, times a sixth of the radius, which keeps the specks on
            // the road.
            const Vec2 aside = Vec2{float(luck % 9) - 4, float(luck / 9 % 9) - 4} * (radius / 6);
            if (luck % 4 == 0 && wetness(p) < -9)
                board_.sketch.fill(shape::ellipse(p + aside - origin(), {2, 1.3f}), darker(roadColor, 0.25f));
        }
    }

    void peak(Vec2 foot, unsigned luck) {
        const Vec2 p = foot + origin();
        // At a scale of 0.8 heights run from 56 to about 91. What remains of `luck` after this
        // choice goes on to `mountain`.
        const float height = float(70 + luck % 45) * scale_, half = height * 0.85f;
        if (!isMountainous(p) || !isFree(p, half * 0.7f, height)) return;
        mountain(board_.sketch, {foot, half, height, luck / 45, mix(landAt(p).low, {140, 132, 128}, 0.7f),
                                 soil(p), height > 85 * scale_});
    }

    Board& board_;
    Rect area_;
    float scale_ = 0.8f;  ///< of trees and mountains
    int seed_ = 0;
    std::vector<Stop> stops_;
    std::vector<Vec2> road_;
    std::vector<float> rivers_;
    float coast_ = farAway;
};

}  // namespace

namespace look {

void country(Board& board) { Country(board).draw(); }

// The sign is a square at the upper edge, and the mound is placed to hold its foot. In a height of
// 100 the sign reaches down to 76 and the mound to about 88; with "high" it is 50 and 58, which
// leaves room below.
void landmark(Board& board) {
    const float side = board.box.height * (board.wanted.has("high") ? 0.5f : 0.76f);
    const Vec2 foot{board.box.centre().x, side * 0.92f}, radii{side * 0.6f, side * 0.24f};
    const Shape mound = shape::ellipse(foot, radii);
    board.sketch.fill(mound.moved({0, 5}).grown(2), faded(palette::ink, 0.45f), 4);
    board.sketch.fill(mound.moved({0, 4}), darker(palette::sand, 0.45f));
    board.sketch.fill(mound,
                      Paint::vertical(foot.y - radii.y, palette::parchment, foot.y + radii.y, palette::sand));
    board.drawSign({foot.x - side / 2, 0, side, side}, palette::gold);
}

/// The ring is open at the back, where what it surrounds would hide it.
void blaze(Board& board) {
    constexpr int tongues = 9;
    constexpr Color colors[] = {{214, 62, 24}, {246, 146, 34}, {255, 232, 130}};
    const float turn = 2 * std::numbers::pi_v<float>, side = board.box.width;
    // Goes once around over all poses and is used only inside sine and cosine, so the last pose
    // leads back to the first.
    const float phase = turn * float(board.wanted.pose) / float(board.wanted.poses);
    for (int layer = 0; layer < 3; ++layer)
        for (int tongue = 0; tongue < tongues; ++tongue) {
            // Runs from -18 to 198 degrees, where 90 is the front, since y grows downwards.
            const float angle = turn * (0.6f * float(tongue) / (tongues - 1) - 0.05f),
                        own = phase + 2.4f * float(tongue);
            const Vec2 foot = Vec2{0.5f + 0.39f * std::cos(angle), 0.7f + 0.13f * std::sin(angle)} * side;
            const float size = side * (1 - 0.3f * float(layer)), radius = 0.075f * size;
            // Flames at the front are the lowest, 0.22 of the size against 0.42 at the sides
            // before they flicker, so they hide less of what they surround.
            const float height = size * (0.42f - 0.2f * std::sin(angle)) * (1 + 0.25f * std::sin(own));
            const Vec2 tip = foot + Vec2{radius * std::cos(own), -height};
            board.sketch.fill(shape::circle(foot, radius) +
                                  shape::polygon({foot - Vec2{radius, 0}, foot + Vec2{radius, 0}, tip}),
                              faded(colors[layer], 0.92f), 2);
        }
}

}  // namespace look
