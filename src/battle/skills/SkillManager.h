#pragma once

#include <memory>
#include <vector>

#include "foundation/MonoSingleton.h"

namespace talvenor {

class CCharacter;
class DataSkill;
class Skill;
class SkillController;
enum class SkillType : int;

namespace KSkill {

/// Makes the skills of a battle, and ends them when it is cleared.
class SkillManager : public MonoSingleton<SkillManager> {
public:
    std::vector<std::shared_ptr<Skill>> ALlSkill;

    /// Gives a unit's controller the skill of a record, ready to be used. Returns null if the record's type
    /// has no class.
    std::shared_ptr<Skill> InitSkill(SkillController& controller, DataSkill& record, int level);
    /// Creates a skill of the class that the record's type stands for.
    static std::shared_ptr<Skill> FindSkillToUse(const DataSkill& record);
    SkillController& GetSkillController();
    void ClearAll();

    using Maker = std::shared_ptr<Skill> (*)();
    static void Register(SkillType type, Maker make);

private:
    std::vector<Ref<SkillController>> controllers_;
};

}  // namespace KSkill

/// Registers the class of a skill type. Write it next to that class:
///     static const SkillClass<SwiftUltimate> swiftUltimate(SkillType::SwiftUltimate);
template <class T>
struct SkillClass {
    explicit SkillClass(SkillType type) {
        KSkill::SkillManager::Register(type,
                                       []() -> std::shared_ptr<Skill> { return std::make_shared<T>(); });
    }
};

}  // namespace talvenor
