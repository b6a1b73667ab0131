/*
 * Starts a server and 8 or 16 child processes of this same program, each of which plays matches as
 * one device and writes messages to its standard output. HandleMessage reads them, pairs the two
 * reports of a room, and FinishMatch compares what each device showed with the states of the
 * referee. Run only waits for endSignal, which is set when enough matches are done or the server
 * is lost, then prints the totals and returns the exit code. The messages arrive on threads of
 * their own, so the collections are used only under collectionsLock.
 */
using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Korvu.Server.Tests;
using Newtonsoft.Json;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// Plays many matches over a real server, and checks that both devices and the referee agree at every step.
/// </summary>
sealed class SoakCommand : IDisposable
{
    readonly int matchLimit;
    readonly bool hasTrouble;
    readonly bool hasOutages;
    /// <summary>
    /// The field initializers run in this order and before the body of the constructor, so the
    /// server is up before the stopwatch starts and before the first outage is planned.
    /// </summary>
    readonly ServerProgram server =
        ServerProgram.StartAsync("--ShortestMatch", "00:00:00", "--DeveloperFunctions", "true")
            .GetAwaiter().GetResult();
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("korvu-soak-");
    readonly Stopwatch stopwatch = Stopwatch.StartNew();
    /// <summary>
    /// Once this is set, further messages, faults and ended devices are ignored, so the totals
    /// stand still while Run prints them.
    /// </summary>
    readonly ManualResetEventSlim endSignal = new();

    readonly Lock collectionsLock = new();
    readonly List<Process> devices = [];
    /// <summary>
    /// Holds the report of the device that was first to finish, until the other one reports the
    /// same room.
    /// </summary>
    readonly Dictionary<string, MatchReport> firstReportByRoom = [];
    /// <summary>
    /// Rooms in which a device left, crashed or lost its seat. AddReport does not wait for a second
    /// report there.
    /// </summary>
    readonly HashSet<string> abandonedRooms = [];
    readonly Dictionary<string, string> firstServerResultByRoom = [];

    int matchCount;
    int faultCount;
    int lostSeatCount;
    int missingResultCount;

    SoakCommand(int matchLimit, bool hasTrouble, bool hasOutages)
    {
        (this.matchLimit, this.hasTrouble, this.hasOutages) = (matchLimit, hasTrouble, hasOutages);
        // Nobody awaits this task, so SimulateOutagesAsync has to catch its exceptions itself.
        if (hasOutages)
            _ = SimulateOutagesAsync();
    }

    /// <summary>
    /// Takes the number of matches and these options: "trouble" breaks connections, crashes devices and lets players
    /// leave, "outages" kills the server and PostgreSQL again and again, and "offline" plays against the computer.
    /// </summary>
    public static int Run(string[] args)
    {
        // The number has to come first: "200 trouble" plays 200 matches with trouble, and no
        // arguments at all mean 1000.
        var matchLimit = args.Length > 0 ? int.Parse(args[0]) : 1000;
        if (args.Contains("offline"))
            return OfflineSoak.Run(matchLimit);
        using var soak = new SoakCommand(matchLimit, args.Contains("trouble"), args.Contains("outages"));
        // With trouble, the devices often wait for a connection, so more of them can run at once.
        var deviceCount = soak.hasTrouble ? 16 : 8;
        for (var i = 0; i < deviceCount; i++)
            soak.StartDevice($"Device-{Guid.NewGuid()}");
        soak.endSignal.Wait();
        Console.WriteLine($"{soak.matchCount} matches in {soak.stopwatch.Elapsed.TotalSeconds:N0} s, "
            + $"{soak.faultCount} faults, {soak.lostSeatCount} seats lost, "
            + $"{soak.missingResultCount} times a match that counts for nobody");
        // Players may lose their seats in a match only during outages.
        return soak.faultCount == 0 && (soak.hasOutages || soak.lostSeatCount == 0) ? 0 : 1;
    }

    /// <summary>
    /// A redirected stream delivers null at its end, which is no error. OfflineSoak filters its
    /// errors with the same rule.
    /// </summary>
    public static bool IsUnexpectedError([NotNullWhen(true)] string? line) =>
        !string.IsNullOrWhiteSpace(line) && !line.StartsWith("Added Mod") && !line.StartsWith("tried to load audio")
        && !line.StartsWith("Trying to deactivate controller");

    public void Dispose()
    {
        // Each killed device raises Exited, but RestartDevice finds endSignal set and starts no
        // new one.
        lock (collectionsLock)
            devices.ForEach(device => device.Kill());
        server.Dispose();
        folder.Delete(recursive: true);
    }

    async Task SimulateOutagesAsync()
    {
        try
        {
            await OutageSimulator.RunForeverAsync(server, Console.WriteLine);
        }
        catch (Exception error)
        {
            // The fault has to be added before the signal, because AddFault counts nothing
            // afterwards.
            AddFault($"What was killed does not start again: {error}");
            endSignal.Set();
        }
    }

    void StartDevice(string deviceId)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll");
        var device = Process.Start(new ProcessStartInfo("dotnet",
            [program, "soak-device", server.Address, folder.FullName, deviceId, hasTrouble ? "trouble" : ""])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // The device is listed before its exit can be reported, so RestartDevice finds it there to
        // remove.
        lock (collectionsLock)
            devices.Add(device);
        // Split keeps empty words, so an "outcome" line that ends in a space still has four words,
        // the last one empty for a match that does not count. The null at the end of the output
        // becomes an empty array, which fits no case.
        device.OutputDataReceived += (_, output) => HandleMessage(output.Data?.Split(' ') ?? []);
        device.ErrorDataReceived += (_, output) =>
        {
            if (IsUnexpectedError(output.Data))
                AddFault(output.Data);
        };
        device.EnableRaisingEvents = true;
        device.Exited += (_, _) => RestartDevice(device, deviceId);
        // Reading begins after the handlers are attached, so no line is missed.
        device.BeginOutputReadLine();
        device.BeginErrorReadLine();
    }

