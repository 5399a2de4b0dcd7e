#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

#include "art/Scenery.h"

namespace {

constexpr float Round = 2 * std::numbers::pi_v<float>;

// The plane that fighters stand on, from its far edge to the picture's lower one.
struct Floor {
    const Land& land;
    float from;
    Color color;
    // What shows between its stones or lies in its hollows.
    Color under;

    float deep() const { return land.bottom() - from; }
    // How large things are so far down, as a part of what they are at the front.
    float size(float y) const { return std::clamp(deep() / 500, 0.45f, 1.0f) * (0.16f + 0.84f * near(y)); }
    float near(float y) const { return std::clamp((y - from) / deep(), 0.0f, 1.0f); }
};

// One layer of a ground. Its measures are those at the front, where things are largest.
struct Layer {
    std::string_view name;
    void (*lay)(const Floor&, const Layer&);
    // How high one thing is, and how many times as wide.
    float high, wide;
    // From 0, all alike, to 1, each its own.
    float uneven = 0;
    float corner = 0;
};

struct Row {
    float top, high;
    int count;
};

// Rows of things that fill the floor, each higher than the one behind it. A row goes round the picture.
std::vector<Row> rowsOf(const Floor& floor, const Layer& layer)
{
    std::vector<Row> rows;
    for (float y = floor.from; y < floor.land.bottom(); y += rows.back().high) {
        const float high = std::max(layer.high * floor.size(y), 3.0f);
        rows.push_back({y, high, std::max(int(std::lround(Land::Width / (high * layer.wide))), 2)});
    }
    return rows;
}

// What shows between stones, the less the further away.
void layBed(const Floor& floor)
{
    floor.land.band(floor.from, floor.land.bottom() + 2,
                    {mix(floor.under, lighter(floor.color, 0.2f), 0.7f), mix(floor.under, floor.color, 0.3f),
                     floor.under});
}

// Stones that lie equally far away, in three shades, with light on their upper left edges.
void layStones(const Floor& floor, float y, const std::vector<Path>& stones)
{
    std::array<Path, 3> shades;
    for (const Path& stone : stones) shades[size_t(floor.land.chance(0, 2.99f))].add(stone);
    const float edge = 2.4f * floor.size(y), near = floor.near(y), air = 0.3f * (1 - near);
    const Color colors[] = {floor.color, lighter(floor.color, 0.1f), shaded(floor.color, 0.07f)};
    for (size_t i = 0; i < shades.size(); ++i) {
        floor.land.fill(shades[i], lighter(colors[i], air + 0.3f * near));
        floor.land.fill(shades[i].moved({1, 0, 0, 1, edge, edge}), lighter(colors[i], air));
    }
}

void layBlocks(const Floor& floor, const Layer& layer)
{
    layBed(floor);
    for (const Row& row : rowsOf(floor, layer)) {
        const float wide = Land::Width / float(row.count), gap = std::min(row.high * 0.1f, 4.0f),
                    start = floor.land.chance(0, wide);
        std::vector<float> joints;
        for (int i = 0; i < row.count; ++i)
            joints.push_back(start + wide * (float(i) + layer.uneven * floor.land.chance(-0.5f, 0.5f)));
        joints.push_back(joints.front() + Land::Width);
        std::vector<Path> stones;
        for (size_t i = 0; i + 1 < joints.size(); ++i)
            stones.push_back(
                Path::rounded({joints[i], row.top, joints[i + 1] - joints[i] - gap, row.high - gap},
                              layer.corner * row.high));
        layStones(floor, row.top, stones);
    }
}

// What of a shape lies nearer to one point than to another.
std::vector<Point> nearer(const std::vector<Point>& shape, Point to, Point than)
{
    const Point way = than - to, middle = (to + than) / 2;
    auto beyond = [&](Point p) { return (p.x - middle.x) * way.x + (p.y - middle.y) * way.y; };
    std::vector<Point> kept;
    for (size_t i = 0; i < shape.size(); ++i) {
        const Point from = shape[i], next = shape[(i + 1) % shape.size()];
        const float a = beyond(from), b = beyond(next);
        if (a <= 0) kept.push_back(from);
        if ((a < 0) != (b < 0)) kept.push_back(from + (next - from) * (a / (a - b)));
    }
    return kept;
}

// Plates that have cracked apart: even ones have six corners.
void layPlates(const Floor& floor, const Layer& layer)
{
    layBed(floor);
    const std::vector<Row> rows = rowsOf(floor, layer);
    // Seen from above, where they are as high as wide.
    std::vector<std::vector<Point>> middles;
    for (const Row& row : rows) {
        auto& line = middles.emplace_back();
        for (int i = 0; i < row.count; ++i) {
            const float aside = layer.uneven * floor.land.chance(-0.5f, 0.5f),
                        down = layer.uneven * floor.land.chance(-0.5f, 0.5f);
            line.push_back(
                {(float(i) + (middles.size() % 2 ? 0.5f : 0) + aside) * Land::Width / float(row.count),
                 (row.top + row.high * (0.5f + down)) * layer.wide});
        }
    }
    for (size_t row = 0; row < rows.size(); ++row) {
        std::vector<Path> plates;
        for (Point middle : middles[row]) {
            const float reach = rows[row].high * layer.wide * 2;
            std::vector<Point> shape{middle + Point{-reach, -reach}, middle + Point{reach, -reach},
                                     middle + Point{reach, reach}, middle + Point{-reach, reach}};
            for (size_t other = row < 2 ? 0 : row - 2; other < std::min(row + 3, rows.size()); ++other)
                for (Point than : middles[other])
                    for (float round : {-Land::Width, 0.0f, Land::Width})
                        if (than.x + round != middle.x || than.y != middle.y)
                            shape = nearer(shape, middle, than + Point{round, 0});
            shape = nearer(shape, middle, {middle.x, 2 * floor.from * layer.wide - middle.y});
            for (Point& corner : shape) {
                corner = middle + (corner - middle) * (1 - layer.corner);
                corner.y /= layer.wide;
            }
            plates.push_back(Path::polygon(std::move(shape)));
        }
        layStones(floor, rows[row].top, plates);
    }
}

// Long waves from side to side, lit on their backs.
void layWaves(const Floor& floor, const Layer& layer)
{
    const Land& land = floor.land;
    for (const Row& row : rowsOf(floor, layer)) {
        std::vector<Point> crest, foot;
        const float first = land.chance(0, Round), second = land.chance(0, Round);
        for (float x = 0; x <= Land::Width; x += 8) {
            const float turn = Round * x / Land::Width, swing = row.high * layer.uneven,
                        y = row.top + swing * (std::sin(turn * float(row.count / 2) + first) +
                                               0.6f * std::sin(turn * float(row.count) + second));
            crest.push_back({x, y});
            foot.push_back({x, y + row.high * (0.9f + layer.uneven)});
        }
        std::vector<Point> back = crest;
        back.insert(back.end(), foot.rbegin(), foot.rend());
        land.fill(Path::polygon(back),
                  Fill::down({lighter(floor.color, 0.34f), clear(floor.color, 0.5f),
                              clear(shaded(floor.color, 0.22f), 0.5f)}),
                  layer.corner);
    }
}

void layPuddles(const Floor& floor, const Layer& layer)
{
    const Land& land = floor.land;
    for (int i = 0; i < 11; ++i) {
        const float near = std::pow((float(i) + land.chance(0.2f, 0.8f)) / 11, 1.3f),
                    y = floor.from + floor.deep() * near, high = layer.high * floor.size(y),
                    wide = high * layer.wide * land.chance(0.7f, 1.2f);
        // More at the sides than where the fight is.
        const float x = Land::Width * (i % 2 ? 1 : -1) * land.chance(0.2f, 0.5f) + Land::Width / 2;
        std::vector<Point> rim;
        for (int corner = 0; corner < 9; ++corner) {
            const float turn = Round * float(corner) / 9, far = land.chance(1 - layer.uneven, 1) / 2;
            rim.push_back({x + std::cos(turn) * wide * far, y + std::sin(turn) * high * far});
        }
        const Path water = Path::blob(rim);
        const float edge = 3 * floor.size(y);
        land.fill(water.moved({1, 0, 0, 1, -edge / 2, -edge}), shaded(floor.color, 0.34f), 0.6f);
        land.fill(water.moved({1, 0, 0, 1, edge / 2, edge}), lighter(floor.color, 0.5f), 0.7f);
        land.fill(water, Fill::down({shaded(floor.under, 0.12f), floor.under, lighter(floor.under, 0.3f)}));
        land.fill(Path::ellipse({x - wide * 0.1f, y - high * 0.08f}, wide * 0.4f, high * 0.07f), White, 0.4f);
    }
}

// Roots that come from the middle of the horizon and pass the fight on both sides.
void layRoots(const Floor& floor, const Layer& layer)
{
    const Land& land = floor.land;
    for (int i = 0; i < 6; ++i) {
        const float side = i % 2 ? 1 : -1, out = float(i / 2 + 1) / 3, reach = 1.2f - 0.8f * out;
        auto at = [&](float part, float aside) {
            return Point{
                Land::Width / 2 + side * (40 * out + (120 + 150 * out) * std::sqrt(part) + aside * part),
                floor.from + floor.deep() * reach * std::pow(part, 1.5f)};
        };
        std::vector<Point> line;
        for (int bend = 0; bend <= 7; ++bend)
            line.push_back(at(float(bend) / 7, (bend % 2 ? 1 : -1) * land.chance(0.3f, 1) * layer.uneven *
                                                   layer.high * floor.size(land.bottom())));
        const float thick = layer.high * floor.size(line[5].y);
        const Path root = Path::stroke(line, thick * 0.2f, thick, 2, 0.7f);
        land.fill(root.moved({1, 0, 0, 1, thick * 0.2f, thick * 0.24f}), shaded(floor.color, 0.4f), 0.3f);
        land.solid(root, floor.under, 0, thick * 0.1f);
    }
}

// Rings that a rake has drawn around two rocks at the sides.
void layRings(const Floor& floor, const Layer& layer)
{
    for (Point at : {Point{96, 0.3f}, {566, 0.6f}}) {
        const float y = floor.from + floor.deep() * at.y, size = layer.high * floor.size(y);
        for (int ring = 10; ring > 0; --ring) {
            const float high = size * float(ring) / 10;
            floor.land.fill(Path::ellipse({at.x, y}, high * layer.wide, high),
                            ring % 2 ? lighter(floor.color, 0.2f) : shaded(floor.color, 0.1f));
        }
        Scenery::rock(floor.land.at({at.x, y + size * 0.1f}), size * 0.56f, size * 0.4f, floor.under);
    }
}

// A great round picture of small stones, as old floors have it in their middle.
void layMosaic(const Floor& floor, const Layer& layer)
{
    const Land& land = floor.land;
    const Point middle{Land::Width / 2, floor.from + floor.deep() * 0.45f};
    const float wide = layer.high * layer.wide / 2, high = std::min(layer.high / 2, floor.deep() * 0.36f);
    for (int ring = 0; ring < 8; ++ring) {
        const float inner = (float(ring) + 0.12f) / 8, outer = float(ring + 1) / 8;
        const int count = ring < 2 ? 16 : 48;
        std::array<Path, 2> stones;
        for (int i = 0; i < count; ++i) {
            std::vector<Point> stone;
            for (auto [turn, far] : {std::pair{0.04f, inner},
                                     {0.5f, inner},
                                     {0.96f, inner},
                                     {0.96f, outer},
                                     {0.5f, outer},
                                     {0.04f, outer}}) {
                const float angle = Round * (float(i) + turn) / float(count);
                stone.push_back(middle + Point{std::cos(angle) * wide * far, std::sin(angle) * high * far});
            }
            // A star of eight rays within a rim.
            const float ray = (float(i) + 0.5f) / float(count) * 8,
                        aside = std::abs(ray - std::round(ray)) * 2;
            const bool isRay = ring == 7 || aside < 1.1f - float(ring) / 7;
            stones[isRay].add(Path::polygon(std::move(stone)));
        }
        land.fill(stones[0], lighter(floor.color, 0.3f), layer.corner);
        land.fill(stones[1], floor.under, layer.corner);
    }
}

constexpr Layer layers[] = {
    // Laid by people
    {"slabs", layBlocks, 62, 2.2f, 0.5f, 0.12f},
    {"cobbles", layBlocks, 34, 1.5f, 0.3f, 0.42f},
    {"bricks", layBlocks, 26, 2.8f, 0, 0.08f},
    {"planks", layBlocks, 44, 8, 0.6f, 0},
    {"mosaic", layMosaic, 330, 1.8f, 0, 0.5f},
    // Broken by heat, cold or drought
    {"basalt", layPlates, 64, 1.9f, 0.16f, 0.06f},
    {"earth", layPlates, 84, 2, 0.8f, 0.03f},
    {"honeycomb", layPlates, 110, 1.8f, 0, 0.03f},
    {"ice", layPlates, 190, 2, 0.9f, 0.015f},
    // Shaped by wind, water, plough or rake
    {"meadow", layWaves, 150, 3, 0.06f, 0.5f},
    {"dunes", layWaves, 190, 2.4f, 0.2f, 1},
    {"ripples", layWaves, 34, 7, 0.14f, 0.6f},
    {"gravel", layWaves, 20, 12, 0.05f, 0.7f},
    {"puddles", layPuddles, 50, 4.2f, 0.36f},
    {"rings", layRings, 200, 2},
    {"roots", layRoots, 46, 1, 0.9f},
};

}  // namespace

