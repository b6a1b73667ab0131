using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Newtonsoft.Json;
using Korvu.Server.Tests;

namespace Korvu.Benchmarks.Soak;

/// <summary>
/// `soak [MATCHES]` lets devices play against each other over a real server, each in a process of its own, and compares all
/// copies of each match before every step.
/// </summary>
static class SoakCommand
{
    const int Devices = 8;

    public static int Run(string[] args)
    {
        var matches = args.Length > 0 ? int.Parse(args[0]) : 1000;
        using var server = ServerProgram.StartAsync().GetAwaiter().GetResult();
        var folder = Directory.CreateTempSubdirectory("korvu-soak-");
        var waiting = new Dictionary<string, MatchReport>();
        var (played, failed) = (0, 0);
        var watch = Stopwatch.StartNew();
        using var done = new ManualResetEventSlim();

        var devices = Enumerable.Range(0, Devices).Select(_ => Start(server.Address, folder.FullName, Hear)).ToArray();
        done.Wait();
        foreach (var device in devices)
            device.Kill();
        folder.Delete(recursive: true);
        Console.WriteLine($"{played} matches in {watch.Elapsed.TotalSeconds:N0} s, {failed} with a fault");
        return failed == 0 ? 0 : 1;

        void Hear(string said)
        {
            lock (waiting)
            {
                if (done.IsSet)
                    return;
                if (said.Split(' ') is not ["over", var room, var file, ..])
                {
                    Console.WriteLine(said);
                    failed++;
                    if (said == "gone")
                        done.Set();
                    return;
                }
                var report = JsonConvert.DeserializeObject<MatchReport>(File.ReadAllText(file))!;
                File.Delete(file);
                if (!waiting.Remove(room, out var other))
                {
                    waiting[room] = report;
                    return;
                }
                var referee = report.Referee.Count > 0 ? report.Referee : other.Referee;
                if ((MatchLog.FindDifference(referee, report.Shown) ?? MatchLog.FindDifference(referee, other.Shown)) is { } difference)
                {
                    failed++;
                    Console.WriteLine($"Room {room}, {difference}");
                }
                if (++played % 50 == 0)
                    Console.WriteLine($"{played} matches, {failed} faults, {watch.Elapsed.TotalSeconds:N0} s");
                if (played == matches)
                    done.Set();
            }
        }
    }

    static Process Start(string address, string folder, Action<string> hear)
    {
        var process = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { Path.Combine(AppContext.BaseDirectory, "Korvu.Benchmarks.dll"), "soak-device", address, folder },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.OutputDataReceived += (_, line) =>
        {
            if (line.Data is { Length: > 0 } said && (said.StartsWith("over ") || said.Contains("did not come to its end")))
                hear(said);
        };
        process.ErrorDataReceived += (_, line) =>
        {
            if (line.Data is { Length: > 0 } said)
                hear(said);
        };
        process.EnableRaisingEvents = true;
        process.Exited += (_, _) => hear("gone");
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        return process;
    }
}
