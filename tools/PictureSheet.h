#pragma once

#include <string>
#include <vector>

#include "engine/draw/Picture.h"

namespace talvenor {

/// A picture of the whole screen, small enough to lie beside many others.
struct ScreenPicture {
    std::string title;
    PictureRef picture;
    int errors = 0;  // turn the title red
};

ScreenPicture TakePicture(std::string title);
/// One of its own, four times as large.
void WritePicture(const std::string& file);
void WritePicture(const std::string& file, const Picture& picture);

/// Puts them side by side into FOLDER/sheet-1.png and as many more as it takes.
void WriteSheets(const std::string& folder, const std::vector<ScreenPicture>& all);

}  // namespace talvenor
