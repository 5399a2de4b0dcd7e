#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/drawing/Geometry.h"
#include "engine/drawing/Renderer.h"

// What an animation file says, shared by all who play it. Animation.md beside this file describes the format.
class Film {
public:
    struct Picture {
        std::string name;
        // Of its place on the stage, whatever picture fills it.
        Size size;
        // Empty: nothing is shown until another picture is put there.
        std::string path;
        // Seen as soon as one of the sections begins.
        bool opens = false;
    };
    struct Section {
        std::string name;
        int first;
        int length;
        // The numbers of those it shows, in the order in which they come.
        std::vector<int> pictures;
    };
    struct Key {
        float frame = 0;
        Point place;
        Point scale{1, 1};
        float rotation = 0;
        float alpha = 1;
        Color color;
        int picture = Hidden;
        // Stands still until the next key.
        bool holds = false;
    };
    struct Layer {
        Blend blend = Blend::Normal;
        // The point of the picture that stands on the place and that it turns about, from 0 to 1, y up.
        Point pivot{0.5f, 0.5f};
        std::vector<Key> keys;

        // How it stands at a frame, between two keys too.
        Key at(float frame) const;
    };
    static constexpr int Hidden = -1;

    // Read once and kept until it is dropped. Null when there is no such file, or when it is no animation.
    static std::shared_ptr<const Film> load(const std::string& path);
    static void dropAll();
    // The folder is where its own pictures lie. None when a line is wrong; the log then says which.
    static std::optional<Film> parse(std::string_view text, const std::string& folder);
    // "Light_175x90_2.png" is 175 x 90 pixels. None when the name does not tell.
    static std::optional<Size> sizeFromName(std::string_view name);

    const Section* section(std::string_view name) const;
    // The number of a picture, whatever folder it is named in, or Hidden.
    int picture(std::string_view name) const;

    Size stage;
    float rate = 30;
    std::vector<Picture> pictures;
    std::vector<Section> sections;
    std::vector<Layer> layers;
};
