using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Replays a recorded match on all of its copies and prints what each step changes on the referee's copy.
/// </summary>
static class AgainCommand
{
    /// <summary>Saves the record of a match that went wrong, and returns the command that replays it.</summary>
    public static string Keep(string name, string? record)
    {
        if (record is null)
            return "nobody has recorded it";
        var file = Path.Combine(Path.GetTempPath(), $"korvu-{name}.match");
        File.WriteAllText(file, record);
        return $"`again {file}` plays it again";
    }

    /// <summary>
    /// Takes the file to replay. Returns 1 when the match takes another course than the recorded one, or when its
    /// copies differ.
    /// </summary>
    public static int Run(string[] args)
    {
        if (args is not [var file])
        {
            Console.Error.WriteLine("Which match? The measurements tell the name of its file.");
            return 1;
        }
        var match = new SimulatedMatch(CardList.FromContent(), MatchScript.Read(File.ReadAllText(file)), Copies.All);
        try
        {
            List<string> before = [];
            foreach (var action in match.PlaySteps())
            {
                Console.WriteLine(action is null ? $"\nTurn {match.Turns + 1}"
                    : $"{match.Steps}. {MatchScript.Write(action)}");
                var now = StateHash.Describe(match.State, static _ => true);
                foreach (var change in now.Except(before))
                    Console.WriteLine($"    {change}");
                before = now;
            }
        }
        catch (InvalidOperationException difference)
        {
            Console.WriteLine(difference.Message);
            return 1;
        }
        Console.WriteLine(match.Winner == 0 ? "\nThe record ends here." : $"\nPlayer {match.Winner} wins.");
        return 0;
    }
}
