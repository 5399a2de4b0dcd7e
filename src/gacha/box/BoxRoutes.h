#pragma once

// The ways into the boxes of events.
void fillBoxRoutes();
