#pragma once

#include <type_traits>

#include "engine/scene/SceneObject.h"

namespace talvenor {

struct RowOptions {
    int first = 0;           // index of the child where the rows begin; it is the template
    bool reversed = false;   // the first row takes the last place
    bool showFirst = false;  // show a row before it is filled, and not only afterwards
};

namespace detail {
/// Returns the row at a place. This is a child that exists already, or a new copy of the template.
Ref<SceneObject> TakeRow(SceneObject& holder, int place, int first);
void HideRowsFrom(SceneObject& holder, int place);

inline SceneObject& HolderOf(SceneObject& object) { return object; }
inline SceneObject& HolderOf(Component& component) { return component.Owner(); }

template <class F>
struct RowOf : RowOf<decltype(&F::operator())> {};
template <class F, class R, class Row>
struct RowOf<R (F::*)(int, Row) const> {
    using Type = std::remove_cvref_t<Row>;
};
}  // namespace detail

/// Shows a list in the children of the holder. Missing rows are copied from one of them, and spare ones are
/// hidden and kept for the next time.
///
///     Rows(pnlHeroes, heroes.size(), [&](int i, HeroRow& row) { row.SetUp(heroes[i]); });
///
/// `fill` takes the row's scene object, or one of its components, which is added if it is missing.
template <class Holder, class Fill>
void Rows(const Ref<Holder>& holder, size_t count, const Fill& fill, RowOptions options = {}) {
    using Row = typename detail::RowOf<Fill>::Type;
    SceneObject& parent = detail::HolderOf(*holder);
    int n = static_cast<int>(count);
    for (int i = 0; i < n; ++i) {
        int place = options.first + (options.reversed ? n - 1 - i : i);
        Ref<SceneObject> row = detail::TakeRow(parent, place, options.first);
        if (options.showFirst) row->SetActive(true);
        if constexpr (std::is_same_v<Row, SceneObject>)
            fill(i, *row);
        else
            fill(i, row->template GetOrAdd<Row>());
        if (row) row->SetActive(true);
    }
    detail::HideRowsFrom(parent, options.first + n);
}

}  // namespace talvenor
