#pragma once

#include <functional>
#include <memory>

namespace talvenor {

class Description;
class Object;

/// Says what a copied reference points to.
using Redirect = std::function<Object*(Object* target)>;

/// Copies the described members of an object to another of the same class: records, lists and maps with all
/// they hold, and references as they are, so that both refer to the same things, unless they are redirected.
/// All else in the target stays.
void CopyMembers(const Description& type, const void* from, void* to, const Redirect& redirect = {});

/// A new object of the same class with the same described members and the rest as constructed; null for a
/// class that is not described.
std::unique_ptr<Object> Copy(const Object& original);

/// Makes a copy that has been in use what a new one would be, in the memory that it has: lists and texts keep
/// theirs. The original must never have been in use. False when the class can't be assigned.
bool Renew(const Object& original, Object& copy);

}  // namespace talvenor
