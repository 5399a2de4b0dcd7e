#pragma once

// The screens of this room, for the others. Called when the app starts.
void fillSocialRoutes();
