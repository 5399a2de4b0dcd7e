#pragma once

#include "ui/animations/StagedScene.h"

// What is seen when a character grows by others: their thumbnails gather around it, light sweeps over one
// after another, and then it jumps or falls.
class GrowthShow : public StagedScene {
protected:
    struct Films {
        // "Back" and "Front" follow, with a folder of their own.
        const char* folder;
        const char* name;
        // The section of each sweep, by its number.
        const char* sweep;
        // Of how many materials there is a picture.
        size_t places;
    };
    // The one who grows comes first.
    GrowthShow(const Films& films, const std::vector<_CharaData>& charas);

    // Plays all this and then the end: once, and over and over until a tap.
    void playTo(const std::string& end, const char* gesture);
    // The end has come.
    virtual void grown() {}

    const _CharaData& base() const { return m_base; }
    CharaAnimLib* figure() const { return m_figure; }

private:
    Films m_kind;
    _CharaData m_base;
    int m_sweeps;
    CharaAnimLib* m_figure;
};
