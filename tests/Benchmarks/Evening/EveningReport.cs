using System.Runtime;
using System.Text.RegularExpressions;
using Korvu.Benchmarks.Soak;
using Korvu.Engine.Windows;
using Korvu.Game.Tests.Battle;
using LogLevel = Korvu.Engine.Diagnostics.LogLevel;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// Collects faults while the game is played: logged errors, slow frames, dead ends and growing memory. A fault is
/// printed when it occurs for the first time, and only counted after that.
/// </summary>
sealed partial class EveningReport
{
    const double SlowFrameMilliseconds = 50, Megabyte = 1 << 20;

    /// <summary>After this time without a new frame, the game counts as frozen.</summary>
    const int FreezeSeconds = 120;

    const int MaxRecentActions = 16;

    readonly World world;
    readonly GameWindow? window;
    readonly TextWriter output = Console.Out;
    readonly Dictionary<string, int> faultCounts = [];
    readonly Queue<string> recentActions = new();
    readonly List<(double Hours, double Megabytes)> memoryAfterMatches = [];
    readonly List<Dictionary<string, long>> resourcesAfterMatches = [];
    readonly Timer freezeTimer;
    MatchRecorder? recorder;
    string lastState = "the start";
    long lastFrameTime = System.Environment.TickCount64;
    int pictureCount;

    public EveningReport(World world, GameWindow? window)
    {
        (this.world, this.window) = (world, window);
        // Hides the game's own output, because it would repeat the errors of this report.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        Log.MessageLogged += (level, line) =>
        {
            if (level != LogLevel.Info && SoakCommand.IsUnexpectedError(line))
                AddFault(line);
        };
        freezeTimer = new Timer(_ => ExitIfFrozen(), null, TimeSpan.FromSeconds(FreezeSeconds),
            TimeSpan.FromSeconds(1));
    }

    public int MatchCount { get; private set; }

    /// <summary>How many menu screens the player has visited.</summary>
    public int VisitCount { get; private set; }

    static string State => GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start";

    /// <summary>Runs a frame of the game, and reports it if it was slow.</summary>
    public void RunFrame(Action<float> step, float seconds)
    {
        // The first frame may be slow, because it loads the game before anything is visible.
        if (world.Clock.RealNow == 0)
            step(seconds);
        else
            RunMeasuredFrame(step, seconds);
        Interlocked.Exchange(ref lastFrameTime, System.Environment.TickCount64);
        if (lastState == State)
            return;
        lastState = State;
        AddAction($"({lastState})");
        if (lastState.StartsWith("Hub"))
            VisitCount++;
        if (lastState == "CardGame.Gameplay")
            GameplayService.Instance!.GameplayInitalised += StartRecording;
    }

    void RunMeasuredFrame(Action<float> step, float seconds)
    {
        var workTime = FrameMeter.GetThreadCpuMilliseconds();
        var compilationTime = JitInfo.GetCompilationTime(currentThread: true);
        var pauseTime = GC.GetTotalPauseDuration();
        var uploadedBytes = Textures.UploadedBytes;
        step(seconds);
        workTime = FrameMeter.GetThreadCpuMilliseconds() - workTime;
        if (workTime <= SlowFrameMilliseconds)
            return;
        compilationTime = JitInfo.GetCompilationTime(currentThread: true) - compilationTime;
        pauseTime = GC.GetTotalPauseDuration() - pauseTime;
        uploadedBytes = Textures.UploadedBytes - uploadedBytes;
        AddFault($"A frame in {lastState} took {workTime:F0} ms",
            $", {compilationTime.TotalMilliseconds:F0} of them to compile code, "
            + $"while the collector paused {pauseTime.TotalMilliseconds:F0} ms "
            + $"and {uploadedBytes / Megabyte:F1} MB of pictures went to the graphics card");
    }

    /// <summary>Remembers an action of the player. The latest actions are printed with a new fault.</summary>
    public void AddAction(string action)
    {
        recentActions.Enqueue(action);
        if (recentActions.Count > MaxRecentActions)
            recentActions.Dequeue();
    }

