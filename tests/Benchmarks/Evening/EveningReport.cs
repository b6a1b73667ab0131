using System.Runtime;
using System.Text.RegularExpressions;
using Korvu.Benchmarks.Soak;
using Korvu.Engine.Windows;
using Korvu.Game.Tests.Battle;
using LogLevel = Korvu.Engine.Diagnostics.LogLevel;

namespace Korvu.Benchmarks.Evening;

/// <summary>Reports errors, slow frames, dead ends and the use of memory while the game is played.</summary>
sealed partial class EveningReport
{
    const double SlowFrameMilliseconds = 50, BytesPerMegabyte = 1 << 20;

    const int FreezeTimeoutSeconds = 120;

    const int MaxRecentActions = 16;

    readonly World world;
    readonly GameWindow? window;
    readonly TextWriter output = Console.Out;
    readonly Dictionary<string, int> faultCounts = [];
    readonly Queue<string> recentActions = new();
    readonly List<(double Hours, double Megabytes)> memoryAfterMatches = [];

    /// <summary>After each match: the number of components of each type, and the kilobytes of each texture.</summary>
    readonly List<Dictionary<string, long>> amountsAfterMatches = [];

    readonly Timer freezeTimer;
    MatchRecorder? recorder;
    string lastStatePath = "the start";
    long lastFrameEndTickCount = System.Environment.TickCount64;
    int screenshotCount;

    public EveningReport(World world, GameWindow? window)
    {
        (this.world, this.window) = (world, window);
        // This report prints the game's errors itself, so the game's own output is hidden.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        Log.MessageLogged += (level, line) =>
        {
            if (level != LogLevel.Info && SoakCommand.IsUnexpectedError(line))
                AddFault(line);
        };
        freezeTimer = new Timer(_ => ExitIfFrozen(), null, TimeSpan.FromSeconds(FreezeTimeoutSeconds),
            TimeSpan.FromSeconds(1));
    }

    public int MatchCount { get; private set; }

    public int MenuVisitCount { get; private set; }

    static string StatePath => GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start";

    public void MeasureFrame(Action<float> runFrame, float seconds)
    {
        // The first frame may be slow, because it loads the game before anything is visible.
        if (world.Clock.UnscaledNow == 0)
            runFrame(seconds);
        else
            RunMeasuredFrame(runFrame, seconds);
        Interlocked.Exchange(ref lastFrameEndTickCount, System.Environment.TickCount64);
        if (lastStatePath == StatePath)
            return;
        lastStatePath = StatePath;
        AddAction($"({lastStatePath})");
        if (lastStatePath.StartsWith("Hub"))
            MenuVisitCount++;
        if (lastStatePath == "CardGame.Gameplay")
            GameplayService.Instance!.GameplayInitalised += StartRecording;
    }

    void RunMeasuredFrame(Action<float> runFrame, float seconds)
    {
        var cpuMillisecondsBefore = FrameMeter.GetThreadCpuMilliseconds();
        var compilationTimeBefore = JitInfo.GetCompilationTime(currentThread: true);
        var pauseTimeBefore = GC.GetTotalPauseDuration();
        var uploadedBytesBefore = Textures.UploadedBytes;
        runFrame(seconds);
        var cpuMilliseconds = FrameMeter.GetThreadCpuMilliseconds() - cpuMillisecondsBefore;
        if (cpuMilliseconds <= SlowFrameMilliseconds)
            return;
        var compilationTime = JitInfo.GetCompilationTime(currentThread: true) - compilationTimeBefore;
        var pauseTime = GC.GetTotalPauseDuration() - pauseTimeBefore;
        var uploadedBytes = Textures.UploadedBytes - uploadedBytesBefore;
        AddFault($"A frame in {lastStatePath} took {cpuMilliseconds:F0} ms",
            $", {compilationTime.TotalMilliseconds:F0} of them to compile code, "
            + $"while the collector paused {pauseTime.TotalMilliseconds:F0} ms "
            + $"and {uploadedBytes / BytesPerMegabyte:F1} MB of pictures went to the graphics card");
    }

