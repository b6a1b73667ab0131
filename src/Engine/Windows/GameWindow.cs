using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Korvu.Engine.Inputs;
using Raylib_cs;
using SkiaSharp;
using NativeMemory = Korvu.Engine.Diagnostics.NativeMemory;

namespace Korvu.Engine.Windows;

/// <summary>
/// Shows a world in a window: reads the input, updates the world and draws it. Only one window can be open at a time,
/// and all calls must come from the thread that opened it.
/// </summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>
    /// The game advances by at most this many seconds per frame, even after an interruption by a debugger.
    /// </summary>
    const float MaxStep = 0.25f;

    static readonly Key[] Keys = Enum.GetValues<Key>();

    readonly World world;
    readonly Painter painter;
    readonly LeftButton leftButton = new();
    readonly FramePace pace;
    readonly MemoryCleanup memoryCleanup = new();
    /// <summary>Handles full screen, the window's size and the cursor. Null until <see cref="Run"/> starts.</summary>
    WindowBehaviour? behaviour;

    public GameWindow(World world, string title = "Korvu", int width = 1280, int height = 720)
    {
        this.world = world;
        pace = new FramePace(world);
        Display.Connect();
        NativeMemory.ConfigureAllocation();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A minimised game has to keep running, because the opponent's game may depend on it.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new NoDisplayException();
        Raylib.SetExitKey(KeyboardKey.Null);
        // RunFrame scales the pointer's position, because Raylib's scale is wrong after a change of the window's size.
        Raylib.SetMouseScale(1, 1);
        Gpu.Open();
        UpdateSize();
        painter = new Painter(world);
        world.Stage.Painter = painter;
        world.Input.Clipboard = new WindowClipboard();
        world.Drawing += Draw;
    }

    /// <summary>Whether each frame is drawn. Disabling it saves time if only a few screenshots are needed.</summary>
    public bool DrawsFrames { get; set; } = true;

    /// <summary>Runs until the player closes the window or the game quits.</summary>
    public void Run()
    {
        behaviour = new WindowBehaviour(world);
        ScreenSaver.SetSuspended(true);
        world.Screen.OnFocusChanged += ScreenSaver.SetSuspended;
        // A termination signal ends the game after the current frame, not in the middle of it.
        using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitOnSignal);
        using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitOnSignal);
        RunFrame(0);
        using (var process = Process.GetCurrentProcess())
            Log.Info($"First frame after {(DateTime.Now - process.StartTime).TotalSeconds:F2} s");
        while (!world.IsQuitRequested)
        {
            Raylib.SetTargetFPS(pace.FramesPerSecond);
            RunFrame(Math.Min(Raylib.GetFrameTime(), MaxStep));
            if (Raylib.WindowShouldClose())
                world.Close();
        }
    }

    /// <summary>Runs one frame and advances the game by these seconds.</summary>
    public void RunFrame(float seconds)
    {
        UpdateSize();
        var pointer = Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? world.Screen.Density : 1);
        var (wasPressed, isDownInSystem) = SystemMouse.Read();
        var isLeftButtonDown = leftButton.Update(Raylib.IsMouseButtonDown(MouseButton.Left),
            wasPressed && Raylib.IsCursorOnScreen(), isDownInSystem);
        world.Input.SetPointer(new Vector2(pointer.X, world.Screen.Height - pointer.Y), isLeftButtonDown,
            Raylib.GetMouseWheelMove());
        ReadKeys();
        (world.Screen.HasFocus, world.Screen.IsMinimized) = (Raylib.IsWindowFocused(), Raylib.IsWindowMinimized());
        behaviour?.Update();
        var isLongBreak = pace.Update(seconds);
        if (isLongBreak)
            memoryCleanup.Run();
        world.RunFrame(seconds);
    }

    /// <summary>Draws the current state and returns the picture.</summary>
    public unsafe SKBitmap Capture()
    {
        painter.DrawFrame();
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        return Pixels.MoveToBitmap(Rlgl.ReadScreenPixels(width, height), width, height, SKAlphaType.Opaque);
    }

    /// <summary>Draws the current state and saves it as a PNG file, enlarged by the factor.</summary>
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

    void QuitOnSignal(PosixSignalContext signal)
    {
        signal.Cancel = true;
        world.Quit();
    }

    void ReadKeys()
    {
        // GetKeyPressed also returns keys that were pressed and released within the frame. IsKeyDown misses them.
        while (Raylib.GetKeyPressed() is > 0 and var pressedKey)
            if (Array.IndexOf(Keys, (Key)pressedKey) >= 0)
            {
                world.Input.SetKey((Key)pressedKey, isHeld: false);
                world.Input.SetKey((Key)pressedKey, isHeld: true);
            }
        foreach (var key in Keys)
            world.Input.SetKey(key, Raylib.IsKeyDown((KeyboardKey)key), Raylib.IsKeyPressedRepeat((KeyboardKey)key));
        Span<char> utf16 = stackalloc char[2];
        while (Raylib.GetCharPressed() is > 0 and var character)
            world.Input.AddTypedText(utf16[..new Rune(character).EncodeToUtf16(utf16)]);
    }

    void UpdateSize() =>
        world.Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), Raylib.GetWindowScaleDPI().X);

    void Draw()
    {
        TextureUploads.UploadNext(world.MainThread.IsLoading);
        if (!DrawsFrames)
        {
            // Without drawing, input events have to be read explicitly.
            Raylib.PollInputEvents();
            return;
        }
        Raylib.BeginDrawing();
        if (!world.Screen.IsMinimized)
            painter.DrawFrame();
        // This also limits the frame rate and reads the input events.
        Raylib.EndDrawing();
        Gpu.FreeGarbage();
        if (world.Screen.PendingScreenshot is not var (file, factor))
            return;
        world.Screen.PendingScreenshot = null;
        Save(file, factor);
    }
}
