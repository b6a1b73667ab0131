/*
 * Keeps a match as a JSON file in the temporary folder and plays such a file again.
 * SaveMatchAndGetReplayHint writes the file and returns the command that Run then carries out.
 */
using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>The command `again`, which replays a recorded match and prints what each action changes.</summary>
static class ReplayCommand
{
    public static string SaveMatchAndGetReplayHint(string name, string? matchJson)
    {
        if (matchJson is null)
            return "nobody has recorded it";
        // The name decides the file, so a later match with the same name replaces the earlier one.
        var file = Path.Combine(Path.GetTempPath(), $"korvu-{name}.match");
        File.WriteAllText(file, matchJson);
        return $"`again {file}` plays it again";
    }

    public static int Run(string[] args)
    {
        if (args is not [var file])
        {
            Console.Error.WriteLine("Which match? The measurements tell the name of its file.");
            return 1;
        }
        var match = new SimulatedMatch(
            CardList.FromContent(), MatchRecording.FromJson(File.ReadAllText(file)), simulatedCopies: Copies.All);
        try
        {
            // Empty at first, so the first step prints the whole state.
            List<string> valuesBefore = [];
            // A null action stands for the start of a turn.
            foreach (var action in match.PlayActionByAction())
            {
                Console.WriteLine(action is null ? $"\nTurn {match.CompletedTurnCount + 1}"
                    : $"{match.ActionCount}. {MatchRecording.ToJson(action)}");
                var valuesAfter = StateComparison.ListValues(match.State, includesHandAndGraveyard: static _ => true);
                // Prints the new values only: if "health 20" turns into "health 18", just the
                // latter appears. Values that vanish are not shown.
                foreach (var changedValue in valuesAfter.Except(valuesBefore))
                    Console.WriteLine($"    {changedValue}");
                valuesBefore = valuesAfter;
            }
        }
        catch (InvalidOperationException difference)
        {
            Console.WriteLine(difference.Message);
            return 1;
        }
        // A winner of 0 means that the recording stopped before the match was decided.
        Console.WriteLine(match.WinnerId == 0 ? "\nThe record ends here." : $"\nPlayer {match.WinnerId} wins.");
        return 0;
    }
}
