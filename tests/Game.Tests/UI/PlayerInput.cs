/*
 * Turns taps, drags, keys and typed text into input states, each followed by a frame of a
 * twentieth of a second. Pointer actions all pass through RunFrameWithPointer, which sets the
 * pointer first, so that the frame sees it. The last position is kept, and waiting frames leave
 * the released pointer there.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Environment;

namespace Korvu.Game.Tests.UI;

/// <summary>Simulates the mouse and the keyboard of a player.</summary>
/// <param name="runFrameOverride">Replaces <c>world.RunFrame</c>, which runs a frame without drawing it.</param>
sealed class PlayerInput(
    World world, Action<float>? runFrameOverride = null, Action<Vector2, bool>? setPointerOverride = null)
{
    const float FrameSeconds = 1 / 20f;

    readonly Action<float> runFrame = runFrameOverride ?? world.RunFrame;
    Vector2 pointerPosition = new(5, 5);

    public static Vector2 GetScreenPosition(Vector3 scenePosition) =>
        EnvironmentManager.Instance!.environmentCamera!.WorldToScreen(scenePosition).AsVector2();

    public static Vector2 GetScreenCenter(SceneObject item)
    {
        var area = RectTransform.Of(item);
        return area.LocalToScreen(area.Rect.Center);
    }

    /// <summary>
    /// Keeps a button only if the topmost hit at its centre belongs to it, which drops covered
    /// buttons; a hit on a child, such as a label, counts. Evaluated lazily, so enumerate it before
    /// the screen changes.
    /// </summary>
    public IEnumerable<(Button Button, Vector2 Position)> FindClickableButtons() =>
        world.FindAll<Button>().Where(static button => button.AcceptsInput)
            .Select(static button => (button, center: GetScreenCenter(button.Object)))
            .Where(found => world.Pointer.Find(found.center)?.GetInParents<Button>() == found.button);

    public void WaitOneFrame() => RunFrameWithPointer(pointerPosition, isPressed: false);

    public void WaitSeconds(float seconds)
    {
        // Rounds up to whole frames: 0.12 seconds takes three frames. Zero or less runs none.
        for (; seconds > 0; seconds -= FrameSeconds)
            WaitOneFrame();
    }

    public void Tap(Vector2 at)
    {
        pointerPosition = at;
        // Moves the pointer there before pressing, so that the press begins on the target and not
        // on the way to it.
        RunFrameWithPointer(at, isPressed: false);
        RunFrameWithPointer(at, isPressed: true);
        RunFrameWithPointer(at, isPressed: true);
        RunFrameWithPointer(at, isPressed: false);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        RunFrameWithPointer(from, isPressed: false);
        RunFrameWithPointer(from, isPressed: true);
        // Eight equal steps: a drag from 0 to 80 moves 10 per frame. The pressed frame after the
        // loop lets the pointer rest before its release.
        for (var i = 1; i <= 8; i++)
            RunFrameWithPointer(pointerPosition = Vector2.Lerp(from, to, i / 8f), isPressed: true);
        RunFrameWithPointer(to, isPressed: true);
        RunFrameWithPointer(to, isPressed: false);
    }

    public void Press(Key key)
    {
        // Holding and releasing take a frame each, so the world can notice both changes.
        world.Input.SetKey(key, isHeld: true);
        WaitOneFrame();
        world.Input.SetKey(key, isHeld: false);
        WaitOneFrame();
    }

    /// <summary>Clicks a usable text field before typing, if there is one.</summary>
    public void Type(string text)
    {
        if (world.FindAll<TextField>()
            .FirstOrDefault(static field => CanvasGroup.AllowsInteraction(field.Object)) is { } field)
            Tap(GetScreenCenter(field.Object));
        world.Input.AddTypedText(text);
        WaitOneFrame();
    }

    public void RunFrameWithPointer(Vector2 at, bool isPressed)
    {
        if (setPointerOverride is null)
            world.Input.SetPointer(at, isPressed);
        else
            setPointerOverride(at, isPressed);
        runFrame(FrameSeconds);
    }
}
