#pragma once

/// Decodes the large pictures that the fight will come to show: the monsters of all its waves, and the heroes' figures
/// for their cut-ins. While the screen changes that goes unnoticed; in the middle of a turn it would cost a frame.
void preloadFightPictures();
