using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Korvu.Server.Tests;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays many matches over a real server. Each player is a <see cref="SoakDevice"/> in its own process, which prints
/// messages for this class. Both devices and the referee must have the same state before every step of a match.
/// </summary>
sealed class SoakCommand : IDisposable
{
    readonly int matchLimit;
    readonly bool hasTrouble;
    readonly bool hasOutages;
    readonly ServerProgram server =
        ServerProgram.StartAsync("--ShortestMatch", "00:00:00", "--DeveloperFunctions", "true")
            .GetAwaiter().GetResult();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-soak-");
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    readonly ManualResetEventSlim done = new();

    /// <summary>
    /// Protects the following collections, because the messages of the devices arrive on several threads.
    /// </summary>
    readonly Lock stateLock = new();
    readonly List<Process> devices = [];

    /// <summary>The first report of each match whose second report has not arrived yet, by room.</summary>
    readonly Dictionary<string, MatchReport> firstReports = [];

    /// <summary>Rooms in which only one device will report, because the other player has left or crashed.</summary>
    readonly HashSet<string> abandonedRooms = [];

    /// <summary>
    /// The server's result for the first player of a match whose second result is not known yet, by room.
    /// </summary>
    readonly Dictionary<string, string> firstOutcomes = [];
    int matchCount;
    int faultCount;
    int lostSeatCount;
    int missingOutcomeCount;

    SoakCommand(int matchLimit, bool hasTrouble, bool hasOutages)
    {
        (this.matchLimit, this.hasTrouble, this.hasOutages) = (matchLimit, hasTrouble, hasOutages);
        if (hasOutages)
            _ = SimulateOutagesAsync();
    }

    /// <summary>
    /// Takes the number of matches and these options: "trouble" breaks connections, crashes devices and lets players
    /// leave, "outages" kills the server and PostgreSQL again and again, and "offline" plays against the computer.
    /// </summary>
    public static int Run(string[] args)
    {
        var matches = args.Length > 0 ? int.Parse(args[0]) : 1000;
        if (args.Contains("offline"))
            return OfflineSoak.Run(matches);
        using var soak = new SoakCommand(matches, args.Contains("trouble"), args.Contains("outages"));
        // With trouble, the devices spend most of their time waiting for connections, so more of them fit on a machine.
        for (var i = 0; i < (soak.hasTrouble ? 16 : 8); i++)
            soak.StartDevice($"Device-{Guid.NewGuid()}");
        soak.done.Wait();
        Console.WriteLine($"{soak.matchCount} matches in {soak.stopwatch.Elapsed.TotalSeconds:N0} s, "
            + $"{soak.faultCount} faults, {soak.lostSeatCount} seats lost, "
            + $"{soak.missingOutcomeCount} times a match that counts for nobody");
        // A player may lose his seat when his connection breaks during an outage. Otherwise this is a fault.
        return soak.faultCount == 0 && (soak.hasOutages || soak.lostSeatCount == 0) ? 0 : 1;
    }

    /// <summary>
    /// Whether this line from the game's error output is a real error. Some effects log every change that they make to
    /// a card, and the game logs sounds that are not loaded.
    /// </summary>
    public static bool IsUnexpectedError([NotNullWhen(true)] string? line) =>
        !string.IsNullOrWhiteSpace(line) && !line.StartsWith("Added Mod") && !line.StartsWith("tried to load audio")
        && !line.StartsWith("Trying to deactivate controller");

    public void Dispose()
    {
        lock (stateLock)
            devices.ForEach(device => device.Kill());
        server.Dispose();
        folder.Delete(recursive: true);
    }

    async Task SimulateOutagesAsync()
    {
        try
        {
            await OutageSimulator.RunAsync(server, Console.WriteLine);
        }
        catch (Exception error)
        {
            AddFault($"What was killed does not start again: {error}");
            done.Set();
        }
    }

    void StartDevice(string id)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll");
        var device = Process.Start(new ProcessStartInfo("dotnet",
            [program, "soak-device", server.Address, folder.FullName, id, hasTrouble ? "trouble" : ""])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        lock (stateLock)
            devices.Add(device);
        device.OutputDataReceived += (_, output) => HandleMessage(output.Data?.Split(' ') ?? []);
        device.ErrorDataReceived += (_, output) => AddFault(output.Data);
        device.EnableRaisingEvents = true;
        device.Exited += (_, _) => RestartDevice(device, id);
        device.BeginOutputReadLine();
        device.BeginErrorReadLine();
    }

