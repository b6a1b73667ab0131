using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Korvu.Server.Tests;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays many matches over a real server. Each player is a <see cref="SoakDevice"/> in its own process, which prints
/// messages for this class. Before every step of a match, both devices and the referee must have the same state.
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
    readonly ManualResetEventSlim endSignal = new();

    /// <summary>
    /// Protects the four collections below, because the messages of the devices arrive on several threads.
    /// </summary>
    readonly Lock stateLock = new();
    readonly List<Process> devices = [];

    /// <summary>By room: the report of one device, until the opponent's device has reported too.</summary>
    readonly Dictionary<string, MatchReport> waitingReports = [];

    /// <summary>Rooms that one player has abandoned, so that only the opponent's device reports.</summary>
    readonly HashSet<string> abandonedRooms = [];

    /// <summary>By room: the server's result for one player, until the opponent's result is known too.</summary>
    readonly Dictionary<string, string> waitingServerResults = [];
    int matchCount;
    int faultCount;
    int lostSeatCount;
    int missingResultCount;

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
        // With trouble, the devices often wait for a connection, so more of them can run at once.
        for (var i = 0; i < (soak.hasTrouble ? 16 : 8); i++)
            soak.StartDevice($"Device-{Guid.NewGuid()}");
        soak.endSignal.Wait();
        Console.WriteLine($"{soak.matchCount} matches in {soak.stopwatch.Elapsed.TotalSeconds:N0} s, "
            + $"{soak.faultCount} faults, {soak.lostSeatCount} seats lost, "
            + $"{soak.missingResultCount} times a match that counts for nobody");
        // During outages, disconnected players may lose their seats in a match. Otherwise this is a fault.
        return soak.faultCount == 0 && (soak.hasOutages || soak.lostSeatCount == 0) ? 0 : 1;
    }

    /// <summary>
    /// Whether a line of the game's error output reports a real error. Some other lines there are harmless, for example
    /// about sounds that are not loaded.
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
            endSignal.Set();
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
        device.ErrorDataReceived += (_, output) =>
        {
            if (IsUnexpectedError(output.Data))
                AddFault(output.Data);
        };
        device.EnableRaisingEvents = true;
        device.Exited += (_, _) => RestartDevice(device, id);
        device.BeginOutputReadLine();
        device.BeginErrorReadLine();
    }

    void RestartDevice(Process device, string id)
    {
        lock (stateLock)
        {
            if (endSignal.IsSet)
                return;
            devices.Remove(device);
            if (!hasOutages && server.HasEnded)
            {
                AddFault("The server has ended.");
                endSignal.Set();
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
            if (endSignal.IsSet)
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
                case ["outcome", var room, var deviceResult, var serverResult]:
                    CheckServerResult(room, deviceResult, serverResult);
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
        waitingReports.Remove(room);
    }

    /// <param name="result">
    /// "won", "defeated" if the player's hero was defeated, or "lost" if the player lost for another reason.
    /// </param>
    void AddReport(string room, MatchReport report, string result)
    {
        if (result == "lost" && !hasTrouble)
            AddFault($"Room {room}: somebody lost who was not beaten");
        if (abandonedRooms.Contains(room))
            FinishMatch(room, report.RefereeStates, [report],
                result == "lost" ? "whoever stayed has lost without being beaten" : null);
        else if (waitingReports.Remove(room, out var opponentReport))
            FinishMatch(room, report.RefereeStates.Count > 0 ? report.RefereeStates : opponentReport.RefereeStates,
                [report, opponentReport], fault: null);
        else
            waitingReports[room] = report;
    }

    /// <summary>
    /// Checks that the server and the player's device report the same result, and that a match does not have two
    /// winners or two losers.
    /// </summary>
    /// <param name="deviceResult">"won", "lost", "left", "crashed", or "not-started".</param>
    /// <param name="serverResult">"Won", "Lost", or empty if the match does not count.</param>
    void CheckServerResult(string room, string deviceResult, string serverResult)
    {
        var isCorrect = deviceResult switch
        {
            "won" => serverResult == "Won",
            "lost" => serverResult == "Lost",
            // During an outage, a match can start on the server before the device is told.
            "not-started" => serverResult == "" || (hasOutages && serverResult == "Lost"),
            // A player who left or whose device crashed may have won shortly before.
            _ => serverResult is "Won" or "Lost",
        };
        // After an outage, a match may end without a result.
        if (!isCorrect && hasOutages && serverResult.Length == 0)
            missingResultCount++;
        else if (!isCorrect)
            AddFault($"Room {room}: for the server a player has \"{serverResult}\", "
                + $"and his device says that he has {deviceResult}");
        if (!waitingServerResults.Remove(room, out var opponentResult))
            waitingServerResults[room] = serverResult;
        else if (serverResult == opponentResult && serverResult.Length > 0)
            AddFault($"Room {room}: for the server both players have \"{serverResult}\"");
    }

    /// <summary>Compares the states on the devices with those of the referee, and counts the match.</summary>
    void FinishMatch(string room, MatchLog.StatesByPlayer refereeStates, MatchReport[] reports, string? fault)
    {
        fault ??= reports.Select(report => MatchLog.FindDifference(refereeStates, report.ShownStates))
            .FirstOrDefault(difference => difference is not null);
        if (fault is not null)
        {
            var file = Path.Combine(Path.GetTempPath(), $"korvu-{room}.json");
            File.WriteAllText(file, JsonConvert.SerializeObject(new { refereeStates, reports }, Formatting.Indented));
            var script = reports.Select(report => report.Script).FirstOrDefault(script => script is not null);
            AddFault($"Room {room}: {fault}. All that the devices knew is in {file}; "
                + ReplayCommand.Save(room, script));
        }
        matchCount++;
        if (matchCount % 10 == 0)
            Console.WriteLine($"{matchCount} matches, {faultCount} faults, {stopwatch.Elapsed.TotalSeconds:N0} s");
        if (matchCount >= matchLimit)
            endSignal.Set();
    }

    void AddFault(string fault)
    {
        if (endSignal.IsSet)
            return;
        faultCount++;
        Console.WriteLine(fault);
    }
}
