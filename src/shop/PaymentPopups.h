#pragma once

#include "records/things/RewardLib.h"

class Layer;

// What comes of buying premium currency: how far the campaign is that rewards it, the gifts for the first
// purchase, and a new grade.
void showPaymentBonus(Layer& shop);
void showFirstPayment(Layer& shop, const std::vector<RewardData>& rewards);
void showNewGrade(Layer& shop);
