#pragma once

#include <string>
#include <vector>

#include "engine/draw/Picture.h"

namespace talvenor {

/// A picture of the whole screen, small enough to lie beside many others.
struct ScreenPicture {
    std::string title;
    PictureRef picture;
    int errors = 0;  // if any, the title is red
};

ScreenPicture TakePicture(std::string title);
/// Writes a picture of the screen, twice as wide and high as those of TakePicture.
void WritePicture(const std::string& file);
void WritePicture(const std::string& file, const Picture& picture);

/// Writes the pictures side by side to FOLDER/sheet-1.png, sheet-2.png and so on.
void WriteSheets(const std::string& folder, const std::vector<ScreenPicture>& all);

}  // namespace talvenor
