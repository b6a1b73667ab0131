using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Korvu.Engine.Inputs;
using Raylib_cs;
using SkiaSharp;
using NativeMemory = Korvu.Engine.Diagnostics.NativeMemory;

namespace Korvu.Engine.Windows;

/// <summary>
/// Only one window can be open at a time. All calls must come from the thread that opened the window.
/// </summary>
public sealed class GameWindow : IDisposable
{
    const float MaxSecondsPerFrame = 0.25f;

    static readonly Key[] Keys = Enum.GetValues<Key>();

    readonly World world;
    readonly Painter painter;
    readonly LeftButton leftButton = new();
    readonly FramePace pace;
    readonly MemoryCleanup memoryCleanup = new();
    WindowController? windowController;

    public GameWindow(World world, string title = "Korvu", int width = 1280, int height = 720)
    {
        this.world = world;
        pace = new FramePace(world);
        Display.Connect();
        NativeMemory.ConfigureAllocation();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A minimised game has to keep running, because it may be the referee of a match between two players.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new NoDisplayException();
        Raylib.SetExitKey(KeyboardKey.Null);
        // Raylib's own mouse scale would be wrong after the player has resized the window.
        Raylib.SetMouseScale(1, 1);
        Gpu.Open();
        UpdateScreenSize();
        painter = new Painter(world);
        world.Stage.Painter = painter;
        world.Input.Clipboard = new WindowClipboard();
        world.Drawing += Draw;
    }

    /// <summary>If false, only <see cref="Capture"/> and <see cref="SaveScreenshot"/> draw.</summary>
    public bool DrawsFrames { get; set; } = true;

    public void Run()
    {
        windowController = new WindowController(world);
        ScreenSaver.SetSuspended(true);
        world.Screen.OnFocusChanged += ScreenSaver.SetSuspended;
        using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitAfterFrame);
        using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitAfterFrame);
        RunFrame(0);
        using (var process = Process.GetCurrentProcess())
            Log.Info($"First frame after {(DateTime.Now - process.StartTime).TotalSeconds:F2} s");
        while (!world.IsQuitRequested)
        {
            Raylib.SetTargetFPS(pace.FrameRateLimit);
            RunFrame(Math.Min(Raylib.GetFrameTime(), MaxSecondsPerFrame));
            // The game may ask the player to confirm before the window closes.
            if (Raylib.WindowShouldClose())
                world.Close();
        }
    }

    public void RunFrame(float seconds)
    {
        UpdateScreenSize();
        ReadMouse();
        ReadKeys();
        (world.Screen.HasFocus, world.Screen.IsMinimized) = (Raylib.IsWindowFocused(), Raylib.IsWindowMinimized());
        windowController?.Update();
        var hasLongIdleTimeBegun = pace.Update(seconds);
        if (hasLongIdleTimeBegun)
            memoryCleanup.Run();
        world.RunFrame(seconds);
    }

    public unsafe SKBitmap Capture()
    {
        painter.DrawFrame();
        var (width, height) = (world.Screen.Width, world.Screen.Height);
        return Pixels.MoveToBitmap(Rlgl.ReadScreenPixels(width, height), width, height, SKAlphaType.Opaque);
    }

    public void SaveScreenshot(string path, int sizeFactor = 1)
    {
        using var screen = Capture();
        using var picture = sizeFactor == 1
            ? screen
            : screen.Resize(new SKSizeI(screen.Width * sizeFactor, screen.Height * sizeFactor),
                new SKSamplingOptions(SKCubicResampler.Mitchell));
        picture.SavePng(path);
    }

    public void Dispose()
    {
        world.Drawing -= Draw;
        world.Stage.Painter = null;
        painter.Dispose();
        Gpu.Close();
        Raylib.CloseWindow();
    }

    void QuitAfterFrame(PosixSignalContext signal)
    {
        signal.Cancel = true;
        world.Quit();
    }

    void ReadMouse()
    {
        // macOS reports the position in points instead of pixels.
        var position = Raylib.GetMousePosition() * (OperatingSystem.IsMacOS() ? world.Screen.DpiScale : 1);
        var (wasPressed, isDownInSystem) = SystemMouse.Read();
        var isLeftButtonDown = leftButton.Update(isDownInWindow: Raylib.IsMouseButtonDown(MouseButton.Left),
            wasPressedSinceLastFrame: wasPressed && Raylib.IsCursorOnScreen(), isDownInSystem);
        world.Input.SetPointer(
            new Vector2(position.X, world.Screen.Height - position.Y), isLeftButtonDown, Raylib.GetMouseWheelMove());
    }

    void ReadKeys()
    {
        // Unlike IsKeyDown, GetKeyPressed also returns keys that were pressed and released within one frame.
        while (Raylib.GetKeyPressed() is > 0 and var pressedKey)
            if (Array.IndexOf(Keys, (Key)pressedKey) >= 0)
            {
                // SetKey ignores the press of a key that already counts as held, so the key is released first.
                world.Input.SetKey((Key)pressedKey, isHeld: false);
                world.Input.SetKey((Key)pressedKey, isHeld: true);
            }
        foreach (var key in Keys)
            world.Input.SetKey(key, Raylib.IsKeyDown((KeyboardKey)key), Raylib.IsKeyPressedRepeat((KeyboardKey)key));
        Span<char> characterBuffer = stackalloc char[2];
        while (Raylib.GetCharPressed() is > 0 and var codePoint)
            world.Input.AddTypedText(characterBuffer[..new Rune(codePoint).EncodeToUtf16(characterBuffer)]);
    }

    void UpdateScreenSize() =>
        world.Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), Raylib.GetWindowScaleDPI().X);

    void Draw()
    {
        TextureUploads.UploadNextParts(isGameLoading: world.MainThread.IsGameLoading);
        if (!DrawsFrames)
        {
            Raylib.PollInputEvents();
            return;
        }
        Raylib.BeginDrawing();
        if (!world.Screen.IsMinimized)
            painter.DrawFrame();
        // EndDrawing also limits the frame rate and reads the input events.
        Raylib.EndDrawing();
        Gpu.RunPendingUnloads();
        if (world.Screen.PendingScreenshot is not var (path, sizeFactor))
            return;
        world.Screen.PendingScreenshot = null;
        SaveScreenshot(path, sizeFactor);
    }
}
