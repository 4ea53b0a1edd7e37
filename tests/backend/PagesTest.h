#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "OwnItemsTest.h"
#include "TestClient.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::backend {

/// A player who looks through pages and lists.
struct PagesTest : OwnItemsTest {
    StoredPlayer& Kept(const Text& id) { return *backend->Game().Players().Find(id); }
    StoredPlayer& Mine() { return Kept(Me().PlayerId); }

    /// Returns the visible rows of a list, from top to bottom.
    template <class Row>
    static std::vector<Ref<Row>> RowsOf(const Ref<SceneObject>& list) {
        return list->GetAllInChildren<Row>();
    }
    /// Returns the names of the players in a list, from top to bottom, such as "Ann Bob ".
    template <class Row>
    static std::string NamesOn(const Ref<SceneObject>& list) {
        std::string names;
        for (const auto& row : RowsOf<Row>(list)) names += std::string(row->TextDisplayName->GetText()) + " ";
        return names;
    }
    static bool IsShown(const Ref<Button>& button) { return button->Owner().IsShown(); }
};

/// The player at the screen, and Bob, who plays without one.
struct WithBobTest : PagesTest {
    std::unique_ptr<TestClient> bob;
    Text bobsId;

    void SetUp() override {
        PagesTest::SetUp();
        bob = LogInAs("Bob");
        bobsId = IdOf(*bob);
    }
    void TearDown() override { bob = nullptr; }

    std::unique_ptr<TestClient> LogInAs(const std::string& name) {
        auto other = std::make_unique<TestClient>(*this, name);
        EXPECT_EQ(other->Connect(), 0);
        other->Change([&](StoredPlayer& player) { player.displayName = name; });
        return other;
    }
    static Text IdOf(const TestClient& other) { return other.id; }
};

}  // namespace talvenor::backend
