using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Environment;

namespace Korvu.Game.Tests.UI;

/// <summary>Simulates the mouse and the keyboard of a player.</summary>
/// <param name="step">Steps the world by a number of seconds. The default does not draw anything.</param>
/// <param name="movePointer">Moves the pointer of the operating system instead of the simulated one, and presses or
/// releases it.</param>
sealed class PlayerInput(World world, Action<float>? step = null, Action<Vector2, bool>? movePointer = null)
{
    const float FrameTime = 1 / 20f;

    readonly Action<float> step = step ?? world.RunFrame;
    Vector2 pointerPosition = new(5, 5);

    /// <summary>Converts a position in the 3D scene of a match to screen pixels.</summary>
    public static Vector2 GetScreenPosition(Vector3 scenePosition) =>
        EnvironmentManager.Instance!.environmentCamera!.WorldToScreen(scenePosition).AsVector2();

    /// <summary>Returns the centre of an object on a canvas, in screen pixels.</summary>
    public static Vector2 GetCenter(SceneObject item)
    {
        var area = RectTransform.Of(item);
        return area.LocalToScreen(area.Rect.Center);
    }

    /// <summary>Returns all buttons that can be pressed now and are not covered.</summary>
    public IEnumerable<(Button Button, Vector2 At)> FindButtons() =>
        world.FindAll<Button>().Where(static button => button.AcceptsInput)
            .Select(static button => (button, GetCenter(button.Object)))
            .Where(found => world.Pointer.Find(found.Item2)?.GetInParents<Button>() == found.button);

    public void WaitOneFrame() => StepWithPointer(pointerPosition, false);

    public void WaitOneFrame(float seconds)
    {
        for (; seconds > 0; seconds -= FrameTime)
            WaitOneFrame();
    }

    public void Tap(Vector2 at)
    {
        pointerPosition = at;
        StepWithPointer(at, false);
        StepWithPointer(at, true);
        StepWithPointer(at, true);
        StepWithPointer(at, false);
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        StepWithPointer(from, false);
        StepWithPointer(from, true);
        for (var i = 1; i <= 8; i++)
            StepWithPointer(pointerPosition = Vector2.Lerp(from, to, i / 8f), true);
        StepWithPointer(to, true);
        StepWithPointer(to, false);
    }

    public void Press(Key key)
    {
        world.Input.SetKey(key, true);
        WaitOneFrame();
        world.Input.SetKey(key, false);
        WaitOneFrame();
    }

    /// <summary>Selects the visible text field, if there is one, and types into it.</summary>
    public void Type(string text)
    {
        if (world.FindAll<TextField>()
            .FirstOrDefault(static field => CanvasGroup.AllowsInteraction(field.Object)) is { } field)
            Tap(GetCenter(field.Object));
        world.Input.AddTypedText(text);
        WaitOneFrame();
    }

    /// <summary>Steps one frame with the pointer at this position.</summary>
    public void StepWithPointer(Vector2 at, bool isPressed)
    {
        if (movePointer is null)
            world.Input.SetPointer(at, isPressed);
        else
            movePointer(at, isPressed);
        step(FrameTime);
    }
}