    /// <summary>
    /// Reports that the player cannot continue. Also lists the open panels and the objects that receive keys.
    /// </summary>
    public void AddDeadEnd(string description)
    {
        var panels = world.FindAll<UIPanel>().Select(static panel =>
            $"{panel.PanelId} ({panel.CurrentState}{(panel.Locked ? ", locked" : "")})");
        var keyReceivers = world.FindAll<FocusScope>().Select(static scope => scope.Object.Name);
        AddFault($"Dead end in {State}: {description}",
            $"\n    before {string.Join(", ", panels)}; the keys belong to {string.Join(", ", keyReceivers)}");
    }

    public void ReportMatch(string opponent)
    {
        MatchCount++;
        recorder = null;
        var (hours, megabytes) = (world.Clock.Now / 3600, GC.GetTotalMemory(forceFullCollection: true) / Megabyte);
        memoryAfterMatches.Add((hours, megabytes));
        resourcesAfterMatches.Add(MeasureComponentsAndTextures());
        output.WriteLine($"Match {MatchCount} against {opponent}, {hours:F2} hours, {VisitCount} visits: "
            + $"{megabytes:F0} MB, {Textures.Bytes / Megabyte:F0} MB of pictures, "
            + $"{System.Environment.WorkingSet / Megabyte:F0} MB in all, "
            + $"{world.FindAll<Component>(includeInactive: true).Count()} components, "
            + $"{faultCounts.Values.Sum()} faults");
    }

    /// <summary>
    /// Prints a summary, with the most frequent faults first. Returns 0 if matches were played without a fault.
    /// </summary>
    public int PrintSummary()
    {
        freezeTimer.Dispose();
        foreach (var (fault, count) in faultCounts.OrderByDescending(static entry => entry.Value))
            output.WriteLine($"{count} times: {fault}");
        if (MatchCount == 0)
            return 1;
        // The caches still grow during the first third of the matches, so the comparison begins after it.
        var startIndex = MatchCount / 3;
        output.WriteLine($"{MatchCount} matches and {VisitCount} visits to the menus "
            + $"in {world.Clock.Now / 3600:F2} hours of the game, {faultCounts.Count} kinds of faults, "
            + $"memory from {memoryAfterMatches[startIndex].Megabytes:F0} "
            + $"to {memoryAfterMatches[^1].Megabytes:F0} MB");
        var growth = resourcesAfterMatches[^1].Select(entry =>
            (Name: entry.Key, Amount: entry.Value - resourcesAfterMatches[startIndex].GetValueOrDefault(entry.Key)));
        foreach (var (name, amount) in growth.OrderByDescending(static entry => entry.Amount).Take(12))
            output.WriteLine($"    {amount} more {name}");
        return faultCounts.Count == 0 ? 0 : 1;
    }

    /// <summary>Returns the number of components of each type and the kilobytes of each texture.</summary>
    Dictionary<string, long> MeasureComponentsAndTextures()
    {
        var amounts = Textures.GetBytesByName()
            .ToDictionary(static entry => $"KB of the picture {entry.Key}", static entry => entry.Value >> 10);
        foreach (var (type, count) in world.FindAll<Component>(includeInactive: true)
            .CountBy(static component => component.GetType()))
            amounts[type.Name] = count;
        return amounts;
    }

    void StartRecording()
    {
        GameplayService.Instance!.GameplayInitalised -= StartRecording;
        recorder = new MatchRecorder();
    }

    /// <summary>Ends the process if the game is frozen. Runs on a timer, because the main thread hangs then.</summary>
    void ExitIfFrozen()
    {
        if (System.Environment.TickCount64 - Interlocked.Read(ref lastFrameTime) < FreezeSeconds * 1000)
            return;
        output.WriteLine($"The game hangs in {lastState} after {string.Join(", ", recentActions)}");
        System.Environment.Exit(1);
    }

    void AddFault(string fault, string details = "")
    {
        // Faults that differ only in their numbers count as the same.
        var kind = NumberRegex().Replace(fault.Split('\n')[0], "#");
        faultCounts[kind] = faultCounts.GetValueOrDefault(kind) + 1;
        if (faultCounts[kind] > 1)
            return;
        output.WriteLine($"{fault}{details}\n    in {State} after {string.Join(", ", recentActions)}");
        if (State.StartsWith("CardGame"))
            output.WriteLine($"    {ReplayCommand.Save($"evening-{faultCounts.Count}", recorder?.Script?.ToJson())}");
        window?.Save($"pictures/evening-{pictureCount++}.png");
    }

    [GeneratedRegex(@"-?\d+([.,]\d+)*")]
    private static partial Regex NumberRegex();
}
