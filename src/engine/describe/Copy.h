#pragma once

#include <functional>
#include <memory>

namespace talvenor {

class Description;
class Object;

/// Returns what the copy of a reference to `target` points to.
using Redirect = std::function<Object*(Object* target)>;

/// Copies the described members of an object to another of the same class: records, lists and maps with all
/// they hold, and references as they are, so that both refer to the same things, unless they are redirected.
/// All else in the target stays.
void CopyMembers(const Description& type, const void* from, void* to, const Redirect& redirect = {});

/// A new object of the same class with the same described members and the rest as constructed; null for a
/// class that is not described.
std::unique_ptr<Object> Copy(const Object& original);

/// Resets a copy that has been in use to the state of a new one, and reuses its memory, also that of its
/// lists and texts. The original must never have been in use. False if the class can't be assigned.
bool Renew(const Object& original, Object& copy);

}  // namespace talvenor