    void RestartDevice(Process device, string deviceId)
    {
        lock (collectionsLock)
        {
            if (endSignal.IsSet)
                return;
            devices.Remove(device);
            // With outages, the server is expected to be down at times, so its end says nothing
            // here.
            if (!hasOutages && server.HasEnded)
            {
                AddFault("The server has ended.");
                endSignal.Set();
                return;
            }
        }
        // With trouble, devices kill themselves on purpose. The new process gets the same device
        // id, so the same player comes back.
        if (!hasTrouble)
            AddFault("A device has died.");
        StartDevice(deviceId);
    }

    void HandleMessage(string[] words)
    {
        lock (collectionsLock)
        {
            if (endSignal.IsSet)
                return;
            switch (words)
            {
                case ["abandoned", var room]:
                    MarkAsAbandoned(room);
                    break;
                case ["seat-lost", var room]:
                    MarkAsAbandoned(room);
                    lostSeatCount++;
                    break;
                case ["outcome", var room, var deviceResult, var serverResult]:
                    CheckServerResult(room, deviceResult, serverResult);
                    break;
                case ["report", var room, var reportFile]:
                    // The message carries only the path of the report, and the file is deleted as
                    // soon as it has been read.
                    var report = JsonConvert.DeserializeObject<MatchReport>(File.ReadAllText(reportFile))!;
                    File.Delete(reportFile);
                    AddReport(room, report);
                    break;
            }
        }
    }

    void MarkAsAbandoned(string room)
    {
        abandonedRooms.Add(room);
        // A report that already waits for this room is dropped, since it would wait for a partner
        // that may never come.
        firstReportByRoom.Remove(room);
    }

    void AddReport(string room, MatchReport report)
    {
        if (report.LostWithLifeLeft && !hasTrouble)
            AddFault($"Room {room}: somebody lost who was not beaten");
        // In an abandoned room, one report is enough to finish the match. Otherwise the first
        // report is stored, and the second takes it out again and finishes the match with both.
        if (abandonedRooms.Contains(room))
            FinishMatch(room, [report],
                report.LostWithLifeLeft ? "whoever stayed has lost without being beaten" : null);
        else if (firstReportByRoom.Remove(room, out var opponentReport))
            FinishMatch(room, [report, opponentReport], fault: null);
        else
            firstReportByRoom[room] = report;
    }

    /// <param name="deviceResult">"won", "lost", "left", "crashed" or "not-started".</param>
    /// <param name="serverResult">"Won", "Lost", or empty if the match does not count.</param>
    void CheckServerResult(string room, string deviceResult, string serverResult)
    {
        var isCorrect = deviceResult switch
        {
            "won" => serverResult == "Won",
            "lost" => serverResult == "Lost",
            // During an outage, a match can start on the server but not on the device.
            "not-started" => serverResult == "" || (hasOutages && serverResult == "Lost"),
            // A player who left or whose device crashed may have won shortly before.
            _ => serverResult is "Won" or "Lost",
        };
        // During outages, "won" on the device and nothing on the server counts as a missing
        // result. Without outages the same pair is a fault, and "won" against "Lost" is one in
        // either case.
        if (!isCorrect && hasOutages && serverResult.Length == 0)
            missingResultCount++;
        else if (!isCorrect)
            AddFault($"Room {room}: for the server a player has \"{serverResult}\", "
                + $"and his device says that he has {deviceResult}");
        // The second result of a room is compared with the first. "Won" twice or "Lost" twice is a
        // fault, but two empty results agree that the match counts for nobody.
        if (!firstServerResultByRoom.Remove(room, out var opponentServerResult))
            firstServerResultByRoom[room] = serverResult;
        else if (serverResult == opponentServerResult && serverResult.Length > 0)
            AddFault($"Room {room}: for the server both players have \"{serverResult}\"");
    }

    void FinishMatch(string room, MatchReport[] reports, string? fault)
    {
        // A device that was not the referee reports empty states, so the longest list is the
        // referee's.
        var refereeStates = reports.MaxBy(report => report.RefereeStates.Count)!.RefereeStates;
        // A fault that the caller passes in takes precedence, and the states are then not
        // compared.
        fault ??= reports.Select(report => MatchLog.FindDifference(refereeStates, report.ShownStates))
            .FirstOrDefault(difference => difference is not null);
        if (fault is not null)
        {
            var path = Path.Combine(Path.GetTempPath(), $"korvu-{room}.json");
            File.WriteAllText(path, JsonConvert.SerializeObject(new { refereeStates, reports }, Formatting.Indented));
            var recordedMatchJson = reports.Select(report => report.RecordedMatchJson)
                .FirstOrDefault(json => json is not null);
            AddFault($"Room {room}: {fault}. All that the devices knew is in {path}; "
                + ReplayCommand.SaveMatchAndGetReplayHint(room, recordedMatchJson));
        }
        matchCount++;
        if (matchCount % 10 == 0)
            Console.WriteLine($"{matchCount} matches, {faultCount} faults, {stopwatch.Elapsed.TotalSeconds:N0} s");
        // Runs under the lock of HandleMessage, so no message that follows the last match can
        // change the counts of matches or lost seats.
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
