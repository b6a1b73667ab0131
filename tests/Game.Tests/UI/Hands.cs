using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Environment;

namespace Korvu.Game.Tests.UI;

/// <summary>A player's hands on mouse and keyboard.</summary>
/// <param name="step">Plays a frame of this many seconds. If not given, the world itself does, and nothing is
/// drawn.</param>
/// <param name="point">Moves another pointer instead of the one that the world knows.</param>
sealed class Hands(World world, Action<float>? step = null, Action<Vector2, bool>? point = null)
{
    const float Frame = 1 / 20f;

    readonly Action<float> step = step ?? world.Step;
    Vector2 place = new(5, 5);

    /// <summary>Where an object on the table of a match appears on the screen.</summary>
    public static Vector2 OnTable(Vector3 place) =>
        EnvironmentManager.Instance!.environmentCamera!.WorldToScreen(place).AsVector2();

    /// <summary>The centre of an object on a canvas.</summary>
    public static Vector2 MiddleOf(SceneObject item)
    {
        var area = RectTransform.Of(item);
        return area.ToScreen(area.Rect.Center);
    }

    /// <summary>All buttons that can be pressed now and are not covered by anything.</summary>
    public IEnumerable<(Button Button, Vector2 At)> FindButtons() =>
        world.FindAll<Button>().Where(static button => button.CanInteract)
            .Select(static button => (button, MiddleOf(button.Object)))
            .Where(found => world.Pointer.Find(found.Item2)?.GetInParents<Button>() == found.button);

    public void Rest() => Hold(place, false);

    public void Rest(float seconds)
    {
        for (; seconds > 0; seconds -= Frame)
            Rest();
    }

    public void Tap(Vector2 at)
    {
        place = at;
        Hold(at, false);
        Hold(at, true);
        Hold(at, true);
        Hold(at, false);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        Hold(from, false);
        Hold(from, true);
        for (var i = 1; i <= 8; i++)
            Hold(place = Vector2.Lerp(from, to, i / 8f), true);
        Hold(to, true);
        Hold(to, false);
    }

    public void Press(Key key)
    {
        world.Input.FeedKey(key, true);
        Rest();
        world.Input.FeedKey(key, false);
        Rest();
    }

    /// <summary>Types into the visible text field.</summary>
    public void Write(string text)
    {
        if (world.FindAll<TextField>()
            .FirstOrDefault(static field => CanvasGroup.AllowsInteraction(field.Object)) is { } field)
            Tap(MiddleOf(field.Object));
        world.Input.FeedText(text);
        Rest();
    }

    /// <summary>Plays one frame with the pointer at this position.</summary>
    public void Hold(Vector2 at, bool isPressed)
    {
        if (point is null)
            world.Input.FeedPointer(at, isPressed);
        else
            point(at, isPressed);
        step(Frame);
    }
}
