#pragma once

// The way to the collection book, for all others.
void fillBookRoutes();
