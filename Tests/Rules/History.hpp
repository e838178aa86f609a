#pragma once

#include "Rules/MergesGame.hpp"
#include "Rules/RecordedGridData.hpp"

#include <functional>
#include <string>
#include <vector>

namespace Corvanne::Gameplay {

// The history as a session keeps it: what each action does with it is a promise of the rules.
struct History {
    explicit History(MergesGame& game) : game(game)
    {
        if (game.State()->IsInitialized)
            records = {{game.State(), {}}};
        stop = game.OnGameChanged.Subscribe([this](MergesAction action, const StatePtr& state, const StepPtr& step) {
            announced.push_back(std::string(step->TypeName()) + " " + Utilities::EnumName(action));
            if (action == MergesAction::Recordable) {
                records.push_back({state, {step}});
            } else if (action == MergesAction::Reseting || (action == MergesAction::Initialize && records.empty())) {
                records = {{state, {step}}};
            } else if (action == MergesAction::Overriding || action == MergesAction::Updating) {
                records.back().State = action == MergesAction::Overriding ? state : records.back().State;
                records.back().Steps.push_back(step);
            } else if (action == MergesAction::Undo) {
                records.pop_back();
                records.back().State = state;
            }
        });
    }
    ~History() { stop(); }
    bool Undo()
    {
        auto latest = records.back(); // the game changes the history while it undoes
        return game.UndoGrid(records[records.size() - 2].State, latest.Steps, true);
    }
    // As when the program ends and starts again.
    void SaveAndRead()
    {
        for (auto& record : records) {
            auto text = Utilities::JsonWriter().Write(record).dump();
            record = {};
            Utilities::JsonReader("history").Read(Utilities::Json::parse(text), record);
        }
    }

    MergesGame& game;
    std::vector<RecordedGridData> records;
    std::vector<std::string> announced;
    std::function<void()> stop;
};

} // namespace Corvanne::Gameplay
