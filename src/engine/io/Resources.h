#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/time/After.h"
#include "engine/time/Routine.h"

namespace talvenor {

struct TextAsset {
    std::string name;  // the last part of its path
    std::string text;
};

/// Says how resources of a type are found by their path. Each type has its own specialisation:
///
///   template <>
///   struct ResourceOf<TextAsset> {
///       using Handle = std::shared_ptr<const TextAsset>;  // empty when there is none
///       static Handle Load(std::string_view path);
///   };
template <class T>
struct ResourceOf;

template <>
struct ResourceOf<TextAsset> {
    using Handle = std::shared_ptr<const TextAsset>;
    static Handle Load(std::string_view path);
};

/// A resource that is being loaded.
template <class T>
class LoadRequest {
public:
    using Handle = typename ResourceOf<T>::Handle;

    bool IsDone() const { return isDone_; }
    const Handle& Result() const { return result_; }
    /// Runs `step` as soon as the resource is loaded, which may be at once.
    void Then(std::function<void(const Handle&)> step) {
        if (isDone_)
            step(result_);
        else
            completed_.Add(std::move(step));
    }

private:
    friend class Resources;
    Handle result_{};
    bool isDone_ = false;
    Event<void(const Handle&)> completed_;
};

/// Finds content by its path without an ending: "Configs/Share/ConfigHero".
class Resources {
public:
    /// Loads a resource. Returns an empty handle if there is none at this path.
    template <class T>
    static typename ResourceOf<T>::Handle Load(std::string_view path) {
        return ResourceOf<T>::Load(path);
    }
    /// Loads all resources below a folder, in the order of their paths.
    template <class T>
    static std::vector<typename ResourceOf<T>::Handle> LoadAll(std::string_view folder) {
        std::vector<typename ResourceOf<T>::Handle> all;
        for (const std::string& path : PathsIn(folder))
            if (auto loaded = Load<T>(path)) all.push_back(std::move(loaded));
        return all;
    }
    /// Returns at once, and loads the resource soon afterwards.
    template <class T>
    static std::shared_ptr<LoadRequest<T>> LoadAsync(std::string_view path) {
        auto request = std::make_shared<LoadRequest<T>>();
        AfterUnscaled(0, [request, path = std::string(path)] {
            request->isDone_ = true;
            request->result_ = Load<T>(path);
            request->completed_(request->result_);
        });
        return request;
    }

    /// Returns the paths of all resources below a folder, without endings.
    static std::vector<std::string> PathsIn(std::string_view folder);
};

}  // namespace talvenor
