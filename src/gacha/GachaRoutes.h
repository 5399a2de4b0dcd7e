#pragma once

// The ways to the draws.
void fillGachaRoutes();