    void RestartDevice(Process device, string id)
    {
        lock (stateLock)
        {
            if (done.IsSet)
                return;
            devices.Remove(device);
            if (!hasOutages && server.HasEnded)
            {
                AddFault("The server has ended.");
                done.Set();
                return;
            }
        }
        if (!hasTrouble)
            AddFault("A device has died.");
        StartDevice(id);
    }

    void HandleMessage(string[] words)
    {
        lock (stateLock)
        {
            if (done.IsSet)
                return;
            switch (words)
            {
                case ["abandoned", var room]:
                    AbandonRoom(room);
                    break;
                case ["seat-lost", var room]:
                    AbandonRoom(room);
                    lostSeatCount++;
                    break;
                case ["outcome", var room, var observed, var outcome]:
                    CheckOutcome(room, observed, outcome);
                    break;
                case ["report", var room, var file, var result]:
                    var report = JsonConvert.DeserializeObject<MatchReport>(File.ReadAllText(file))!;
                    File.Delete(file);
                    AddReport(room, report, result);
                    break;
            }
        }
    }

    void AbandonRoom(string room)
    {
        abandonedRooms.Add(room);
        firstReports.Remove(room);
    }

    /// <param name="result">
    /// "won", "defeated" if the player's hero has died, or "lost" if he has lost although his hero lives.
    /// </param>
    void AddReport(string room, MatchReport report, string result)
    {
        if (result == "lost" && !hasTrouble)
            AddFault($"Room {room}: somebody lost who was not beaten");
        if (abandonedRooms.Contains(room))
            FinishMatch(room, report.RefereeSteps, [report],
                result == "lost" ? "whoever stayed has lost without being beaten" : null);
        else if (firstReports.Remove(room, out var first))
            FinishMatch(room, report.RefereeSteps.Count > 0 ? report.RefereeSteps : first.RefereeSteps,
                [report, first], fault: null);
        else
            firstReports[room] = report;
    }

    /// <summary>
    /// Checks that the server's result of a match agrees with what the player's device has observed, and that the match
    /// does not have two winners or two losers.
    /// </summary>
    /// <param name="observed">"won", "lost", "left", "crashed", or "not-started".</param>
    /// <param name="outcome">"Won", "Lost", or empty if the match does not count.</param>
    void CheckOutcome(string room, string observed, string outcome)
    {
        var isCorrect = observed switch
        {
            "won" => outcome == "Won",
            "lost" => outcome == "Lost",
            // In an outage, the match may have started on the server before the device learned of it.
            "not-started" => outcome == "" || (hasOutages && outcome == "Lost"),
            // A player who left or crashed may have won just before, without learning of it.
            _ => outcome is "Won" or "Lost",
        };
        // After an outage, a match may end without a result.
        if (!isCorrect && hasOutages && outcome.Length == 0)
            missingOutcomeCount++;
        else if (!isCorrect)
            AddFault($"Room {room}: for the server a player has \"{outcome}\", "
                + $"and his device says that he has {observed}");
        if (!firstOutcomes.Remove(room, out var opponentOutcome))
            firstOutcomes[room] = outcome;
        else if (outcome == opponentOutcome && outcome.Length > 0)
            AddFault($"Room {room}: for the server both players have \"{outcome}\"");
    }

    /// <summary>Counts a match, after comparing the steps on the devices with those of the referee.</summary>
    void FinishMatch(string room, MatchLog.Steps refereeSteps, MatchReport[] reports, string? fault)
    {
        fault ??= reports.Select(report => MatchLog.FindDifference(refereeSteps, report.ShownSteps))
            .FirstOrDefault(difference => difference is not null);
        if (fault is not null)
        {
            var file = Path.Combine(Path.GetTempPath(), $"korvu-{room}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new { refereeSteps, reports }, Formatting.Indented));
            var script = reports.Select(report => report.Script).FirstOrDefault(script => script is not null);
            AddFault($"Room {room}: {fault}. All that the devices knew is in {file}; "
                + ReplayCommand.Save(room, script));
        }
        matchCount++;
        if (matchCount % 10 == 0)
            Console.WriteLine($"{matchCount} matches, {faultCount} faults, {stopwatch.Elapsed.TotalSeconds:N0} s");
        if (matchCount >= matchLimit)
            done.Set();
    }

    void AddFault(string? fault)
    {
        if (!IsUnexpectedError(fault) || done.IsSet)
            return;
        faultCount++;
        Console.WriteLine(fault);
    }
}
