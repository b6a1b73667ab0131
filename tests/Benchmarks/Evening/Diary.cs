using System.Runtime;
using System.Text.RegularExpressions;
using Korvu.Benchmarks.Soak;
using Korvu.Engine.Windows;
using Korvu.Game.Tests.Battle;
using LogLevel = Korvu.Engine.Diagnostics.LogLevel;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// Collects what goes wrong in an evening. Each kind of fault is printed once and counted from then on.
/// </summary>
sealed partial class Diary
{
    const double LongFrame = 50, Megabyte = 1 << 20;

    /// <summary>A frame that takes longer than this, in real seconds, will never end.</summary>
    const int Standstill = 120;

    readonly World world;
    readonly GameWindow? window;
    readonly TextWriter output = Console.Out;
    readonly Dictionary<string, int> faults = [];
    readonly List<(double Hours, double Megabytes)> memory = [];
    readonly Queue<string> deeds = new();
    readonly List<Dictionary<string, long>> possessions = [];
    readonly Timer watchdog;
    MatchRecorder? recorder;
    string place = "the start";
    long lastFrame = System.Environment.TickCount64;
    int pictures;

    public Diary(World world, GameWindow? window)
    {
        (this.world, this.window) = (world, window);
        // The game also prints what it logs. Reading the log alone avoids counting everything twice.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        Log.Written += (level, line) =>
        {
            if (level != LogLevel.Info && SoakCommand.IsComplaint(line))
                Note(line);
        };
        watchdog = new Timer(_ => EndStandstill(), null, TimeSpan.FromSeconds(Standstill), TimeSpan.FromSeconds(1));
    }

    public int Matches { get; private set; }

    /// <summary>How many menu screens the player has visited.</summary>
    public int Visits { get; private set; }

    static string Place => GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start";

    /// <summary>Runs a frame, and notes it when it keeps the game's thread busy for too long.</summary>
    public void Watch(Action<float> step, float seconds)
    {
        var (before, compiled, paused, sent) =
            (FrameMeter.ThreadMilliseconds(), JitInfo.GetCompilationTime(currentThread: true),
                GC.GetTotalPauseDuration(), Textures.UploadedBytes);
        // The first frame builds the scene while the screen is still empty, so it may be slow.
        var isFirst = world.Clock.RealNow == 0;
        step(seconds);
        if (!isFirst && FrameMeter.ThreadMilliseconds() - before is > LongFrame and var worked)
            Note($"A frame in {place} took {worked:F0} ms",
                $", {(JitInfo.GetCompilationTime(currentThread: true) - compiled).TotalMilliseconds:F0} of them to compile code, "
                + $"while the collector paused {(GC.GetTotalPauseDuration() - paused).TotalMilliseconds:F0} ms and {(Textures.UploadedBytes - sent) / Megabyte:F1} MB of pictures went to the graphics card");
        Interlocked.Exchange(ref lastFrame, System.Environment.TickCount64);
        if (place == Place)
            return;
        place = Place;
        Did($"({place})");
        if (place.StartsWith("Hub"))
            Visits++;
        if (place == "CardGame.Gameplay")
            GameplayService.Instance!.GameplayInitalised += BeginRecord;
    }

    /// <summary>Remembers an action of the player, to print it with the next fault.</summary>
    public void Did(string deed)
    {
        deeds.Enqueue(deed);
        if (deeds.Count > 16)
            deeds.Dequeue();
    }

    /// <summary>Notes that the player cannot go on, with everything on the screen that could be in the way.</summary>
    public void NoteDeadEnd(string what) =>
        Note($"Dead end in {Place}: {what}",
            $"\n    before {string.Join(", ", world.FindAll<UIPanel>().Select(static panel => $"{panel.PanelId} ({panel.CurrentState}{(panel.Locked ? ", locked" : "")})"))}; "
            + $"the keys belong to {string.Join(", ", world.FindAll<FocusScope>().Select(static scope => scope.Object.Name))}");

    public void EndMatch(string opponent)
    {
        Matches++;
        recorder = null;
        var (hours, megabytes) = (world.Clock.Now / 3600, GC.GetTotalMemory(forceFullCollection: true) / Megabyte);
        memory.Add((hours, megabytes));
        possessions.Add(Count());
        output.WriteLine($"Match {Matches} against {opponent}, {hours:F2} hours, {Visits} visits: {megabytes:F0} MB, {Textures.Bytes / Megabyte:F0} MB of pictures, "
            + $"{System.Environment.WorkingSet / Megabyte:F0} MB in all, {world.FindAll<Component>(includeInactive: true).Count()} components, "
            + $"{faults.Values.Sum()} faults");
    }

    /// <summary>Prints a summary, the most frequent faults first. Returns 0 if there are none.</summary>
    public int Close()
    {
        watchdog.Dispose();
        foreach (var (fault, times) in faults.OrderByDescending(static entry => entry.Value))
            output.WriteLine($"{times} times: {fault}");
        if (Matches == 0)
            return 1;
        // The first matches fill caches that stay for good, so they do not count.
        var settled = memory.Skip(memory.Count / 3).ToList();
        output.WriteLine($"{Matches} matches and {Visits} visits to the menus in {world.Clock.Now / 3600:F2} hours of the game, {faults.Count} kinds of faults, "
            + $"memory from {settled[0].Megabytes:F0} to {settled[^1].Megabytes:F0} MB");
        var early = possessions[possessions.Count / 3];
        foreach (var (what, grown) in possessions[^1]
            .Select(now => (now.Key, now.Value - early.GetValueOrDefault(now.Key)))
            .OrderByDescending(static thing => thing.Item2).Take(12))
            output.WriteLine($"    {grown} more {what}");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Counts the objects of each kind, to find out which ones accumulate.</summary>
    Dictionary<string, long> Count()
    {
        var counted = Textures.GetBytesByName()
            .ToDictionary(static entry => $"KB of the picture {entry.Key}", static entry => entry.Value >> 10);
        foreach (var (type, number) in world.FindAll<Component>(includeInactive: true)
            .CountBy(static component => component.GetType()))
            counted[type.Name] = number;
        return counted;
    }

    void BeginRecord()
    {
        GameplayService.Instance!.GameplayInitalised -= BeginRecord;
        recorder = new MatchRecorder();
    }

    /// <summary>Ends the process when a frame hangs, because the game itself can no longer report it.</summary>
    void EndStandstill()
    {
        if (System.Environment.TickCount64 - Interlocked.Read(ref lastFrame) < Standstill * 1000)
            return;
        output.WriteLine($"The game hangs in {place} after {string.Join(", ", deeds)}");
        System.Environment.Exit(1);
    }

    void Note(string fault, string details = "")
    {
        var kind = Number().Replace(fault.Split('\n')[0], "#");
        faults[kind] = faults.GetValueOrDefault(kind) + 1;
        if (faults[kind] > 1)
            return;
        output.WriteLine($"{fault}{details}\n    in {Place} after {string.Join(", ", deeds)}");
        if (Place.StartsWith("CardGame"))
            output.WriteLine($"    {AgainCommand.Keep($"evening-{faults.Count}", recorder?.Script?.Write())}");
        window?.Save($"pictures/evening-{pictures++}.png");
    }

    [GeneratedRegex(@"-?\d+([.,]\d+)*")]
    private static partial Regex Number();
}
