namespace Korvu.Board.Tests;

/// <summary>
/// The player's finger. Positions are points of the screen as in the saved pictures, counted from the upper left
/// corner.
/// </summary>
public sealed class Finger(Arena arena)
{
    const float Frame = 1 / 60f;

    Vector2 place = new(640, 400);
    bool isDown;

    /// <summary>Where the finger touches an object on the table.</summary>
    public static Vector2 On(Component thing)
    {
        var seen =
            Korvu.Environment.EnvironmentManager.Instance!.environmentCamera!.WorldToViewport(thing.Object.Position);
        var screen = World.Current.Screen;
        return new(seen.X * screen.Width, (1 - seen.Y) * screen.Height);
    }

    public void Press(Vector2 at)
    {
        Move(at, 0.1f);
        isDown = true;
        Rest(Frame);
    }

    public void Move(Vector2 to, float seconds = 0.3f)
    {
        var (from, steps) = (place, (int)MathF.Ceiling(seconds / Frame));
        for (var i = 1; i <= steps; i++)
        {
            place = Vector2.Lerp(from, to, (float)i / steps);
            Rest(Frame);
        }
    }

    public void LetGo()
    {
        isDown = false;
        Rest(Frame);
    }

    public void Tap(Vector2 at)
    {
        Press(at);
        Rest(0.05f);
        LetGo();
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        Move(to);
        LetGo();
    }

    public void Rest(float seconds)
    {
        for (; seconds > 0.001f; seconds -= Frame)
        {
            arena.World.Input.FeedPointer(place with { Y = arena.World.Screen.Height - place.Y }, isDown);
            arena.World.Step(Frame);
        }
    }
}
