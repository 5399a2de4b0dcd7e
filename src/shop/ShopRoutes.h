#pragma once

// The way to the screens of this room, for all others.
void fillShopRoutes();
