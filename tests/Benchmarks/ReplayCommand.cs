using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// The command `again`. It replays a recorded match and prints what each action changes in the referee's copy of the
/// match. It also checks that all copies of the match stay equal.
/// </summary>
static class ReplayCommand
{
    /// <summary>Saves a recorded match in a file. Returns a message with the command that replays it.</summary>
    public static string Save(string name, string? script)
    {
        if (script is null)
            return "nobody has recorded it";
        var file = Path.Combine(Path.GetTempPath(), $"korvu-{name}.match");
        File.WriteAllText(file, script);
        return $"`again {file}` plays it again";
    }

    /// <summary>
    /// The argument is the file of the recorded match. Returns 1 if the copies differ from each other or from the
    /// recording.
    /// </summary>
    public static int Run(string[] args)
    {
        if (args is not [var file])
        {
            Console.Error.WriteLine("Which match? The measurements tell the name of its file.");
            return 1;
        }
        var match = new SimulatedMatch(CardList.FromContent(), MatchScript.FromJson(File.ReadAllText(file)), Copies.All);
        try
        {
            List<string> stateBefore = [];
            foreach (var action in match.PlaySteps())
            {
                Console.WriteLine(action is null ? $"\nTurn {match.TurnCount + 1}"
                    : $"{match.ActionCount}. {MatchScript.ToJson(action)}");
                var stateAfter = StateComparison.ListValues(match.State, static _ => true);
                foreach (var change in stateAfter.Except(stateBefore))
                    Console.WriteLine($"    {change}");
                stateBefore = stateAfter;
            }
        }
        catch (InvalidOperationException difference)
        {
            Console.WriteLine(difference.Message);
            return 1;
        }
        Console.WriteLine(match.WinnerId == 0 ? "\nThe record ends here." : $"\nPlayer {match.WinnerId} wins.");
        return 0;
    }
}