namespace Scenery {

void ground(const Land& land, float from, Color color, Color under)
{
    // In a very low picture nothing of it shows.
    if (from >= land.bottom()) return;
    const Floor floor{land, from, color, under.a ? under : shaded(color, 0.22f)};
    land.band(from, land.bottom() + 2, {lighter(color, 0.2f), color, color});
    std::istringstream names(land.ground());
    for (std::string name; std::getline(names, name, ',');) {
        auto layer = std::ranges::find(layers, name, &Layer::name);
        if (layer == std::end(layers)) throw std::runtime_error("no ground " + name);
        layer->lay(floor, *layer);
    }
    // Light where the fight is, and shade towards the front.
    const float deep = floor.deep();
    const Color light = lighter(color, 0.6f), shade = shaded(color, 0.6f);
    land.fill(Path::ellipse({Land::Width / 2, from + deep * 0.42f}, Land::Width, deep * 0.8f),
              Fill::around({clear(light, 0.4f), clear(light, 0.24f), clear(light)}));
    land.band(from + deep * 0.6f, land.bottom() + 2, {clear(shade), clear(shade, 0.16f), clear(shade, 0.5f)});
}

void kerb(const Land& land, float from, Color color)
{
    const float high = std::max(land.down(12), 3.0f);
    land.solid(Path::rect({0, from - high / 3, Land::Width, high}), color, 0, high / 5);
}

}  // namespace Scenery
