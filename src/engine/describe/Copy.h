#pragma once

#include <functional>
#include <memory>

namespace talvenor {

class Description;
class Object;

/// Returns what the copy of a reference to `target` points to.
using Redirect = std::function<Object*(Object* target)>;

/// Copies the described members of an object to another object of the same class. Records, lists and maps are
/// copied with everything in them. References still point to the same objects, unless `redirect` returns
/// others. All other members stay as they are.
void CopyMembers(const Description& type, const void* from, void* to, const Redirect& redirect = {});

/// Returns a new object of the same class with copies of the described members. All other members have their
/// default values. Returns null for a class that is not described.
std::unique_ptr<Object> Copy(const Object& original);

/// Resets a used copy to the state of a new one. Reuses its memory, including that of its lists and texts.
/// The original must never have been in use. Returns false, and changes nothing, if it can't.
bool Renew(const Object& original, Object& copy);

}  // namespace talvenor
