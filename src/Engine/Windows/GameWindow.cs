using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Korvu.Engine.Inputs;
using Raylib_cs;
using SkiaSharp;
using NativeMemory = Korvu.Engine.Diagnostics.NativeMemory;

namespace Korvu.Engine.Windows;

/// <summary>
/// The host that shows a world in a window: it feeds the input, steps the world and draws it. One window is open at a
/// time, and everything about it happens on the thread that opened it.
/// </summary>
public sealed class GameWindow : IDisposable
{
    // After a halt, by a debugger or a sleeping machine, the game goes on from where it was.
    const float LongestStep = 0.25f;

    static readonly Key[] Keys = Enum.GetValues<Key>();

    readonly World world;
    readonly Painter painter;
    readonly LeftButton leftButton = new();
    readonly FramePace pace;
    readonly Garbage garbage = new();
    WindowManners? manners;

    public GameWindow(World world, string title = "Korvu", int width = 1280, int height = 720)
    {
        this.world = world;
        pace = new FramePace(world);
        Display.Require();
        NativeMemory.ReturnLargeBlocks();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A match goes on for both players, also when the one who referees it puts his window away.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new NoDisplayException();
        Raylib.SetExitKey(KeyboardKey.Null);
        // Only a Mac tells the pointer's place in points. The window library's own scale is wrong as soon as the window
        // changes its size.
        Raylib.SetMouseScale(1, 1);
        Gpu.Open();
        FollowSize();
        painter = new Painter(world);
        world.Stage.Painter = painter;
        world.Input.Clipboard = new WindowClipboard();
        world.Drawing += Draw;
    }

    /// <summary>
    /// Whether each frame is drawn. Who only wants some pictures of a long play saves much time without.
    /// </summary>
    public bool DrawsFrames { get; set; } = true;

    /// <summary>Plays until the player closes the window or the game asks to quit.</summary>
    public void Run()
    {
        manners = new WindowManners(world);
        ScreenSaver.Suspend(true);
        world.Screen.OnFocusChanged += ScreenSaver.Suspend;
        // Whoever ends the game from outside wants it to close as its window would.
        using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        Step(0);
        using (var process = Process.GetCurrentProcess())
            Log.Info($"First frame after {(DateTime.Now - process.StartTime).TotalSeconds:F2} s");
        while (!world.QuitRequested)
        {
            Raylib.SetTargetFPS(pace.FramesPerSecond);
            Step(Math.Min(Raylib.GetFrameTime(), LongestStep));
            if (Raylib.WindowShouldClose())
                world.Close();
        }
    }

    /// <summary>Plays one frame that took this many seconds.</summary>
    public void Step(float seconds)
    {
        FollowSize();
        var pointer = Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? world.Screen.Density : 1);
        var (wasPressed, isHeld) = SystemMouse.Read();
        var isPressed = leftButton.Show(Raylib.IsMouseButtonDown(MouseButton.Left),
            wasPressed && Raylib.IsCursorOnScreen(), isHeld);
        world.Input.FeedPointer(new Vector2(pointer.X, world.Screen.Height - pointer.Y), isPressed,
            Raylib.GetMouseWheelMove());
        FeedKeys();
        (world.Screen.HasFocus, world.Screen.IsMinimized) = (Raylib.IsWindowFocused(), Raylib.IsWindowMinimized());
        manners?.Update();
        if (pace.Watch(seconds))
            garbage.Return();
        world.Step(seconds);
    }

    /// <summary>Draws the world as it stands and copies the picture.</summary>
    public unsafe SKBitmap Capture()
    {
        painter.DrawFrame();
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        return Pixels.Take(Rlgl.ReadScreenPixels(width, height), width, height, SKAlphaType.Opaque);
    }

    /// <summary>Saves the world as it stands as a PNG file, whose folder it makes.</summary>
    public void Save(string file, int factor = 1)
    {
        using var screen = Capture();
        using var picture = factor == 1
            ? screen
            : screen.Resize(new SKSizeI(screen.Width * factor, screen.Height * factor),
                new SKSamplingOptions(SKCubicResampler.Mitchell));
        picture.SavePng(file);
    }

    public void Dispose()
    {
        world.Drawing -= Draw;
        world.Stage.Painter = null;
        painter.Dispose();
        Gpu.Close();
        Raylib.CloseWindow();
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        world.Quit();
    }

    void FeedKeys()
    {
        // Keys that came up within the frame, before the press or after it, stand only in this queue.
        while (Raylib.GetKeyPressed() is > 0 and var struck)
            if (Array.IndexOf(Keys, (Key)struck) >= 0)
            {
                world.Input.FeedKey((Key)struck, isHeld: false);
                world.Input.FeedKey((Key)struck, isHeld: true);
            }
        foreach (var key in Keys)
            world.Input.FeedKey(key, Raylib.IsKeyDown((KeyboardKey)key), Raylib.IsKeyPressedRepeat((KeyboardKey)key));
        Span<char> utf16 = stackalloc char[2];
        while (Raylib.GetCharPressed() is > 0 and var character)
            world.Input.FeedText(utf16[..new Rune(character).EncodeToUtf16(utf16)]);
    }

    void FollowSize() =>
        world.Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), Raylib.GetWindowScaleDPI().X);

    void Draw()
    {
        Deliveries.Continue(world.MainThread.IsInHurry);
        if (!DrawsFrames)
        {
            // Otherwise the end of the drawing does it.
            Raylib.PollInputEvents();
            return;
        }
        Raylib.BeginDrawing();
        if (!world.Screen.IsMinimized)
            painter.DrawFrame();
        // This also keeps the pace and asks for what the player did.
        Raylib.EndDrawing();
        Gpu.Sweep();
        if (world.Screen.Capture is not var (file, factor))
            return;
        world.Screen.Capture = null;
        Save(file, factor);
    }
}
