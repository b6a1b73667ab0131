using System.Runtime.InteropServices;

namespace Korvu.Benchmarks;

/// <summary>
/// Measures the memory and processor time of the main menu while nobody uses it: with its window in front, in the
/// background and minimised. Needs an X display without a window manager, such as xvfb-run provides.
/// </summary>
public sealed partial class IdleMenu : IBenchmark
{
    public string Run()
    {
        GameProcess.WarmUp();
        var folder = Directory.CreateTempSubdirectory("korvu-benchmark-").FullName;
        Task.Run(() => GameProcess.CreatePlayerAsync(folder)).Wait();
        // The first start with this player does more work, so it is not measured.
        using (var unmeasuredGame = GameProcess.Start(folder))
            unmeasuredGame.WaitForOutput(GameProcess.MainMenuLogText);

        using var game = GameProcess.Start(folder);
        game.WaitForOutput(GameProcess.MainMenuLogText);
        var display = OpenDisplay(0);
        var root = DefaultRootWindow(display);
        var window = FindLargestChild(display, root);
        Focus(window);
        // Waits until the game has painted the pictures of the next screens.
        Thread.Sleep(20_000);
        var memory = ProcessCost.GetMemoryMegabytes(game.ProcessId);
        var frontShare = ProcessCost.MeasureCpuShare(game.ProcessId);
        Focus(root);
        var backgroundShare = ProcessCost.MeasureCpuShare(game.ProcessId);
        // Tells the window that it is minimised, as a window manager would.
        var stateProperty = GetAtom(display, "WM_STATE", 0);
        ChangeProperty(display, window, stateProperty, stateProperty, 32, 0, [3, 0], 2);
        Flush(display);
        var minimisedShare = ProcessCost.MeasureCpuShare(game.ProcessId);
        return $"{memory:F0} MB; in front {frontShare}, in the background {backgroundShare}, "
            + $"minimised {minimisedShare}";

        void Focus(nint target)
        {
            SetInputFocus(display, target, 0, 0);
            Flush(display);
        }
    }

    static unsafe nint FindLargestChild(nint display, nint root)
    {
        QueryTree(display, root, out _, out _, out var children, out var count);
        var largest = (Window: root, Area: 0L);
        for (var i = 0; i < count; i++)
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
        out nint* children, out uint count);

    [LibraryImport(X11, EntryPoint = "XGetGeometry")]
    private static partial int GetGeometry(nint display, nint window, out nint root, out int x, out int y,
        out uint width, out uint height, out uint border, out uint depth);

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
