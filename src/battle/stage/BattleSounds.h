#pragma once

// What a battle sounds like: ready before its first blow, and put away with it.
class BattleSounds {
public:
    BattleSounds();
    ~BattleSounds();
    BattleSounds(const BattleSounds&) = delete;
    BattleSounds& operator=(const BattleSounds&) = delete;
};
