using System.Runtime.InteropServices;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures the memory and processor time of the main menu while nobody uses it. Needs an X display without a window
/// manager, such as xvfb-run provides.
/// </summary>
public sealed partial class IdleMenu : IBenchmark
{
    public string Run()
    {
        GameProcess.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        Task.Run(() => GameProcess.CreatePlayerAsync(folder)).Wait();
        // A player's first start does more work than all later starts.
        using (var unmeasuredGame = GameProcess.Start(folder))
            unmeasuredGame.WaitForOutputAndGetTimes(GameProcess.MainMenuLogText);

        using var game = GameProcess.Start(folder);
        game.WaitForOutputAndGetTimes(GameProcess.MainMenuLogText);
        var display = OpenDisplay(name: 0);
        var rootWindow = DefaultRootWindow(display);
        var window = FindLargestChild(display, rootWindow);
        Focus(window);
        // After its start, the game paints the pictures of other screens for a while.
        Thread.Sleep(20_000);
        var memoryMegabytes = ProcessCost.GetMemoryMegabytes(game.ProcessId);
        var frontCpuShare = ProcessCost.MeasureCpuShareAsText(game.ProcessId);
        Focus(rootWindow);
        var backgroundCpuShare = ProcessCost.MeasureCpuShareAsText(game.ProcessId);
        // Tells the window that it is minimised, as a window manager would.
        const nint minimisedState = 3;
        var stateProperty = GetAtom(display, "WM_STATE", onlyIfExists: 0);
        ChangeProperty(display, window, stateProperty, type: stateProperty, format: 32, mode: 0,
            [minimisedState, 0], count: 2);
        Flush(display);
        var minimisedCpuShare = ProcessCost.MeasureCpuShareAsText(game.ProcessId);
        return $"{memoryMegabytes:F0} MB; in front {frontCpuShare}, in the background {backgroundCpuShare}, "
            + $"minimised {minimisedCpuShare}";

        void Focus(nint focusedWindow)
        {
            SetInputFocus(display, focusedWindow, revertTo: 0, time: 0);
            Flush(display);
        }
    }

    static unsafe nint FindLargestChild(nint display, nint parent)
    {
        QueryTree(display, parent, out _, out _, out var children, out var childCount);
        var largest = (Window: parent, Area: 0L);
        for (var i = 0; i < childCount; i++)
        {
            GetGeometry(display, children[i], out _, out _, out _, out var width, out var height, out _, out _);
            if ((long)width * height > largest.Area)
                largest = (children[i], (long)width * height);
        }
        return largest.Window;
    }

    const string X11 = "libX11.so.6";

    [LibraryImport(X11, EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static partial nint DefaultRootWindow(nint display);

    [LibraryImport(X11, EntryPoint = "XQueryTree")]
    private static unsafe partial int QueryTree(nint display, nint window, out nint root, out nint parent,
        out nint* children, out uint childCount);

    [LibraryImport(X11, EntryPoint = "XGetGeometry")]
    private static partial int GetGeometry(nint display, nint window, out nint root, out int x, out int y,
        out uint width, out uint height, out uint borderWidth, out uint depth);

    [LibraryImport(X11, EntryPoint = "XSetInputFocus")]
    private static partial int SetInputFocus(nint display, nint window, int revertTo, nint time);

    [LibraryImport(X11, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint GetAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(X11, EntryPoint = "XChangeProperty")]
    private static partial int ChangeProperty(nint display, nint window, nint property, nint type, int format, int mode,
        nint[] data, int count);

    [LibraryImport(X11, EntryPoint = "XFlush")]
    private static partial int Flush(nint display);
}