    public void AddAction(string action)
    {
        recentActions.Enqueue(action);
        if (recentActions.Count > MaxRecentActions)
            recentActions.Dequeue();
    }

    public void AddDeadEnd(string description)
    {
        var openPanels = world.FindAll<UIPanel>().Select(static panel =>
            $"{panel.PanelId} ({panel.CurrentState}{(panel.Locked ? ", locked" : "")})");
        var keyReceivers = world.FindAll<FocusScope>().Select(static scope => scope.Object.Name);
        AddFault($"Dead end in {StatePath}: {description}",
            $"\n    before {string.Join(", ", openPanels)}; the keys belong to {string.Join(", ", keyReceivers)}");
    }

    public void ReportMatch(string opponent)
    {
        MatchCount++;
        recorder = null;
        var (hours, megabytes) =
            (world.Clock.Now / 3600, GC.GetTotalMemory(forceFullCollection: true) / BytesPerMegabyte);
        memoryAfterMatches.Add((hours, megabytes));
        amountsAfterMatches.Add(CountComponentsAndTextureKilobytes());
        output.WriteLine($"Match {MatchCount} against {opponent}, {hours:F2} hours, {MenuVisitCount} visits: "
            + $"{megabytes:F0} MB, {Textures.TotalBytes / BytesPerMegabyte:F0} MB of pictures, "
            + $"{System.Environment.WorkingSet / BytesPerMegabyte:F0} MB in all, "
            + $"{world.FindAll<Component>(includeInactive: true).Count()} components, "
            + $"{faultCounts.Values.Sum()} faults");
    }

    public int PrintSummary()
    {
        freezeTimer.Dispose();
        foreach (var (fault, count) in faultCounts.OrderByDescending(static entry => entry.Value))
            output.WriteLine($"{count} times: {fault}");
        if (MatchCount == 0)
            return 1;
        // The caches still grow during the first third of the matches, so this third is not compared.
        var comparisonStart = MatchCount / 3;
        output.WriteLine($"{MatchCount} matches and {MenuVisitCount} visits to the menus "
            + $"in {world.Clock.Now / 3600:F2} hours of the game, {faultCounts.Count} kinds of faults, "
            + $"memory from {memoryAfterMatches[comparisonStart].Megabytes:F0} "
            + $"to {memoryAfterMatches[^1].Megabytes:F0} MB");
        var firstAmounts = amountsAfterMatches[comparisonStart];
        var growth = amountsAfterMatches[^1].Select(entry =>
            (Name: entry.Key, Amount: entry.Value - firstAmounts.GetValueOrDefault(entry.Key)));
        foreach (var (name, amount) in growth.OrderByDescending(static entry => entry.Amount).Take(12))
            output.WriteLine($"    {amount} more {name}");
        return faultCounts.Count == 0 ? 0 : 1;
    }

    Dictionary<string, long> CountComponentsAndTextureKilobytes()
    {
        var amounts = Textures.GetTotalBytesPerName()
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

    void ExitIfFrozen()
    {
        if (System.Environment.TickCount64 - Interlocked.Read(ref lastFrameEndTickCount) < FreezeTimeoutSeconds * 1000)
            return;
        output.WriteLine($"The game hangs in {lastStatePath} after {string.Join(", ", recentActions)}");
        System.Environment.Exit(1);
    }

    void AddFault(string fault, string details = "")
    {
        var kind = NumberRegex().Replace(fault.Split('\n')[0], "#");
        faultCounts[kind] = faultCounts.GetValueOrDefault(kind) + 1;
        if (faultCounts[kind] > 1)
            return;
        output.WriteLine($"{fault}{details}\n    in {StatePath} after {string.Join(", ", recentActions)}");
        if (StatePath.StartsWith("CardGame"))
            output.WriteLine(
                $"    {ReplayCommand.SaveMatchAndGetReplayHint($"evening-{faultCounts.Count}", recorder?.Recording?.ToJson())}");
        window?.SaveScreenshot($"pictures/evening-{screenshotCount++}.png");
    }

    [GeneratedRegex(@"-?\d+([.,]\d+)*")]
    private static partial Regex NumberRegex();
}
