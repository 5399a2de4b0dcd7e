#pragma once

class Layer;

// Sell more room for the player's characters or weapons, as long as there can be more.
void askForCharaRoom(Layer& shop);
void askForWeaponRoom(Layer& shop);
