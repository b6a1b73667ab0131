using Korvu.Rules.Simulation;

namespace Korvu.Benchmarks;

/// <summary>
/// Plays a match again from its record, on all copies, and tells what each step has changed on the referee's.
/// </summary>
static class AgainCommand
{
    /// <summary>Keeps the record of a match that went wrong, and says how to play it again.</summary>
    public static string Keep(string name, string? record)
    {
        if (record is null)
            return "nobody has recorded it";
        var file = Path.Combine(Path.GetTempPath(), $"korvu-{name}.match");
        File.WriteAllText(file, record);
        return $"`again {file}` plays it again";
    }

    /// <summary>
    /// Takes the file. 1 where the match takes another course than the one that was recorded, or the copies part.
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
