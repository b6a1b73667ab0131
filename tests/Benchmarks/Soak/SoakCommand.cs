using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Korvu.Server.Tests;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Lets devices play against each other over a real server, each in a process of its own, and compares all copies of
/// each match before every step.
/// </summary>
sealed class SoakCommand : IDisposable
{
    readonly int matches;
    readonly bool hasTrouble;
    readonly bool hasOutages;
    readonly ServerProgram server =
        ServerProgram.StartAsync("--ShortestMatch", "00:00:00", "--DeveloperFunctions", "true")
            .GetAwaiter().GetResult();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-soak-");
    readonly List<Process> devices = [];
    readonly Dictionary<string, MatchReport> waiting = [];

    /// <summary>Rooms that a player has left without a report, by death or otherwise.</summary>
    readonly HashSet<string> abandoned = [];

    /// <summary>How a match counts for the first of the two who knows.</summary>
    readonly Dictionary<string, string> outcomes = [];
    readonly ManualResetEventSlim done = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    int played;
    int faults;
    int lostSeats;
    int voids;

    SoakCommand(int matches, bool hasTrouble, bool hasOutages)
    {
        (this.matches, this.hasTrouble, this.hasOutages) = (matches, hasTrouble, hasOutages);
        if (hasOutages)
            _ = BringOutagesAsync();
    }

    /// <summary>
    /// Takes the number of matches; "trouble" for broken lines, dead devices and players who leave; "outages" for a
    /// server and a PostgreSQL that are killed again and again; "offline" for matches against the computer.
    /// </summary>
    public static int Run(string[] args)
    {
        var matches = args.Length > 0 ? int.Parse(args[0]) : 1000;
        if (args.Contains("offline"))
            return OfflineSoak.Run(matches);
        using var soak = new SoakCommand(matches, args.Contains("trouble"), args.Contains("outages"));
        // With trouble, devices mostly wait for their lines.
        for (var i = 0; i < (soak.hasTrouble ? 16 : 8); i++)
            soak.StartDevice($"Device-{Guid.NewGuid()}");
        soak.done.Wait();
        // A seat waits for half a minute, which a line that breaks and a server that is away may use up together.
        Console.WriteLine($"{soak.played} matches in {soak.watch.Elapsed.TotalSeconds:N0} s, {soak.faults} faults, {soak.lostSeats} seats lost, {soak.voids} times a match that counts for nobody");
        return soak.faults == 0 && (soak.hasOutages || soak.lostSeats == 0) ? 0 : 1;
    }

    /// <summary>
    /// Among the errors the rules write down every doom that a card puts on another, and the game every sound that it
    /// has not loaded, or has put away at the end of the match before the last fighter fell.
    /// </summary>
    public static bool IsComplaint([NotNullWhen(true)] string? line) =>
        !string.IsNullOrWhiteSpace(line) && !line.StartsWith("Added Mod") && !line.StartsWith("tried to load audio")
        && !line.StartsWith("Trying to deactivate controller");

    public void Dispose()
    {
        lock (waiting)
            devices.ForEach(device => device.Kill());
        server.Dispose();
        folder.Delete(recursive: true);
    }

    async Task BringOutagesAsync()
    {
        try
        {
            await Outages.BringAsync(server, Console.WriteLine);
        }
        catch (Exception error)
        {
            Complain($"What was killed does not start again: {error}");
            done.Set();
        }
    }

    void StartDevice(string id)
    {
        var device = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList =
            {
                Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll"), "soak-device",
                server.Address, folder.FullName,
                id, hasTrouble ? "trouble" : "",
            },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        lock (waiting)
            devices.Add(device);
        device.OutputDataReceived += (_, said) => Hear(said.Data?.Split(' ') ?? []);
        device.ErrorDataReceived += (_, said) => Complain(said.Data);
        device.EnableRaisingEvents = true;
        device.Exited += (_, _) => Restart(device, id);
        device.BeginOutputReadLine();
        device.BeginErrorReadLine();
    }

    void Hear(string[] words)
    {
        lock (waiting)
        {
            if (done.IsSet)
                return;
            if (words is ["lost", var lost, ..])
            {
                abandoned.Add(lost);
                // Where the other one has reported already, there is nothing to compare it with.
                waiting.Remove(lost);
                if (words.Length > 2)
                    lostSeats++;
            }
            else if (words is ["counted", var ended, var seen, var outcome])
                Compare(ended, seen, outcome);
            else if (words is ["over", var room, var file, var result])
            {
                var report = JsonConvert.DeserializeObject<MatchReport>(File.ReadAllText(file))!;
                File.Delete(file);
                if (result == "lost" && !hasTrouble)
                    Complain($"Room {room}: somebody lost who was not beaten");
                if (abandoned.Contains(room))
                    Count(room, report.Referee, [report],
                        result != "lost" ? null : "whoever stayed has lost without being beaten");
                else if (waiting.Remove(room, out var other))
                    Count(room, report.Referee.Count > 0 ? report.Referee : other.Referee, [report, other], null);
                else
                    waiting[room] = report;
            }
        }
    }

    /// <summary>
    /// What the server makes of a match must be what the player saw of it, and fit what it tells the other one.
    /// </summary>
    void Compare(string room, string seen, string outcome)
    {
        var isRight = seen switch
        {
            "won" => outcome == "Won",
            "lost" => outcome == "Lost",
            // Both may have known already who begins when his seat was lost.
            "unbegun" => outcome == "" || (hasOutages && outcome == "Lost"),
            // Whoever leaves or dies may have won without hearing of it before. The other one knows.
            _ => outcome is "Won" or "Lost",
        };
        // Where the server was away, nobody is to blame.
        var isVoid = !isRight && hasOutages && outcome.Length == 0;
        if (isVoid)
            voids++;
        else if (!isRight)
            Complain($"Room {room}: for the server a player has \"{outcome}\", and his device says that he has {seen}");
        if (!outcomes.Remove(room, out var others))
            outcomes[room] = outcome;
        else if (outcome == others && outcome.Length > 0)
            Complain($"Room {room}: for the server both players have \"{outcome}\"");
    }

    void Count(string room, MatchLog.Steps referee, MatchReport[] reports, string? fault)
    {
        fault ??= reports.Select(report => MatchLog.FindDifference(referee, report.Shown))
            .FirstOrDefault(difference => difference is not null);
        if (fault is not null)
        {
            var file = Path.Combine(Path.GetTempPath(), $"korvu-{room}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new { referee, reports }, Formatting.Indented));
            Complain($"Room {room}: {fault}. All that the devices knew is in {file}; {AgainCommand.Keep(room, reports.Select(report => report.Record).FirstOrDefault(record => record is not null))}");
        }
        if (++played % 10 == 0)
            Console.WriteLine($"{played} matches, {faults} faults, {watch.Elapsed.TotalSeconds:N0} s");
        if (played >= matches)
            done.Set();
    }

    void Complain(string? fault)
    {
        if (!IsComplaint(fault) || done.IsSet)
            return;
        faults++;
        Console.WriteLine(fault);
    }

    void Restart(Process device, string id)
    {
        lock (waiting)
        {
            if (done.IsSet)
                return;
            devices.Remove(device);
            if (!hasOutages && server.HasEnded)
            {
                Complain("The server has ended.");
                done.Set();
                return;
            }
        }
        if (!hasTrouble)
            Complain("A device has died.");
        StartDevice(id);
    }
}
