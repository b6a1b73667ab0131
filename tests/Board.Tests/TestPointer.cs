/*
 * Turns gestures into pointer input and runs the match's world while they last, so a call returns
 * only after the frames of its gesture. Press, Move and Release change the position or the button
 * and leave the rest to Wait, which passes both to the input before each frame. Tap and Drag are
 * built from these.
 */
namespace Korvu.Board.Tests;

/// <summary>
/// Simulates the player's finger or mouse. Positions are in pixels from the upper left corner of the window.
/// </summary>
public sealed class TestPointer(TestMatch match)
{
    const float FrameSeconds = 1 / 60f;

    Vector2 position = new(640, 400);
    bool isDown;

    /// <summary>Only for objects in the 3D arena.</summary>
    public static Vector2 ScreenPositionOf(Component component)
    {
        var camera = Korvu.Environment.EnvironmentManager.Instance!.environmentCamera!;
        var viewportPosition = camera.WorldToViewport(component.Object.Position);
        var screen = World.Current.Screen;
        // The viewport's Y grows upwards, so it is flipped: 0.25 in a window 720 pixels high
        // becomes 540 from the top.
        return new(viewportPosition.X * screen.Width, (1 - viewportPosition.Y) * screen.Height);
    }

    public void Press(Vector2 at)
    {
        Move(at, seconds: 0.1f);
        isDown = true;
        Wait(FrameSeconds);
    }

    public void Move(Vector2 to, float seconds = 0.3f)
    {
        var (from, frameCount) = (position, (int)MathF.Ceiling(seconds / FrameSeconds));
        for (var i = 1; i <= frameCount; i++)
        {
            // Counting from 1 to frameCount makes the last frame land exactly on the destination.
            position = Vector2.Lerp(from, to, (float)i / frameCount);
            Wait(FrameSeconds);
        }
    }

    public void Release()
    {
        isDown = false;
        Wait(FrameSeconds);
    }

    public void Tap(Vector2 at)
    {
        Press(at);
        Wait(0.05f);
        Release();
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Move(to);
        Release();
    }

    public void Wait(float seconds)
    {
        // The small limit absorbs rounding errors, which could otherwise add a frame: 0.05 seconds
        // gives 3 frames.
        for (; seconds > 0.001f; seconds -= FrameSeconds)
        {
            // The input counts Y from the bottom: 400 from the top becomes 320 at a height of 720.
            match.World.Input.SetPointer(position with { Y = match.World.Screen.Height - position.Y }, isDown);
            match.World.RunFrame(FrameSeconds);
        }
    }
}
