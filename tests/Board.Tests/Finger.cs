/*
 * Feeds a pointer position and button state to the arena's input and steps its world. Press, Move
 * and Release change these two fields and pass time through Wait; Tap and Drag combine them.
 */
namespace Korvu.Board.Tests;

/// <summary>
/// Simulates the player's finger. Positions are pixels in the saved pictures, counted from the upper left corner.
/// </summary>
public sealed class Finger(Arena arena)
{
    const float Frame = 1 / 60f;

    Vector2 position = new(640, 400);
    bool isDown;

    /// <summary>Returns the position of an object on the table.</summary>
    public static Vector2 PositionOf(Component component)
    {
        var seen =
            Korvu.Environment.EnvironmentManager.Instance!.environmentCamera!.WorldToViewport(component.Object.Position);
        var screen = World.Current.Screen;
        // Viewport Y counts from the bottom: 0.75 on a height of 800 becomes 200.
        return new(seen.X * screen.Width, (1 - seen.Y) * screen.Height);
    }

    public void Press(Vector2 at)
    {
        Move(at, 0.1f);
        isDown = true;
        Wait(Frame);
    }

    public void Move(Vector2 to, float seconds = 0.3f)
    {
        // Counting from 1 makes the last step land exactly on the goal.
        var (from, steps) = (position, (int)MathF.Ceiling(seconds / Frame));
        for (var i = 1; i <= steps; i++)
        {
            position = Vector2.Lerp(from, to, (float)i / steps);
            Wait(Frame);
        }
    }

    public void Release()
    {
        isDown = false;
        Wait(Frame);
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
        // The tolerance absorbs rounding, so waiting one frame makes one step.
        for (; seconds > 0.001f; seconds -= Frame)
        {
            // The input counts Y from the bottom, so it is flipped back.
            arena.World.Input.FeedPointer(position with { Y = arena.World.Screen.Height - position.Y }, isDown);
            arena.World.Step(Frame);
        }
    }
}
