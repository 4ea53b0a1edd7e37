#pragma once

namespace talvenor {

class Description;

/// Declares a function for each class, which DESCRIBE defines in the class's own source file. The function
/// isn't a specialized template, because a file that uses it may come before that source file in a unity
/// build.
template <class T>
struct DescriptionTag {
    friend const Description& FindDescription(DescriptionTag);
};

/// Returns the description of a class.
template <class T>
const Description& DescriptionOf() {
    return FindDescription(DescriptionTag<T>());
}

}  // namespace talvenor
